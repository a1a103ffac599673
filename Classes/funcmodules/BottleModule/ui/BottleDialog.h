#pragma once

#include <string>
#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/BottleModule/BottleMgr.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/ui/Button.h"

inline constexpr int textAboutBottles = 255;
std::string bottlesLeft();  // "3/5"
// The middle of a button, for the tutorial's arrow. These buttons are anchored at their left edge, so half their
// width is added.
engine::Point middleOnScreen(engine::Button* button);

// A player in the list of those whom the last bottles have brought.
class BottleItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    BottleItem() : LayoutCell(layout) {}
    void UpdateItem(const bottleData& player);

private:
    void pressAvatar();

    bottleData player_;
    PlayerFace face_;
    engine::Weak<engine::Node> avatarHolder, vipShellHolder;
    engine::Weak<engine::Sprite> iconSameCity, iconGiveup, iconFriend;
};

class BottleTableView : public PeopleList {
public:
    bool init(engine::Size size);
    void setData(std::vector<bottleData> players, bool keepPlace);

private:
    int cellCount() override { return static_cast<int>(players_.size()); }
    engine::TableCell* createCell() override { return engine::make<BottleItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    uint64_t playerAt(int row) override { return players_[static_cast<size_t>(row)].uid; }

    std::vector<bottleData> players_;
};

// Fishes bottles, for one player or for many, and shows the many.
class BottleDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BottleDialog; }

    void show(bool show) override;
    void SetListData(const std::vector<bottleData>& players, bool keepPlace);
    void ResetData() { players_.clear(); }
    engine::Point GetOnBtnPos();  // on the screen; (0, 0) while hidden

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;

private:
    void showState();
    void refresh(engine::Object*);
    void pressGet();
    void pressGetMore(engine::Node* sender);
    void pressThrowAll(engine::Node* sender);

    engine::Weak<engine::Node> infoGroup, getGroup, btnMoreGroup, listGroup, holder;
    engine::Weak<engine::Label> tfInfo, tfBtnMoreNumber, tfTimes;
    engine::Weak<engine::Button> btnGet;
    engine::Weak<engine::Sprite> btnMore_iconDiamond, btnMore_iconHeart;

    engine::Weak<BottleTableView> list_;
    std::vector<bottleData> players_;
};
