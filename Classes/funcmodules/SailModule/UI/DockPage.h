#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/MainUIModule/MoneyUI.h"
#include "engine/ui/Button.h"

// The dock's windows look like the pages of a single one: the tabs above lead from one to the next, and the
// player's money stands over them.
class DockPage : public AbstractDialog {
public:
    static const LayoutBinding layout;  // what every page's layout has

protected:
    enum class Tab { port, ships, parts, drawings };
    DockPage(Tab own, int helpText) : own_(own), helpText_(helpText) {}

    void _initUI() override;
    void _beforeShow() override;

    engine::Weak<engine::Button> btnMenuDock;

private:
    void pressMenuPort();
    void pressMenuDock();
    void pressMenuPart();
    void pressMenuAdv();
    void pressMenuDraw();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Button> btnMenuPort, btnMenuPart, btnMenuAdv, btnMenuDraw, btnHelp;
    engine::Weak<engine::Node> baseValueHolder;
    engine::Ref<MoneyUI> money_;
    const Tab own_;
    const int helpText_;
};
