#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/Countdown.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// Where members put their ships into the guild's fleet, unless it is at sea without them.
class EnrollSailDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::EnrollSailDialog; }

    void showDialog(int seconds);  // until the fleet is back; less than 0: no more today
    engine::Point getEnrollPos();  // of its button, in the world

protected:
    void _initUI() override;
    void _beforeClose() override;

private:
    void tick();
    void pressSignUp();
    void pressHelp(engine::Node* sender, unsigned event);

    Countdown back_;
    Timer timer_;
    engine::Weak<engine::Label> tfLastTime, tfTime, tfOver;
    engine::Weak<engine::Node> alreadyDoneGroup, btnHelp;
    engine::Weak<engine::Button> btnSignUp;
};
