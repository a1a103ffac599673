#pragma once

#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"

// Tells about a mall above its entrance or button.
class MallEntryItemTxtTip : public ParkingItemTxtTip {
public:
    static MallEntryItemTxtTip* getInstance();

    void show(int mallId, std::string_view text);  // the mall's name is the title
    using ParkingItemTxtTip::show;
    void setPositionByReferNode(engine::Node* node);  // puts the tip above the node
};
