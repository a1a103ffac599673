#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// One HTTP transfer, which blocks its thread. No headers of our own; certificates are verified.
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
    int code = 0;  // the answer's
    std::string error;
    bool success() const { return complete && code >= 200 && code < 300; }
};

// For the network's threads; on the main thread it stops the frames until it is over.
TransferResult runTransfer(const Transfer& transfer);

}  // namespace engine
