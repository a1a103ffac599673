#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/ui/Button.h"

// A place in the list of a plane's passengers. Small planes have fewer seats than the list has places.
struct PassengerData {
    uint16_t apron = 0;
    uint64_t uid = 0;  // 0: nobody sits there
    bool isSeat = true;
    bool canBePutOff = false;
};

class PlanePassengerItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    PlanePassengerItemCell() : LayoutCell(layout) {}
    void setData(const PassengerData& seat, int row);

private:
    void pressAvatar();
    void pressDel();

    engine::Weak<engine::Node> NoBodyGroup, FullGroup, avatarGroup, emptyGroup, iconSeatNormal, iconSeatVip,
        iconSeatVipSamall, avatarHolder, vipShellHolder;
    engine::Weak<engine::Button> btnDel;
    PlayerFace face_;
    PassengerData seat_;
};

// Who is on board: VIPs and high levels in front.
class PlanePassengerTableView : public PeopleList {
public:
    bool init(engine::Size size) { return PeopleList::init(size, {.cell = {120, 226}, .grid = false}); }
    void setData(const PelkoProtocol::Apron& apron, int seats);
    void sortAgain();                  // called when more is known of the passengers
    void setEditFlag(bool isEditing);  // whether passengers can be put off

private:
    int cellCount() override { return static_cast<int>(seats_.size()); }
    engine::TableCell* createCell() override { return engine::make<PlanePassengerItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    uint64_t playerAt(int row) override { return seats_[static_cast<size_t>(row)].uid; }

    std::vector<PassengerData> seats_;
    bool isEditing_ = false;
};
