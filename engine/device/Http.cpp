/*
 * Runs each transfer on a worker and brings its answer back to the main thread. `send` files the
 * request under a new number and hands the transfer to `work`; the code given to `report` takes
 * the entry out by that number and calls `completed`.
 */
#include "engine/device/Http.h"

#include <map>

#include "engine/device/Transfer.h"
#include "engine/device/Workers.h"

namespace engine {
namespace {

// Keeps the request and the target of its callback alive while the transfer runs. Only the main thread may hold or
// free such objects, so the worker gets the request's number instead.
struct Running {
    Ref<HttpRequest> request;
    Ref<Object> target;
};

}  // namespace

struct Http::State {
    std::map<int, Running> running;
    int sent = 0;
    std::string certificate;
};

Http::Http() : state_(*new State) {}

Http& Http::get() {
    static auto& http = *new Http;
    return http;
}

void Http::send(HttpRequest* request) {
    const int number = ++state_.sent;
    // A request that is sent again while it runs gets a second entry.
    state_.running[number] = {request, request->completed.target()};
    Transfer transfer{
        .url = request->url, .mostSeconds = request->mostSeconds, .trustedCertificate = state_.certificate};
    if (request->method == HttpRequest::Method::post) transfer.post = request->body;

    work([this, number, mostBytes = request->mostBytes, transfer = std::move(transfer)]() mutable {
        std::string body;
        transfer.received = [&body, mostBytes](std::string_view bytes) {
            body += bytes;
            // An answer of exactly `mostBytes` still passes.
            return body.size() <= mostBytes;
        };
        const TransferResult result = runTransfer(transfer);
        report([this, number, result, body = std::move(body)]() mutable {
            // The entry is taken out before the callback, so `running` no longer counts it there.
            // `over` keeps the request and the target alive until the callback returns.
            const Running over = state_.running.extract(number).mapped();
            over.request->completed({.request = over.request,
                                     .success = result.success(),
                                     .code = result.code,
                                     .error = result.error,
                                     .body = std::move(body)});
        });
    });
}

int Http::running() const {
    return static_cast<int>(state_.running.size());
}

void Http::trust(std::string certificate) {
    state_.certificate = std::move(certificate);
}

const std::string& Http::trustedCertificate() const {
    return state_.certificate;
}

}  // namespace engine
