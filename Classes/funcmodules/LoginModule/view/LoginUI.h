#pragma once

#include <string_view>

#include "engine/core/Layer.h"

// The login scene's layer. While the resource check runs it shows how far that is, then its login buttons.
class LoginUI : public engine::Layer {
public:
    static LoginUI* create() { return engine::make<LoginUI>(); }

    void setPercent(int percent);
    void setVersion(std::string_view steps);  // as in "2/3"
    void RunUpdatingTimeLine();
    void VersionUpdateComplete();

    void onEnterGuest();
    void SetLoginViewBtnEnabled(bool enabled);
    // Gives a login 15 seconds.
    void SetLoginTimer();
    void ClearLoginTimer();
};
