/*
 * Holds one reference for each window of the display stands. DisplayStandMgr reaches them through
 * windows_, and a member stays empty until madeOnce() fills it, so code that must not create a
 * window should ask whileOpen() instead.
 */
#pragma once

#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/DisplayStandModule/UI/DisplayStandFriendDlg.h"
#include "Classes/funcmodules/DisplayStandModule/UI/DisplayStandLibDialog.h"
#include "Classes/funcmodules/DisplayStandModule/UI/DisplayStandShop.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandBottles.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandMachineDialogs.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandNotes.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandPasswordDialogs.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandRewards.h"

// The display stands' windows, each made when it is first needed.
struct StandWindows {
    engine::Ref<DisplayStandLibDialog> library;
    // The player's own machine, with its slot and earnings; friendsMachine is the simpler window
    // that gets just an id and a level.
    engine::Ref<DisplayStandItemInfoDlg> machine;
    engine::Ref<DisplayStandFriendItemInfo> friendsMachine;
    engine::Ref<DisplayStandFriendDlg> friends;
    engine::Ref<DisplayStandShop> shop;
    // Takes the number; passwordSetting shows the present code and opens this one to set a new
    // code.
    engine::Ref<DisplayStandPasswordDlg> password;
    engine::Ref<DisplayStandPasswordSettingDlg> passwordSetting;
    engine::Ref<DisplayStandBottleDlg> bottle;
    engine::Ref<DisplayStandBottleFriendDlg> friendsBottle;
    engine::Ref<DisplayStandRewardAnimationDialog> reward;
    engine::Ref<DisplayStandRewardRecordDlg> record;
    // For one more slot, while the next member, opened, is for the stand as a whole.
    engine::Ref<DisplayStandOpenSuccDlg> slotOpened;
    engine::Ref<DisplayStandShareDialog> opened;
    engine::Ref<DisplayStandLikeTip> likes;
};
