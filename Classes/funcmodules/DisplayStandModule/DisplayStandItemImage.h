#pragma once

#include "Classes/framework/layer/LayerItem.h"

// A slot of the display stand.
class DisplayStandItemImage : public LayerItem {
public:
    void setImage();
    void setMainImageOpca(int opacity);
};
