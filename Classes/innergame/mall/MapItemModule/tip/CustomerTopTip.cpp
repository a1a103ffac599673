/*
 * Fills a customer's bubble from its layout. init() binds the layout's nodes and sets up the
 * progress bar, so it has to run before either setter. setGoodsType() rebuilds the row of icons
 * from scratch, while setValue() changes just the number and the bar.
 */
#include "Classes/innergame/mall/MapItemModule/tip/CustomerTopTip.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/core/Format.h"

using engine::Sprite;

const LayoutBinding CustomerTopTip::layout{
    "mallBubble_customerNeeds_layer",
    "mall/UI/InnerGame/Bubble/mallBubble_customerNeeds.ccbi",
    {member<&CustomerTopTip::bg1>("bg1"), member<&CustomerTopTip::bg2>("bg2"), member<&CustomerTopTip::bg3>("bg3"),
     member<&CustomerTopTip::iconHolder>("iconHolder"), member<&CustomerTopTip::tfNumber>("tfNumber"),
     member<&CustomerTopTip::barHolder>("barHolder"), member<&CustomerTopTip::barBar>("barBar")},
    {}};

bool CustomerTopTip::init() {
    if (LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layout, this)) addChild(root);
    bar_ = engine::ProgressBar::replace(barBar, barHolder);
    return true;
}

// Shows the goods side by side, on the bubble that is just wide enough.
void CustomerTopTip::setGoodsType(const std::vector<int>& types) {
    constexpr float iconWidth = 64;
    Sprite* const grounds[] = {bg1, bg2, bg3};
    // No ground shows for an empty list or for more than three types.
    for (size_t i = 0; i < std::size(grounds); ++i) grounds[i]->setVisible(types.size() == i + 1);
    iconHolder->removeAllChildren();
    const float gap = types.size() > 2 ? 60 : 40;
    // Centres the row on the holder: two types stand at -20 and 20, three at -60, 0 and 60.
    float x = -gap * static_cast<float>(types.size() - 1) / 2;
    for (const int type : types) {
        Sprite* const icon = Sprite::create(engine::formatText("mall/icon/%d_goodsType.png", {type}));
        if (!icon) return;
        icon->setAnchor({0.5f, 0});
        icon->setScale(iconWidth / std::max(icon->contentSize().width, 1.f));
        icon->setPosition({x, 0});
        iconHolder->addChild(icon);
        x += gap;
    }
}

void CustomerTopTip::setValue(int left, int total) {
    // Without a positive total there is no share to show, so number and bar stay as they were.
    if (total <= 0) return;
    tfNumber->setText(engine::formatText("%d", {left}));
    if (bar_) bar_->setPercentage(100.f * static_cast<float>(left) / static_cast<float>(total));
}
