#pragma once

#include "engine/core/Singleton.h"

// Called after each answer that tells the server's time, and when the platform brings refreshed tokens. It does
// nothing yet; a platform that renews its tokens by the clock would do it here.
class TokenRefreshHelper : public engine::Object {
public:
    static TokenRefreshHelper* getInstance() { return singleton<TokenRefreshHelper>(); }
    void processTokenRefresh(int) {}
};
