#pragma once

#include "Classes/funcmodules/MapItemModule/MapItem.h"

// The frame around the part of the town that is to be saved as a layout.
class CopySaveItem : public MapItem {
public:
    static CopySaveItem* create();

    void setTileState(engine::Point, engine::Size) override {}
    void initController(int viewType) override;
    virtual int getSaveIndex() { return saveIndex_; }
    virtual void setSaveIndex(int index) { saveIndex_ = index; }

    void setData(engine::Size size);

private:
    int saveIndex_ = 0;
};
