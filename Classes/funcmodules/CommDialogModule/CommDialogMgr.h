#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/CommUI/popup/NpcNoticeType.h"
#include "data/tables/Common.records.h"

class AbstractDialog;
class HeartDialog;
class MessageNoticeDialog;
class NewItemDialog;
class NewMoreItemsDialog;
class NpcNoticeDialog;
class VipLevelUpDialog;

enum class CommDialogType {
    newItem = 0,      // value: the item; count; text
    moreItems = 1,    // things and their count
    heart = 2,        // from the town on screen
    continLogin = 4,  // the reward for coming every day
    ads = 5,          // activity pictures
    vipLevelUp = 6,   // value: the level
    dailySign = 7,    // the daily sign-in
    // Pages of activities. They are only queued behind other dialogs. When there are none, they are dropped: the
    // player can open them from the HUD.
    webView = 8,
    webViewFullScreen = 9,
};

// Shows rewards and notices one after the other: the next one comes when "closeCommDialog" tells that the last one
// has closed.
class CommDialogMgr : public IModuleMgr {
public:
    static CommDialogMgr* GetInstance();
    CommDialogMgr();
    ~CommDialogMgr() override;
    bool Init() override;
    int GetModuleType() override { return CommDialogModule; }
    bool ResetModuleData() override;  // what waits is shown after the player's next login

    // What has a higher `priority` comes first: 3 pages, 2 what comes at the login, 1 rewards. Without
    // `allowRepeat` only one dialog of a kind waits. Pages only come after another dialog: they are dropped while
    // none shows or waits.
    void AddDialogQueue(CommDialogType kind, int value, int count, std::string_view text,
                        const tagGeneralThing* things, int priority, bool allowRepeat);
    // Opens a dialog for each thing that the player has been given, one after the other. Gold, green points and
    // experience have none: they count up in the HUD, and a window before it names them itself. Medal points count
    // up in the profile.
    void ShowRewards(std::span<const tagGeneralThing> things);
    // A module that opens a dialog of its own may hold the others back. It fires "closeCommDialog" afterwards.
    void setIsHasDialogShowing(bool showing) { busy_ = showing; }
    bool getIsHasDialogShowing() const { return busy_; }
    bool isWaiting(CommDialogType kind) const;  // behind other windows

    // These windows show at once, whatever else is there.
    void showNpcNoticeDialog(NPC_NOTICE_TYPE kind, std::string_view text, int npcId, std::string_view extra);
    void showNpcNoticeDialogInLoginView(NPC_NOTICE_TYPE kind, std::string_view text, int npcId,
                                        std::string_view extra);
    void closeNpcCommonDialog();
    void showMessageNoticeDialog();  // tells a guest his account's id
    void showMessageNoticeDialogInLoginView();

private:
    struct DialogQueue {
        CommDialogType kind;
        int value, count, priority;
        uint64_t player, town;  // who was playing, and in whose town, when the entry was added
        std::vector<tagGeneralThing> things;
        std::string text;
    };
    static bool isOutdated(const DialogQueue& entry);
    void _showDialogInQueue();
    void _onCloseCommDialog();
    AbstractDialog* open(const DialogQueue& entry);
    NpcNoticeDialog* npcNotice(NPC_NOTICE_TYPE kind, std::string_view text, int npcId, std::string_view extra);

    std::vector<DialogQueue> queue_;  // the next one first
    bool busy_ = false;

    engine::Ref<NewItemDialog> newItem_;
    engine::Ref<NewMoreItemsDialog> moreItems_;
    engine::Ref<HeartDialog> heart_;
    engine::Ref<VipLevelUpDialog> vipLevelUp_;
    engine::Ref<NpcNoticeDialog> npcNotice_;
    engine::Ref<MessageNoticeDialog> guestNotice_;
};

inline CommDialogMgr* popups() {
    return CommDialogMgr::GetInstance();
}
