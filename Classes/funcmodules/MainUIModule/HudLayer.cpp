/*
 * Builds a HUD's layout and holds the helpers that HUDs use for nodes, tooltips and the experience
 * bar. The helpers accept null nodes, so a HUD works with a layout that lacks some of them. The
 * bar needs setUp() before update(), as it scales from the width measured there.
 */
#include "Classes/funcmodules/MainUIModule/HudLayer.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"
#include "data/tables/RoleLevelConfigData.h"

bool HudLayer::init() {
    if (!Layer::init()) return false;
    setTouchEnabled(true);
    // Called from init() and not from a constructor, so the virtual layoutBinding() reaches the
    // derived class. Without a layout init() still succeeds, and root() stays null.
    root_ = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    if (root_) addChild(root_);
    return true;
}

void hud::showNode(engine::Node* node, bool visible) {
    if (node) node->setVisible(visible);
}

bool hud::isShown(const engine::Node* node) {
    return node && node->visible();
}

engine::Point hud::placeOf(const engine::Node* node) {
    // A node's position is relative to its parent, so the parent does the conversion.
    return node && node->parent() ? node->parent()->toWorld(node->position()) : engine::Point{};
}

bool hud::levelAllows(int parameterId) {
    return PelkoUtil::FunctionByOpenLevel(gameParameter(parameterId));
}

void hud::sharePhoto() {
    constexpr int townPhoto = 9;
    ShareMgr* const share = ShareMgr::GetInstance();
    share->ShareToFriendCircle(townPhoto, share->DrawScreen(), "");
}

void hud::showTip(engine::Node* node, std::string_view text, float width, engine::Point shift) {
    DefaultTip* tip = DefaultTip::getInstance();
    if (!tip || !node) return;
    tip->show(text, nullptr, width, engine::Align::left, -20);
    // The shift is added after the conversion, so it counts in units of the tip layer.
    tip->hangFrom(layers()->getTipLayer()->fromWorld(placeOf(node)) + shift);
}

void ExperienceBar::setUp(engine::NineSlice* fill, engine::Node* end) {
    fill_ = fill;
    end_ = end;
    // Takes the current width as full, so call this before the first update(), not after the bar
    // has shrunk.
    if (fill) fullWidth_ = fill->contentSize().width;
}

void ExperienceBar::update() {
    if (!fill_) return;
    const UserData* user = player();
    const int needed = user->getExpOfCurLevel();
    // At the highest level the experience grows beyond what a level needs.
    const float share =
        needed > 0 ? std::min(1.f, static_cast<float>(user->getCurExp()) / static_cast<float>(needed)) : 0;
    // With a full width of 200 and 30 of 120 points, the share is 0.25 and the bar 50 wide. The
    // end piece moves afterwards, since it follows the new right edge.
    const engine::Size size{fullWidth_ * share, fill_->contentSize().height};
    fill_->setPreferredSize(size);
    if (end_) end_->setPosition({fill_->boundingBox().right(), end_->position().y});
}

void ExperienceBar::showTip(engine::Node* sender) const {
    const UserData* user = player();
    // No entry for the next level means that the player is at the top.
    const std::string left = config<RoleLevelConfigData>().getConfigByLevel(user->getCurLevel() + 1)
                                 ? engine::formatText("%s%d/%d", {gameText(texts::untilNextLevel),
                                                                  user->getCurExp(), user->getExpOfCurLevel()})
                                 : gameText(texts::highestLevel);
    constexpr int whatExperienceIs = 14;
    const std::string text = std::string(gameText(whatExperienceIs)) + '\n' + left;
    hud::showTip(sender, text, 300, {sender->contentSize().width / 2, 0});
}
