#pragma once

#include "Classes/funcmodules/MapItemModule/ItemMenu.h"

namespace engine {
class Button;
}

class BaseItemImage;

// The owner's answer to a friend who offers help: accept, refuse, or see who it is.
class HelpApproveMenu : public ItemMenu {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static HelpApproveMenu* getInstance();

    void setInfo(MapItem* item, bool canRefuse);
    void show(BaseItemImage* image);
    void close();
    bool isShowing() const { return parent(); }
    void setBtnNoEnable(bool enabled);

private:
    void pressOk();
    void pressNo();
    void pressFriend();
    void decide(int decision);

    engine::Weak<engine::Button> btnOk, btnNo, btnFriend;
    engine::Weak<BaseItemImage> image_;
};
