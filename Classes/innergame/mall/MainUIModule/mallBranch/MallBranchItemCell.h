#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

struct tagMall_Client;

// A mall of the player whose mall is on screen.
struct mallInfo {
    uint8_t mallId = 0;
    bool isCurrent = false, isOpen = false, isBuilding = false;
    int prosperity = 0;
};

// A mall's card, with the way in, or with what the player still needs for it.
class MallBranchItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    MallBranchItemCell() : LayoutCell(layout) {}
    void setData(const mallInfo& mall);

private:
    void showClosed(const tagMall_Client& row);
    void pressEntry();

    engine::Weak<engine::Label> mallName, info, tfProps, tfIndex;
    engine::Weak<engine::Node> iconHolder, propGroup, currentGroup, notCurrentGroup, openGroup, building,
        notOpenGroup, notOpenTag;
    engine::Weak<engine::Button> btnEnter;
    ItemIcon icon_;
    uint8_t mallId_ = 0;
};
