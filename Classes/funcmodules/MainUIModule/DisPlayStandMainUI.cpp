/*
 * Runs the HUD of the player's own display stand: level and experience, the countdown to the next
 * reward, the bottle of likes, and the buttons that open the stand's dialogs. It listens for the
 * server's time and for changes of the player's attributes while it is on stage, from onEnter to
 * onExit. The reward button is a small state machine: updataRewardBtnStata picks the state from
 * the stand's data and the server's time, the timer counts down while it waits, and a press acts
 * on the state last picked.
 */
#include "Classes/funcmodules/MainUIModule/DisPlayStandMainUI.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/app/AssistTouchLayer.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandPasswordDialogs.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandValues.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/ParameterNumbers.h"
#include "data/player/DataManager.h"
#include "engine/core/Action.h"
#include "engine/core/Events.h"

const LayoutBinding DisPlayStandMainUI::layout{
    "DisplayMainUILayer",
    "UI/MainUI/DisplayStandMainUI.ccbi",
    {member<&DisPlayStandMainUI::prosperityValue>("prosperityValue"),
     member<&DisPlayStandMainUI::iconMailNew>("iconMailNew"),
     member<&DisPlayStandMainUI::iconRewardNew>("iconRewardNew"),
     member<&DisPlayStandMainUI::iconRecordNew>("iconRecordNew"), member<&DisPlayStandMainUI::expBar>("expBar"),
     member<&DisPlayStandMainUI::expBarBg>("expBarBg"), member<&DisPlayStandMainUI::expBarIcon>("expBarIcon"),
     member<&DisPlayStandMainUI::btnNormal>("btnNormal"), member<&DisPlayStandMainUI::btnFlat>("btnFlat"),
     member<&DisPlayStandMainUI::btnReward>("btnReward"), member<&DisPlayStandMainUI::btnBottle>("btnBottle"),
     member<&DisPlayStandMainUI::superMajorGroup>("superMajorGroup"),
     member<&DisPlayStandMainUI::tfCountDown>("tfCountDown"),
     member<&DisPlayStandMainUI::animReward>("animReward"), member<&DisPlayStandMainUI::animBottle>("animBottle")},
    {button<&DisPlayStandMainUI::_onHome>("pressBackHome"),
     button<&DisPlayStandMainUI::_onRewardPress>("pressReward"),
     button<&DisPlayStandMainUI::_onMailPress>("pressSysMsg"),
     button<&DisPlayStandMainUI::_onPhotoPress>("pressPhoto"),
     button<&DisPlayStandMainUI::_onLibPress>("pressLib"),
     button<&DisPlayStandMainUI::_onShowNormal>("pressNormal"),
     button<&DisPlayStandMainUI::_onShowFlat>("pressFlat"),
     button<&DisPlayStandMainUI::_onVisitSetPress>("pressVisitSet"),
     button<&DisPlayStandMainUI::_onBottlePress>("pressBottle"),
     button<&DisPlayStandMainUI::_onRewardRecodePress>("pressRewardRecord"),
     button<&DisPlayStandMainUI::_onOneKeyRecyclePress>("pressRecycle")},
    &DisplayStandHud::layout};

namespace {

// Draws the eye to a button: two quick shakes, and a rest.
engine::Action* shake() {
    using namespace engine;
    // One shake takes 0.05 + 0.1 + 0.05 = 0.2 seconds and ends upright. Two of them and the rest
    // make a round of 3.4 seconds.
    Action* once = sequence({rotateTo(0.05f, 15), rotateTo(0.1f, -15), rotateTo(0.05f, 0)});
    // The second shake is a clone, as an action keeps its own progress and can't stand in the
    // sequence twice.
    return repeatForever(sequence({once, once->clone(), delay(3)}));
}

// Either node may be null; the other is still put to rest.
void rest(engine::Node* button, engine::Node* glow) {
    hud::showNode(glow, false);
    if (glow) glow->stopAllActions();
    if (!button) return;
    button->stopAllActions();
    // Stopping in the middle of a shake leaves the button tilted, so it is set upright by hand.
    button->setRotation(0);
}

void updataAnimation(engine::Sprite* glow) {
    if (!glow) return;
    std::vector<engine::Ref<engine::SpriteFrame>> frames;
    for (int i = 1; i <= 10; ++i) {
        // The number follows four fixed zeros without padding, so the files run from 00001.png to
        // 00009.png and then to 000010.png, with six digits.
        const std::string file = "UI/Panel/panelDisplayStand/0000" + std::to_string(i) + ".png";
        frames.push_back(engine::SpriteFrame::create(engine::TextureCache::get().add(file)));
    }
    auto* const animation = engine::Animation::create(std::move(frames), 0.1f);
    animation->setRestores(true);
    // Ten pictures of 0.1 seconds make one second a loop, so the glow runs for 10000 seconds,
    // about 2 hours and 47 minutes.
    animation->setLoops(10000);
    glow->setVisible(true);
    glow->stopAllActions();
    glow->setPicture("UI/Panel/panelDisplayStand/00001.png");
    glow->runAction(engine::animate(animation));
}

void call(engine::Node* button, engine::Sprite* glow) {
    // Clears what an earlier call started; otherwise a second shake would run on top of the first.
    rest(button, glow);
    updataAnimation(glow);
    if (button) button->runAction(shake());
}

}  // namespace

