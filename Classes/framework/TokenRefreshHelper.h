#pragma once

#include "Classes/framework/Singleton.h"

// Called whenever the login platform has answered or the server's time has come. It does nothing yet; a platform
// that renews its tokens by the clock would do it here.
class TokenRefreshHelper : public engine::Object {
public:
    static TokenRefreshHelper* getInstance() { return singleton<TokenRefreshHelper>(); }
    void processTokenRefresh(int) {}
};
