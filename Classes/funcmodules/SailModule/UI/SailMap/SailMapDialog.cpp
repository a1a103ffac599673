/*
 * Shows the sea map as pages, one for each region. updateSrollView collects the region ids, sorts
 * them and rebuilds the pages; scrollViewInitPage then turns an index into regions_ into a picture
 * with its title and its SailMapPoint markers. The arrow buttons lock themselves for the length of
 * a page turn, and scrollViewScrollEnd frees them again. setData has to come before the dialog is
 * shown, because the markers are given port_ when their page is built.
 */
#include "Classes/funcmodules/SailModule/UI/SailMap/SailMapDialog.h"

#include <algorithm>

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/SailModule/UI/SailMap/SailMapPoint.h"
#include "data/ConfigMgr.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Format.h"
#include "engine/draw/Sprite.h"

using engine::Point;
using engine::Size;

const LayoutBinding SailMapDialog::layout{
    "panelPort_mapLayer",
    "UI/Port/panelPort_map.ccbi",
    {member<&SailMapDialog::btnPrev>("btnPrev"), member<&SailMapDialog::btnNext>("btnNext"),
     member<&SailMapDialog::tfIndex>("tfIndex"), member<&SailMapDialog::mapHolder>("mapHolder")},
    {button<&SailMapDialog::pressPrev>("pressPrev"), button<&SailMapDialog::pressNext>("pressNext")},
    &AbstractDialog::layout};

void SailMapDialog::_initUI() {
    AbstractDialog::_initUI();
    // On a very wide window the map would end before the window does.
    mapHolder->setScale(std::max(1.f, engine::Director::get().winSize().width / mapHolder->contentSize().width));
    // The pages go inside mapHolder and are measured in its own units, so the scale set above
    // enlarges them along with it.
    pages_ = GameScrollView::create();
    pages_->setViewSize(mapHolder->contentSize());
    mapHolder->addChild(pages_);
}

// Shows at once the places known since the login; the answer to `fetch` adds new ones.
void SailMapDialog::_beforeShow() {
    SoundManager::GetInstance()->PlayBackground("sound/SailPointOpen.mp3");
    updateSrollView();
}

void SailMapDialog::fetch() {
    sail()->sendFetchPointReq(0);
}

void SailMapDialog::_beforeClose() {
    SoundManager::GetInstance()->PlayBackground("sound/Pelko.mp3");
}

void SailMapDialog::updateSrollView() {
    const auto& table = config<SailConfigData>();
    // regions_ is also what scrollViewInitPage looks its index up in, so it has to be filled and
    // sorted before createContainer lays out the pages.
    regions_.clear();
    table.getWorldMap(regions_);
    std::ranges::stable_sort(regions_, {},
                             [&table](uint32_t id) { return table.getWorldMapConfigByID(id)->iOrder; });
    const int count = static_cast<int>(regions_.size());
    pages_->createContainer(this, count, mapHolder->contentSize());
    // The sort puts the highest iOrder last, so the map opens on that region: with 3 regions this
    // is page 2, counted from zero.
    pages_->setCurPage(count - 1);
    enableBtn(true);
    updatePage();
}

// Pages count from zero but are shown from one: page 1 of 3 reads "2/3" and has both arrows, while
// page 2 reads "3/3" and loses the next arrow. Without pages the text is empty.
void SailMapDialog::updatePage() {
    const int page = pages_->getCurPage(), count = pages_->getPageCount();
    tfIndex->setText(count ? engine::formatText("%d/%d", {page + 1, count}) : "");
    btnPrev->setVisible(page > 0);
    btnNext->setVisible(page < count - 1);
}

bool SailMapDialog::scrollViewInitPage(GameScrollView*, engine::Node* page, int index) {
    const auto* region = config<SailConfigData>().getWorldMapConfigByID(regions_[static_cast<size_t>(index)]);
    const std::string picture = "sailMap/" + std::to_string(region->iMapPicID);
    engine::Sprite* map = engine::Sprite::create(picture + ".jpg");
    // Without the map picture there is nothing to hang the title and markers on, so the page is
    // reported as not built. A missing title, below, is merely left out.
    if (!map) return false;
    page->addChild(map);

    // The map is larger than the window: the title goes into the upper left corner of the part that can be seen.
    const Size size = map->contentSize(), window = engine::Director::get().winSize() * (1 / mapHolder->scaleX());
    if (engine::Sprite* title = engine::Sprite::create(picture + "_title.png")) {
        constexpr float margin = 20;
        title->setAnchor({0, 1});
        // Half of what the map has beyond the window is hidden on each side. A map of 1200 by 800
        // in a window of 1000 by 600 puts the title's upper left corner at x = 100 + 20 and y =
        // 700 - 20.
        title->setPosition({(size.width - window.width) / 2 + margin, (size.height + window.height) / 2 - margin});
        map->addChild(title);
    }
    for (int i = 0; i < region->iPointNum; ++i) {
        const auto* place =
            config<SailConfigData>().getExplorePointConfigByID(static_cast<uint32_t>(region->aiPointID[i]));
        // A place without a row is skipped but still uses up its number: if the second of three is
        // absent, the others keep 1 and 3.
        if (!place) continue;
        auto* point = engine::make<SailMapPoint>();
        point->setData(port_, *place, i + 1);
        point->setPosition({static_cast<float>(place->iMapX), static_cast<float>(place->iMapY)});
        map->addChild(point);
    }
    return true;
}

// --- Turning pages.

void SailMapDialog::scrollViewScrollEnd(engine::Node*, int) {
    enableBtn(true);
    updatePage();
}

void SailMapDialog::enableBtn(bool enabled) {
    btnPrev->setEnabled(enabled);
    btnNext->setEnabled(enabled);
}

void SailMapDialog::pressPrev() {
    enableBtn(false);
    pages_->scrollToPrePage();
}

void SailMapDialog::pressNext() {
    // Locked until scrollViewScrollEnd, so that a second press can't start another turn while this
    // one runs.
    enableBtn(false);
    pages_->scrollToNextPage();
}

// Works from the tables alone, without looking for the marker itself. It takes the map as centred
// in the window, so half of the overhang is subtracted: at scale 1, with a map 1200 wide, a window
// 1000 wide and iMapX 300, x is 300 - 100 = 200.
Point SailMapDialog::getFirstSailPlacePos() {
    const auto* first = isShowing() ? config<SailConfigData>().getExplorePointConfigByID(1) : nullptr;
    if (!first) return {};
    const float scale = mapHolder->scaleX();
    const Size window = engine::Director::get().winSize(), map = mapHolder->contentSize() * scale;
    return {static_cast<float>(first->iMapX) * scale - (map.width - window.width) / 2,
            static_cast<float>(first->iMapY) * scale - (map.height - window.height) / 2};
}
