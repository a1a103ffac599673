#pragma once

#include <array>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/WishlistModule/WishLibrary.h"

class WishLibDialog;
class WishPage;

// Wishes of the player and of others: six slots each, which friends fill. What its pages show is kept while one
// leads to the next, and forgotten when they close.
class WishlistMgr : public IModuleMgr {
public:
    static WishlistMgr* GetInstance();
    WishlistMgr();
    ~WishlistMgr() override;
    bool Init() override;
    int GetModuleType() override { return WishlistModule; }
    bool ResetModuleData() override;

    // --- Data.
    const std::vector<PelkoProtocol::CSWishInfo>& getWishInfos() const { return slots_; }  // of the town shown
    int getWishInfoCount() const;                                                          // that hold something
    const std::vector<PelkoProtocol::CSWishInfo>& getFriendsCache() const;  // the list asked for last
    const std::vector<PelkoProtocol::WishSend>& getWishSends() const { return log_; }
    // Whether there is nothing in them. Nobody knows before their answers have come.
    bool isFriendsCacheEmpty() const;
    bool isLogEmpty() const { return isLogKnown_ && log_.empty(); }
    int getLeastWishCount() const { return leastWishCount_; }  // wishes that the player may still fulfil
    static int vipNeededToGrant();                             // 0 when his level is high enough
    WishLibrary& getLibrary() { return library_; }

    // --- Pages. The first opens the player's own wishes, the third those of the friend whose town is shown.
    void showWishlistDialog(bool show);
    void showWishlistMyFriendDialog(bool show);
    void showWishlistFriendMineDialog(bool show);
    void showWishPoolRecordOfMineDialog(bool show);
    void showWishPoolRecordOfFriendDialog(bool show);
    void showWishLibDialog();
    void clearAllCache();

    // --- Requests. What is there already isn't asked for.
    void getWishInfo(uint64_t uid);
    static void fetchWishInfo(uint64_t uid);  // anew
    void getFriendWishInfo(int friendType);   // 1: on the platform, 2: in the game
    void FetchWishSendLog();                  // the next part of the log, if there is one
    void getAchieveCount();                   // how many gifts wait
    void addWish(const std::vector<PelkoProtocol::CSWishInfo>& wishes);
    void ShowDelWishBox(int slot);
    void awardWish(const PelkoProtocol::CSWishInfo& wish);        // collects what was given
    void ShowGiftWishBox(const PelkoProtocol::CSWishInfo& wish);  // asks whether to fulfil the wish, and does so

    // --- Answers.
    void UpdateWishData(const PelkoProtocol::WishInfo_Response& answer);
    void UpdateWishFriendsList(int friendType, const PelkoProtocol::WishFriend_Response& answer);
    void UpdateWishRecordFetchList(const PelkoProtocol::FetchWishSend_Response& answer);
    void UpdateLeastWishCount(int count);
    void addWishSuccess();
    void addFailed();
    void delWishSuccess(int slot);
    void awardWishSuccess(int slot);
    void achieveWishSuccess(const PelkoProtocol::CSWishInfo& wish);

private:
    enum Page { ownWishes, friendsWishes, visitedWishes, ownLog, visitedLog, pageCount };
    template <class Dialog>
    void showPage(Page page, bool show);
    void refresh();
    void forgetLog();

    std::array<engine::Ref<WishPage>, pageCount> pages_;
    engine::Ref<WishLibDialog> libraryDialog_;

    std::vector<PelkoProtocol::CSWishInfo> slots_;
    std::array<std::vector<PelkoProtocol::CSWishInfo>, 2> friendWishes_;
    std::array<bool, 2> areFriendsKnown_{};
    int friendType_ = 1;
    std::vector<PelkoProtocol::WishSend> log_;
    uint64_t logOwner_ = 0;
    int logTotal_ = 0;  // 0: not known, or empty
    bool isLogKnown_ = false;
    int leastWishCount_ = 0;
    WishLibrary library_;
};

inline WishlistMgr* pool() {
    return WishlistMgr::GetInstance();
}
