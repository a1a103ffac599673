#pragma once

#include "Classes/framework/UIComponent/AbstractPanel.h"

// The terms of service, before the first login. Whoever rejects them leaves the game.
class ServiceDialog : public AbstractPanel {
public:
    static const LayoutBinding layout;
    static ServiceDialog* create() { return engine::make<ServiceDialog>(); }
    const LayoutBinding& layoutBinding() const override { return layout; }

    // Shows them in that node, unless the player has agreed before.
    static void ShowService(engine::Node* holder);
    void showDialog(engine::Node* holder);

    void registerWithTouchDispatcher() override;
    void onExit() override;
    bool touchBegan(engine::Touch*) override { return true; }

protected:
    void _aniIn() override;
    void _aniOut() override;

private:
    void pressAgreement();
    void pressReject();
    void _SelReject(int answer, engine::Object*);
    void pressContract();
    void pressPravicy();
    void quitAniEnd() { AbstractPanel::_aniOut(); }
};
