#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/ui/Button.h"

// A window that the player can show to friends on the platform through which he came. Its layout has the style
// "share", its table `&ShareDialog::layout` in place of the usual dialog's.
class ShareDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;

protected:
    void _beforeShow() override;
    void share();               // posts a picture of the screen
    virtual void pressShare();  // does the same and closes the window
    virtual bool canShare() const { return true; }
    virtual int feed() const { return 10; }                // the platform's number for such news
    virtual std::string sharedText() const { return {}; }  // what is posted beside the picture

private:
    engine::Weak<engine::Button> btnShareVandry, btnShareCorvey;  // of Lumo and of Sorel
};
