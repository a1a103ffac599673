#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/MainUIModule/MoneyUI.h"
#include "engine/ui/Button.h"

// The airport's windows look like the pages of a single one: the tabs above lead from one to the next, and the
// player's money stands over them. Their layouts have the style "airportPage".
class AirportPage : public AbstractDialog {
public:
    static const LayoutBinding layout;

protected:
    enum class Tab { hangar, drawings, tours, skins };
    AirportPage(Tab own, int helpText) : own_(own), helpText_(helpText) {}

    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;
    void explainAtFirst(const char* setting);  // what the page is for, the first two times

private:
    void explain();
    void pressMenuPort();
    void pressMenuDock();
    void pressMenuTour();
    void pressMenuSkin();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Button> btnMenuHangar, btnMenuBlueprint, btnMenuTour, btnMenuTourSkin, btnHelp;
    engine::Weak<engine::Node> baseValueHolder;
    engine::Ref<MoneyUI> money_;
    const Tab own_;
    const int helpText_;
};
