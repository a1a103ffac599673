#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// Tells a guest the id under which his town is kept.
class MessageNoticeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MessageNoticeDialog; }

    void showNoticeDialogInLoginView();  // before the login, where he may still turn back
    void showNoticeDialogInMainScene();

protected:
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void pressPlay();
    void pressCancel();

    engine::Weak<engine::Label> tfInfo, tfTitle;
    engine::Weak<engine::Button> btnCancel;
    bool atLogin_ = false;
};
