#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// One HTTP transfer. The server's certificate is always verified.
struct Transfer {
    std::string url;
    std::optional<std::string> post;  // a body to send, binary
    int connectSeconds = 20;
    int mostSeconds = 0;                                   // for all of it; 0 = as long as bytes come
    int leastSpeed = 1;                                    // bytes a second; a minute below it ends the transfer
    std::string trustedCertificate;                        // its text
    std::function<bool(std::string_view bytes)> received;  // false ends the transfer
    std::function<void(int percent)> progress;
};

struct TransferResult {
    bool complete = false;
    int code = 0;  // the status code of the server's answer
    std::string error;
    bool success() const { return complete && code >= 200 && code < 300; }
};

// Returns when the transfer is over. To be called on a worker's thread, because the main thread would draw no
// frames meanwhile.
TransferResult runTransfer(const Transfer& transfer);

}  // namespace engine
