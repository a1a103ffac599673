/*
 * Adds a reward button with a countdown, further buttons and a pair of view buttons to the HUD
 * that DisplayStandHud provides. The reward's progress lives in three members that belong
 * together: a state, a timer and a count of seconds. Widgets are held as weak references, so this
 * class does not keep them alive.
 */
#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/MainUIModule/DisplayStandHud.h"

class DisplayStandBaseValue;

// The HUD of the player's own display stand. The display-stand module makes one and shows it with its scene.
class DisPlayStandMainUI : public DisplayStandHud {
public:
    static const LayoutBinding layout;
    // HudLayer::init() asks this virtual for the layout to build. The override picks this class's
    // `layout`, which hides the static member of the same name in DisplayStandHud.
    const LayoutBinding& layoutBinding() const override { return layout; }

    static DisPlayStandMainUI* create() { return engine::make<DisPlayStandMainUI>(); }
    DisPlayStandMainUI();
    ~DisPlayStandMainUI() override;
    bool init();
    void onEnter() override;
    void onExit() override;

    void enterOrLeave(bool show);
    void updataMainUIData();
    void updataShowStatus();           // which of the two views can be chosen
    void updataRewardBtnStata();       // the gold-hand reward
    void updataLikeRewardBtnStatus();  // the bottle of likes

private:
    enum class Reward { none, ready, waiting };

    void _updataPlayerInfo();
    void _updateAttrLevel(engine::Object*);
    // The payload is ignored, since the reward button is worked out afresh on each call.
    void _updateServerTime(engine::Object*) { updataRewardBtnStata(); }
    void _TimerCallBack();
    void _sendRecycle(int pressed, engine::Object*);

    void _onRewardPress();
    void _onMailPress();
    void _onPhotoPress();
    void _onLibPress();
    void _onShowNormal();
    void _onShowFlat();
    void _onVisitSetPress();
    void _onBottlePress();
    void _onRewardRecodePress();
    void _onOneKeyRecyclePress();

    engine::Weak<engine::Node> prosperityValue, expBar, superMajorGroup;
    engine::Weak<engine::Sprite> iconMailNew, iconRewardNew, iconRecordNew, expBarIcon, animReward, animBottle;
    engine::Weak<engine::NineSlice> expBarBg;
    engine::Weak<engine::Control> btnNormal, btnFlat, btnReward, btnBottle;
    engine::Weak<engine::Label> tfCountDown;

    engine::Ref<DisplayStandBaseValue> basePanel_;
    Reward reward_ = Reward::none;
    Timer timer_;
    int64_t secondsLeft_ = 0;
};
