#pragma once

#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/ProgressBar.h"

// A plane's figures beside the finger. The next touch closes it, on the tip or elsewhere, and still reaches what
// lies below.
class PlaneInfoTip : public DefaultTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static PlaneInfoTip* getInstance();

    void showAt(engine::Point place, int planeId, int level, uint32_t experience);
    bool touchBegan(engine::Touch*) override { return false; }

private:
    void updateView(int planeId, int level, uint32_t experience);

    engine::Weak<engine::Node> barBg, icon1, icon2, icon3, icon4;
    engine::Weak<engine::Sprite> barYellow;
    engine::Weak<engine::Label> tfPlaneLevel, tfPros, tfCrew, tfLoadOr, tfValue1, tfValue2, tfValue3, tfValue4;
    engine::Weak<engine::ProgressBar> bar_;
};
