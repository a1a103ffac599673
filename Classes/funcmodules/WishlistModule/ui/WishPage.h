#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/funcmodules/MainUIModule/MoneyUI.h"
#include "engine/ui/Button.h"

// The wish pool's windows look like the pages of a single one: the player's wishes, his friends' and his log, or
// the wishes and the log of the friend whom he visits. Closing them forgets what they have fetched.
class WishPage : public AbstractDialog {
public:
    static const LayoutBinding layout;  // what every page's layout has
    virtual void refresh() = 0;         // shows what the module knows now

protected:
    enum class Tab { wishes, friends, log };
    WishPage(Tab own, bool isVisit);

    void _initUI() override;
    void _beforeShow() override;
    void _aniInOther() override;
    void _aniOutOther() override;
    void _beforeClose() override;

private:
    void pressMenu(engine::Node* sender);

    engine::Weak<engine::Node> baseValueHolder;
    engine::Weak<engine::MenuItem> menu1, menu2, menu3;
    Tabs tabs_;
    engine::Ref<MoneyUI> money_;
    const Tab own_;
    const bool isVisit_;
};
