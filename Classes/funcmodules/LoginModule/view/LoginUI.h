#pragma once

#include <string_view>

#include "engine/core/Layer.h"

class LoginLayer;
class StoppingServerView;

// The login scene's layer. It holds the login view or, when no platform's server runs, the view that says so.
class LoginUI : public engine::Layer {
public:
    static LoginUI* create() { return engine::make<LoginUI>(); }
    LoginUI();
    ~LoginUI() override;

    void onEnter() override;
    void onExit() override;

    // How far the resource check has come. The view shows this until the check is done, and then the login
    // buttons.
    void setPercent(int percent);
    void setVersion(std::string_view steps);  // as in "2/3"
    void RunUpdatingTimeLine();
    void VersionUpdateComplete();

    void onEnterGuest();
    void SetLoginViewBtnEnabled(bool enabled);
    // A login that has not succeeded after 15 seconds is tried again. Until then the buttons can't be pressed.
    void SetLoginTimer();
    void ClearLoginTimer();

private:
    void loginTimedOut();

    engine::Ref<LoginLayer> login_;
    engine::Ref<StoppingServerView> stopped_;
};
