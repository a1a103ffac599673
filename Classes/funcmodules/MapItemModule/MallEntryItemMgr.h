#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItems.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItem.h"

class MallOpenShareDialog;

// The gates of the shopping malls beside the town on screen: those that are open or under construction, and those
// that the land has room for.
class MallEntryItemMgr : public BesideItems<MallEntryItem, &MallEntryItem::getMallItemState> {
public:
    static MallEntryItemMgr* getInstance();
    static const tagBuilding_Client* getMallEntryItemCfg();  // null when the table has none

    void setMyMallItemsData();  // called when the data of the player's malls has come
    void setOtherMallItemsData(const PelkoProtocol::MallList& malls, int level);
    void updateOneMallAfterQuickBuild(uint8_t mallId);
    void removeAllMallItems() { clear(); }
    int getMallCountInMap() const { return static_cast<int>(items_.size()); }
    int getOpenMallNumForFriend() const;
    void showMallOpenDialog(uint8_t mallId);

private:
    void build() override;
    void clear() override;
    bool countDown(MallEntryItem& item) override;
    void updateMallEntryItems(const std::vector<PelkoProtocol::SimpleMall>& malls, int mallLevel);

    std::vector<PelkoProtocol::SimpleMall> friendsMalls_;
    int friendsMallLevel_ = 0;
    engine::Ref<MallOpenShareDialog> dialog_;
};
