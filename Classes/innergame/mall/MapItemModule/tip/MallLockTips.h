#pragma once

#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"

// The tip over the padlock on the mall's floor: how much more floor there is for how much gold.
class MallLockBtnTip : public ItemTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static MallLockBtnTip* getInstance();

    using ItemTip::show;
    void show(int area, int price);

private:
    void _onPressUnlock();

    engine::Weak<engine::Label> tfTitle, tfContent, tfMoney;
    int price_ = 0;
};

// What the player still lacks before the floor can grow.
class MallLockTxtTip : public ParkingItemTxtTip {
public:
    static MallLockTxtTip* getInstance();
    using ParkingItemTxtTip::show;
    void show(std::string_view text);
};
