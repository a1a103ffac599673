#pragma once

#include <functional>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/MainUIModule/MoneyUI.h"
#include "engine/ui/Button.h"

class MapItemMgr;

// The mansion's windows, the VIP levels among them, are the pages of one. The tabs above lead from one to the
// next, and the player's money stands over them.
class MansionPage : public AbstractDialog {
public:
    static const LayoutBinding layout;  // what every page's layout has

protected:
    enum class Tab { mansion, residents, skins, reputation, vip };
    explicit MansionPage(Tab own);

    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;
    void _aniInOther() override;
    void _aniOutOther() override;

    // The player's attributes have changed, or his town has come anew.
    virtual void refresh(bool hasNewTown) = 0;
    void showTabs();  // those that the mansion has by now

    // Explains the page beside its help button. An account's first two visits have an arrow there, and then the
    // text comes by itself.
    void explain(int text);
    void pointAtHelp(const char* setting, int text);

    engine::Weak<engine::Button> btnHelp;  // on some pages

private:
    void turnTo(void (MapItemMgr::*page)());
    void turnTo(const std::function<void()>& showPage);
    void _pressMansion();
    void _pressNPC();
    void _pressVip();
    void _pressSkin();
    void _pressReputation();
    void _onTown(engine::Object*) { refresh(true); }
    void _onAttributes(engine::Object*) { refresh(false); }

    engine::Weak<engine::Button> btnOffice, btnNPC, btnVip, btnSkin, btnReputation;
    engine::Weak<engine::Node> npcguizu_group, baseValueHolder;
    engine::Ref<MoneyUI> money_;
    const Tab own_;
};
