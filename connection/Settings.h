#pragma once

#include <array>
#include <cstdint>
#include <string>

// What each deployment chooses for itself. The town server reads the same values, so that both sides agree.
// An environment variable PELKO_<NAME> replaces the value that is built in.
struct ConnectionSettings {
    std::array<uint8_t, 16> initialVector;  // PELKO_INITIAL_VECTOR, as 32 hexadecimal digits
    std::array<uint8_t, 5> paddingTag;      // PELKO_PADDING_TAG, as 10 hexadecimal digits

    std::string sorelAppId;  // PELKO_SOREL_APP_ID
    std::string lumoAppId;   // PELKO_LUMO_APP_ID

    // Where the servers are when Table/serverConfig.xml names none.
    std::string sorelHost;   // PELKO_SOREL_HOST
    std::string lumoHost;    // PELKO_LUMO_HOST
    std::string guestHost;   // PELKO_GUEST_HOST
    std::string noticeHost;  // PELKO_NOTICE_HOST
    static constexpr int gamePort = 8091;
    static constexpr int noticePort = 8098;

    std::string resourceAddress;  // PELKO_RESOURCE_ADDRESS, as in "https://HOST:PORT"
};

const ConnectionSettings& connectionSettings();
