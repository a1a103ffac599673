#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

// The frame around the part of the town that is to be saved, with a button at each side that moves this side.
class CopySaveItemImage : public MapItemImage, public LayoutOwner {
public:
    static CopySaveItemImage* create() { return makeImage<CopySaveItemImage>(0); }
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    bool isInImage(engine::Point point) override { return isInFootprint(point); }
    void setImage() override;
    std::string getFlatFileName() override { return "Map/box_fence.png"; }

private:
    void _setSavingMenu();
    void _setMenuBtnPos();
    // Buttons towards the right and lower sides widen the frame, the upper ones narrow it.
    void _pressRD();
    void _pressLD();
    void _pressRT();
    void _pressLT();
    void resize(engine::Size tiles, engine::Point way);

    engine::Ref<engine::Node> savingMenu_;
    engine::Weak<engine::Node> LTGroup, RTGroup, LBGroup, RBGroup;
};
