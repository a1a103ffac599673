// To a friend's town, and back home.
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/app/AssistTouchLayer.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/LoginModule/view/VersionIntoPage.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/player/DataManager.h"

// Only the current uid becomes the friend's; UserData::g_UserId stays the player's own, and GoHome
// relies on it to find the way back. The editor lets go before its status changes to visit, so
// letGo still runs under the previous status.
void MainUI::VisitorFriends(const PelkoProtocol::Visitor_Response& town, std::string_view) {
    DataManager::getInstance()->setCurrentUid(town.ullUid);
    SoundManager::GetInstance()->PlayBackground("sound/FriendsTown.mp3");
    EditorMgr::GetInstance()->letGo();
    EditorMgr::GetInstance()->setOperationStatus(EditorMgr::visit);
    friends()->ShowFriendUI(town);
}

// Undoes what VisitorFriends has set: uid, music and editor status. These come before the dialogs
// are closed, so whatever runs on closing already finds the player at home.
void MainUI::GoHome() {
    DataManager::getInstance()->setCurrentUid(UserData::g_UserId);
    SoundManager::GetInstance()->PlayBackground("sound/Pelko.mp3");
    MainUIMgr::getInstance()->PlayEnterFriendComplete();
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
    layers()->getAssistTouchLayer()->ReCheck();
    _closeInFriendHomeDialogs();

    const GuildData* guild = guildData();
    SetGuildBoardNewMsg(guild->GetGuildBoardNew());
    // The shift binds tighter than the `&`, so this tests the bit of value 4: 6 & 4 gives 4, while
    // 3 & 4 gives 0.
    SetGuildBoardReward(guild->GetCommonGuildNew() & 1 << 2);
}

// Closes what may have been opened during a visit and would otherwise stay open over the player's
// own town. The arguments after `false` merely fill the parameters.
void MainUI::_closeInFriendHomeDialogs() {
    MessageBoxMgr::GetInstance()->CloseAllMesBoxDialogs();
    parking()->showCarSelectDialog(false, SELECT_CAR_TO_PARK, 0);
    VersionIntoPage::Show(false, 0);
    profiles()->ShowFriendInfoDailog(false, 0);
    parking()->showParkingNoteDialog(false, {});
    stage()->CloseAllDialogs();
}
