/*
 * Registers the Java answers before the platform and NativeEntries are started, and keeps what the
 * host shares: one phone, and a list of requests that takes no more after 1000 until takeRecord
 * empties it.
 */
#include "platform/host/Host.h"

#include <utility>

#include "platform/NativeEntries.h"
#include "platform/OvoPlatform.h"

namespace host {
namespace {

std::vector<std::string>& requests() {
    static auto& list = *new std::vector<std::string>;
    return list;
}

}  // namespace

void start() {
    addJavaMethods();
    OvoPlatform::GetInstance()->init(nullptr);
    NativeEntries::kondelInit();
}

Phone& phone() {
    static Phone phone;
    return phone;
}

void record(std::string_view request) {
    constexpr size_t most = 1000;
    if (requests().size() < most) requests().emplace_back(request);
}

std::vector<std::string> takeRecord() {
    return std::exchange(requests(), {});
}

}  // namespace host
