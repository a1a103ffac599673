#pragma once

#include "Classes/funcmodules/MapModule/MapUI.h"

// The park around the mall, its grid, and the marks under a thing that is being placed.
class MallMapUI : public MapUI {
public:
    static MallMapUI* create() { return engine::make<MallMapUI>(); }
    void changeBackground(int id) override;

protected:
    std::vector<engine::Point> tileCorners() const override;
    engine::Point worldOf(engine::Point tile) const override;
    engine::Layer* itemLayer() const override;
    float tileScale() const override { return 2; }  // tiles are twice as large as the town's
};
