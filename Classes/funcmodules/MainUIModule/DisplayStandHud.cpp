/*
 * Carries out what both stand HUDs have in common: the chat marks, the prosperity figure and the
 * handlers of the shared buttons. init() builds the layer and then the prosperity panel, which
 * showProsperity() later hangs on baseValueHolder. Most handlers just pass the press to the
 * manager in charge, while the experience and level buttons show a tooltip at the node that was
 * pressed.
 */
#include "Classes/funcmodules/MainUIModule/DisplayStandHud.h"

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandValues.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/TipModule/ProsperityTip.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

// Pairs string names with members and handlers. Some strings differ from the C++ name beside them,
// such as preesLv for _onLevelPress, so renaming one side leaves the other as it was.
const LayoutBinding DisplayStandHud::layout{
    "",
    "",
    {member<&DisplayStandHud::baseValueHolder>("baseValueHolder"),
     member<&DisplayStandHud::avatarHolder>("avatarHolder"),
     member<&DisplayStandHud::vipShellHolder>("vipShellHolder"), member<&DisplayStandHud::roleLevel>("roleLevel"),
     member<&DisplayStandHud::prosperity>("prosperity"), member<&DisplayStandHud::iconChatNew>("iconChatNew"),
     member<&DisplayStandHud::iconChatReward>("iconChatReward")},
    {button<&DisplayStandHud::_onFriendPress>("pressFriend"), button<&DisplayStandHud::_onChatPress>("pressChat"),
     button<&DisplayStandHud::_onPlayerInfoPress>("pressPlayerInfo"),
     button<&DisplayStandHud::_onExpPress>("preesExp"), button<&DisplayStandHud::_onLevelPress>("preesLv"),
     button<&DisplayStandHud::_onLevelProsperity>("pressProsperity")}};

DisplayStandHud::DisplayStandHud() = default;
// Defined here because the header only forward-declares DisplayStandProsperityValue, the type that
// prosperityPanel_ holds.
DisplayStandHud::~DisplayStandHud() = default;

bool DisplayStandHud::init() {
    if (!HudLayer::init()) return false;
    prosperityPanel_ = DisplayStandProsperityValue::create();
    return true;
}

void DisplayStandHud::updataChatInfo() {
    auto* const chats = chat();
    hud::showNode(iconChatNew, chats->GetChatData()->GetChatNewMsg());
    hud::showNode(iconChatReward, chats->GetGuildBoardReward());
}

void DisplayStandHud::showProsperity() {
    // Uses the panel without a null check, so init() must have succeeded before.
    prosperityPanel_->showUI(0, baseValueHolder);
    hud::writeNumber(prosperity.get(), player()->getProsPerity());
}

void DisplayStandHud::open(AbstractDialog* dialog) {
    // A null dialog is passed over, so callers can hand in a getter's result directly.
    if (dialog) dialog->show(true);
}

void DisplayStandHud::_onHome() {
    LoginMgr::GetInstance()->SendUserBuildingInfoRequest(false);
}
void DisplayStandHud::_onFriendPress() {
    open(stands()->getDisplayStandFriendDlg());
}
void DisplayStandHud::_onChatPress() {
    chat()->showChatDialog();
}
void DisplayStandHud::_onPlayerInfoPress() {
    profiles()->ShowPersonalInfoDialog(true, 0);
}
void DisplayStandHud::_onExpPress(engine::Node* sender, unsigned) {
    experience_.showTip(sender);
}
void DisplayStandHud::_onLevelPress(engine::Node* sender, unsigned) {
    // The shift moves the tip by half the button's width: 40 for a button 80 wide.
    hud::showTip(sender, gameText(texts::levelsOpenBuildings), 300, {sender->contentSize().width / 2, 0});
}
void DisplayStandHud::_onLevelProsperity(engine::Node* sender, unsigned) {
    ProsperityTip::getInstance()->show(sender, isAtHome());
    quests()->SendFinishCondRequest(11);
    fire("clickProsperityTip");
}
