#pragma once

#include <optional>
#include <string>

#include "engine/core/Object.h"

namespace engine {

class HttpRequest;

struct HttpResponse {
    Ref<HttpRequest> request;
    bool success = false;  // transfer complete, and a code of 2xx
    int code = 0;
    std::string error;
    std::string body;
};

// A request to a web server. It may be sent again, to another address, too. While it runs, `Http` keeps it and the
// target of its callback alive.
class HttpRequest : public Object {
public:
    enum class Method { get, post };
    static HttpRequest* create() { return make<HttpRequest>(); }
    bool init() { return true; }

    Method method = Method::get;
    std::string url;
    std::string body;  // binary
    std::string tag;
    int mostSeconds = 0;          // for the whole transfer; 0 = as long as bytes come
    size_t mostBytes = 32 << 20;  // of the answer; more ends the transfer
    Ref<Object> userData;
    Callback<const HttpResponse&> completed;  // on the main thread
};

// Sends requests. The transfers run on the threads of `work`.
class Http {
public:
    static Http& get();
    void send(HttpRequest* request);
    int running() const;
    // A certificate that this installation trusts beside the system's.
    void trust(std::string certificate);  // its text
    const std::string& trustedCertificate() const;

private:
    struct State;
    Http();
    State& state_;
};

// Hears on the main thread how an update by the PackageDownloader goes.
class PackageDownloaderDelegate {
public:
    virtual ~PackageDownloaderDelegate() = default;
    enum class Error { createFile = 0, network = 1, noNewVersion = 2, uncompress = 3 };
    virtual void onProgress(int /*percent*/) {}
    virtual void onSuccess() {}  // may start the next update
    virtual void onError(Error) {}
};
// Loads a zip package when the text in the version file has changed, and unpacks it.
class PackageDownloader : public Object {
public:
    // An update beyond these limits fails. Nobody can play before it has ended, so a server that sends too much,
    // or too slowly, must not hold it up.
    struct Limits {
        size_t bytes = 512 << 20, unpackedBytes = size_t{2} << 30;
        int seconds = 20 * 60, leastSpeed = 4096;  // bytes a second
    };
    static PackageDownloader* create(std::string storageFolder, PackageDownloaderDelegate* delegate,
                                     int connectSeconds = 20);
    bool init() { return true; }
    void setPackageUrl(std::string url) { packageUrl_ = std::move(url); }
    void setVersionFileUrl(std::string url) { versionUrl_ = std::move(url); }
    void setDelegate(PackageDownloaderDelegate* delegate) { delegate_ = delegate; }
    void setLimits(const Limits& limits) { limits_ = limits; }
    // Works on another thread; the delegate hears of it on the main thread. The files only come into the storage
    // folder when the whole package has been unpacked.
    void update();

private:
    void finish(std::optional<PackageDownloaderDelegate::Error> error, const std::string& version);

    std::string folder_, packageUrl_, versionUrl_;
    PackageDownloaderDelegate* delegate_ = nullptr;
    int connectSeconds_ = 20;
    Limits limits_;
    bool running_ = false;
};

}  // namespace engine