DisPlayStandMainUI::DisPlayStandMainUI() = default;
DisPlayStandMainUI::~DisPlayStandMainUI() = default;

bool DisPlayStandMainUI::init() {
    if (!DisplayStandHud::init()) return false;
    basePanel_ = DisplayStandBaseValue::create();
    experience_.setUp(expBarBg, expBarIcon);
    return true;
}

void DisPlayStandMainUI::onEnter() {
    DisplayStandHud::onEnter();
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &DisPlayStandMainUI::_updateServerTime, "systemtimecomplete");
    events->addEvent(this, &DisPlayStandMainUI::_updateAttrLevel, "roleAttrChange");
    // Asked after the listeners are in place, so that the answer finds one.
    ads()->SendTimeSyncReq();
}

void DisPlayStandMainUI::onExit() {
    EventDispacher::getInstance()->removeEvent(this, "systemtimecomplete");
    EventDispacher::getInstance()->removeEvent(this, "roleAttrChange");
    // At its end the countdown asks for the server's time, and from now on nothing here takes that answer.
    timer_.stop();
    DisplayStandHud::onExit();
}

void DisPlayStandMainUI::enterOrLeave(bool show) {
    // Asking for the state it is already in changes nothing, so the timeline doesn't start over.
    if (visible() == show) return;
    setVisible(show);
    if (root()) root()->run(show ? "UI in Timeline" : "UI out Timeline");
    if (show) updataShowStatus();
}

// --- Refreshing.

void DisPlayStandMainUI::updataMainUIData() {
    basePanel_->showUI(baseValueHolder);
    showProsperity();
    if (root()) root()->run("UI in Timeline");
    updataChatInfo();
    _updataPlayerInfo();
    // A full refresh takes the marks away, even those that were showing. Whoever has news to mark
    // must do so after it.
    for (engine::Node* mark : {iconMailNew.get(), iconRewardNew.get(), iconRecordNew.get()}) {
        hud::showNode(mark, false);
    }
    updataShowStatus();
    hud::showNode(superMajorGroup, false);
    layers()->getAssistTouchLayer()->ReCheck();
}

void DisPlayStandMainUI::_updataPlayerInfo() {
    if (HeadIcon* const head = face_.headIn(avatarHolder)) {
        head->setIcon(UserData::g_UserId);
        head->setVipBox(vipShellHolder, VIP_BOX_MIDDLE, player()->getCurVipLevel());
    }
    _updateAttrLevel(nullptr);
}

// Serves as the listener for changed attributes and is also called directly with null, so it must
// not rely on its argument.
void DisPlayStandMainUI::_updateAttrLevel(engine::Object*) {
    hud::writeNumber(roleLevel.get(), player()->getCurLevel());
    experience_.update();
}

void DisPlayStandMainUI::updataShowStatus() {
    // Status 1 is the flat view. The button on show is the one that leads to the other view:
    // btnNormal while it is flat, btnFlat otherwise.
    const bool isFlat = stands()->getCurrShowStatus() == 1;
    hud::showNode(btnNormal, isFlat);
    hud::showNode(btnFlat, !isFlat);
}

// --- Rewards.

