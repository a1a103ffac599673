/*
 * Shows a version's pictures in a scroll view, one on each page, and calls turned_ whenever a
 * scroll ends. setPages() builds the container with this layer as its delegate, and
 * scrollViewInitPage() supplies the picture of a page.
 */
#include "Classes/funcmodules/LoginModule/view/VersionScrollLayer.h"

#include "engine/core/Format.h"
#include "engine/draw/Sprite.h"

VersionScrollLayer* VersionScrollLayer::create(engine::Size page, engine::Callback<> turned) {
    return engine::make<VersionScrollLayer>(page, std::move(turned));
}

bool VersionScrollLayer::init(engine::Size page, engine::Callback<> turned) {
    Layer::init();
    setContentSize(page);
    turned_ = std::move(turned);
    view_ = GameScrollView::create();
    view_->setViewSize(page);
    addChild(view_);
    return true;
}

void VersionScrollLayer::setPages(int minor, int count) {
    minor_ = minor;
    view_->createContainer(this, count, contentSize());
}

bool VersionScrollLayer::scrollViewInitPage(GameScrollView*, engine::Node* page, int index) {
    // The index counts from 0 and the files from 1: page 0 of minor 3 is versioninto/25_3_1.jpg.
    engine::Sprite* picture =
        engine::Sprite::create(engine::formatText("versioninto/%d_%d_%d.jpg", {major, minor_, index + 1}));
    if (!picture) return false;
    picture->setPosition({page->contentSize().width / 2, page->contentSize().height / 2});
    page->addChild(picture);
    return true;
}

// A click anywhere on a picture turns forward, just as the next button does.
void VersionScrollLayer::scrollViewClick(engine::Point, engine::Point, engine::Node*, int) {
    scrollToNextPage();
}

void VersionScrollLayer::scrollViewScrollEnd(engine::Node*, int) {
    turned_();
}
