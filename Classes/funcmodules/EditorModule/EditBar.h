#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/core/Layer.h"

// A bar at the lower edge that takes the HUD's place while the player changes the town.
class EditBar : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;  // what every bar has
    bool init();
    LayoutUI* getLayoutRoot() const { return layoutRoot_; }
    void comeIn();
    void goOut();

protected:
    // Shows one of the two view buttons: the one that leads to the other view.
    void showViewButtons(bool isFlat);
    static bool knowsFlatView();  // the player's level is high enough

    engine::Weak<engine::Button> btnFlat, btnNormal;

private:
    void hide() { setVisible(false); }

    engine::Weak<LayoutUI> layoutRoot_;
};