void DisPlayStandMainUI::updataRewardBtnStata() {
    constexpr int tomorrow = 683, ready = 684;
    // The countdown and the shaking of the previous state have to end before a new state is
    // picked, since two of the three states start neither.
    timer_.stop();
    rest(btnReward, animReward);

    const PelkoProtocol::DisplayLibrary& stand = stands()->getDisplayLibrary();
    // 0 is taken as a time that isn't known, and never makes the reward ready.
    const int64_t now = DataManager::getInstance()->getServerTime();
    const auto interval = static_cast<uint32_t>(gameParameter(parameters::goldenHandSeconds));
    if (!stand.wAwardCount) {
        reward_ = Reward::none;
        hud::write(tfCountDown.get(), gameText(tomorrow));
    } else if (now && static_cast<uint32_t>(now) - stand.dwAwardTime >= interval) {
        reward_ = Reward::ready;
        hud::write(tfCountDown.get(), gameText(ready));
        call(btnReward, animReward);
    } else {
        reward_ = Reward::waiting;
        hud::write(tfCountDown.get(), "");
        // With an award at 10000, an interval of 3600 and a server time of 12000, 2000 seconds
        // have passed, and 10000 + 3600 - 12000 = 1600 are left. The cast keeps the sum in 64
        // bits.
        secondsLeft_ = static_cast<int64_t>(stand.dwAwardTime) + interval - now;
        // One tick a second, to match the single step in _TimerCallBack. The text stays empty
        // until the first.
        timer_.every(1000, {this, &DisPlayStandMainUI::_TimerCallBack});
    }
}

void DisPlayStandMainUI::_TimerCallBack() {
    // Counts down before writing: from 1600 the first tick shows 1599, and the last one shows 0.
    // The tick after that asks for the server's time. The timer goes on meanwhile, so it asks
    // again each second until updataRewardBtnStata stops it.
    if (secondsLeft_ > 0) {
        hud::write(tfCountDown.get(), PelkoUtil::toHHMMSS(--secondsLeft_));
    } else {
        ads()->SendTimeSyncReq();  // its answer refreshes the reward button
    }
}

void DisPlayStandMainUI::updataLikeRewardBtnStatus() {
    // Reaching the parameter's value is enough: if it were 10, the bottle would rest at 9 likes
    // and shake at 10.
    if (stands()->getDisplayLibrary().wPraisedTotal < gameParameter(parameters::fullBottle)) {
        rest(btnBottle, animBottle);
    } else {
        call(btnBottle, animBottle);
    }
}

// --- Buttons.

void DisPlayStandMainUI::_onRewardPress() {
    constexpr int noMoreRewards = 685, notReadyYet = 686;
    // Goes by the state and not by the clock. A countdown that has run out still counts as waiting
    // until the server's time has come and the button is refreshed.
    switch (reward_) {
        case Reward::none:
            return tell(noMoreRewards);
        case Reward::ready:
            return stands()->GoldHandRewardReq();
        case Reward::waiting:
            return tell(notReadyYet);
    }
}

void DisPlayStandMainUI::_onOneKeyRecyclePress() {
    constexpr int nothingOnShow = 699, question = 700;
    // With nothing on the stand there is nothing to recycle, so the question isn't even put.
    if (stands()->getDisplayLibrary().wNum) {
        MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(gameText(question),
                                                           {this, &DisPlayStandMainUI::_sendRecycle});
    } else {
        tell(nothingOnShow);
    }
}

void DisPlayStandMainUI::_sendRecycle(int pressed, engine::Object*) {
    // The box reports other answers here too; they leave the stand as it is.
    if (pressed == MESSAGE_BOX_OK) stands()->oneKeyRecycleAllMachine();
}

void DisPlayStandMainUI::_onMailPress() {
    mails()->showMailDialog(true);
}
void DisPlayStandMainUI::_onPhotoPress() {
    hud::sharePhoto();
}
void DisPlayStandMainUI::_onLibPress() {
    open(stands()->getDisplayStanddShopDlg());
}
void DisPlayStandMainUI::_onShowNormal() {
    // 0 and 1 are the values that updataShowStatus reads back to choose between the two buttons.
    stands()->setCurrShowStatus(0);
}
void DisPlayStandMainUI::_onShowFlat() {
    stands()->setCurrShowStatus(1);
}
void DisPlayStandMainUI::_onVisitSetPress() {
    stands()->getDisplayStandPasswordSettingDlg()->showDlg(stands()->getDisplayLibrary().nPassword);
}
void DisPlayStandMainUI::_onBottlePress() {
    open(stands()->getDisplayStandBottleDlg());
}
void DisPlayStandMainUI::_onRewardRecodePress() {
    open(stands()->getDisplayStandRewardRecordDlg());
}
