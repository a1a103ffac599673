/*
 * Loads the push table and fills two lists with pointers into it, so both are rebuilt after each
 * successful load.
 */
#include "data/tables/PushConfigData.h"

#include "engine/core/Log.h"

int PushConfigData::Load() {
    if (const int code = pushes_.load()) {
        engine::log("Load PushConfigData config failed: %d.", code);
        return -1;
    }
    sendable_.clear();
    messages_.clear();
    for (const auto& push : pushes_.inFileOrder()) {
        if (push.bCanPush) sendable_.push_back(&push);
        if (push.bMsgType == 1) messages_.push_back(&push);
    }
    return 0;
}

// Takes the first match in key order when several rows share a type.
const tagPush_Client* PushConfigData::GetConfigByType(int type) const {
    for (const auto& push : pushes_.byKey()) {
        if (push.wType == type) return &push;
    }
    return nullptr;
}
