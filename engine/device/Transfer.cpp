#include "engine/device/Transfer.h"

#include <curl/curl.h>

#include <cstdlib>
#include <memory>

#include "engine/device/Workers.h"

namespace engine {
namespace {

size_t onReceived(char* bytes, size_t size, size_t count, void* user) {
    const auto& transfer = *static_cast<const Transfer*>(user);
    return transfer.received({bytes, size * count}) ? size * count : 0;
}

int onProgress(void* user, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
    const auto& transfer = *static_cast<const Transfer*>(user);
    if (transfer.progress && total > 0) transfer.progress(static_cast<int>(now * 100 / total));
    return leaving();  // ends the transfer with the program
}

// The hosts that are reached without a proxy: this machine, and those that the environment names.
std::string withoutProxy() {
    std::string hosts = "localhost,127.0.0.1,::1";
    for (const char* name : {"no_proxy", "NO_PROXY"}) {
        const std::string_view others = std::getenv(name) ? std::getenv(name) : "";
        if (others == "*") return "*";  // no proxy for any host: curl understands this only when it stands alone
        if (!others.empty()) return hosts.append(",").append(others);
    }
    return hosts;
}

}  // namespace

TransferResult runTransfer(const Transfer& transfer) {
    const std::unique_ptr<CURL, void (*)(CURL*)> handle(curl_easy_init(), curl_easy_cleanup);
    CURL* curl = handle.get();
    if (!curl) return {.error = "no transfer could be made"};

    char error[CURL_ERROR_SIZE] = "";
    curl_easy_setopt(curl, CURLOPT_URL, transfer.url.c_str());
    curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, error);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_NOPROXY, withoutProxy().c_str());
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, static_cast<long>(transfer.connectSeconds));
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, static_cast<long>(transfer.mostSeconds));
    // A transfer ends when it has been slower than this for a minute. Otherwise a silent server would keep the
    // thread for ever.
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, static_cast<long>(transfer.leastSpeed));
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, 60L);
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 10L);
    // Addresses come from servers. Only web addresses are allowed, so that no server can make the game read a
    // local file.
#if LIBCURL_VERSION_NUM >= 0x075500
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
#else
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS, CURLPROTO_HTTP | CURLPROTO_HTTPS);
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS, CURLPROTO_HTTP | CURLPROTO_HTTPS);
#endif
    // This certificate replaces the system's file of certificates, but not its folder of them. So the system's
    // certificates stay trusted.
    if (!transfer.trustedCertificate.empty()) {
        curl_blob certificate{const_cast<char*>(transfer.trustedCertificate.data()),
                              transfer.trustedCertificate.size(), CURL_BLOB_COPY};
        curl_easy_setopt(curl, CURLOPT_CAINFO_BLOB, &certificate);
    }
    if (transfer.post) {
        // Without this content type the body would count as a web form, whose size servers limit. The empty
        // "Expect:" keeps curl from asking first whether the server takes a large body.
        static curl_slist* const headers =
            curl_slist_append(curl_slist_append(nullptr, "Content-Type: application/octet-stream"), "Expect:");
        curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(transfer.post->size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, transfer.post->data());
    }
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, onReceived);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &transfer);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, onProgress);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &transfer);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);

    const CURLcode outcome = curl_easy_perform(curl);
    long code = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &code);
    TransferResult result{.complete = outcome == CURLE_OK, .code = static_cast<int>(code)};
    if (outcome != CURLE_OK) result.error = *error ? error : curl_easy_strerror(outcome);
    return result;
}

}  // namespace engine
