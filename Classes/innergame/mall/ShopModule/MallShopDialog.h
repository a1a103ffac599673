#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// What the tutorial points at in the mall's shop. All in the world, but for the positions in lists.
class MallShopDialog : public AbstractDialog {
public:
    engine::Point getGoodPagePos();
    engine::Point getShelfPagePos();
    engine::Node* getSecondTableView();
    engine::Point getSecondMenuFirstPos();
    engine::Node* getItemListTableView();
    engine::Point getItemListFirstPos();
};
