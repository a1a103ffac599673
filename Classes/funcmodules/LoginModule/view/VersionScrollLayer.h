#pragma once

#include "Classes/framework/UIComponent/GameScrollView.h"

// The pictures of one version's news, side by side. Newer ones take a row in VersionInto.csv, and for each page a
// picture versioninto/MAJOR_MINOR_PAGE.jpg.
class VersionScrollLayer : public engine::Layer, public GameScrollViewDelegate {
public:
    static constexpr int major = 25;
    static VersionScrollLayer* create(engine::Size page, engine::Callback<> turned);
    bool init(engine::Size page, engine::Callback<> turned);

    void setPages(int minor, int count);
    int getCurPage() const { return view_->getCurPage(); }
    void scrollToNextPage() { view_->scrollToNextPage(); }
    void scrollToPrePage() { view_->scrollToPrePage(); }

    bool scrollViewInitPage(GameScrollView* view, engine::Node* page, int index) override;
    void scrollViewClick(engine::Point offset, engine::Point touch, engine::Node* page, int index) override;
    void scrollViewScrollEnd(engine::Node* page, int index) override;

private:
    engine::Ref<GameScrollView> view_;
    engine::Callback<> turned_;
    int minor_ = 0;
};
