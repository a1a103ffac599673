/*
 * Serves a folder, text pages and a store of numbered files from two web servers on loopback, one
 * over HTTPS and one over plain HTTP, with the same routes on both. State sets up each server,
 * binds it to a free port and waits until its thread is listening, so the addresses hold as soon
 * as the constructor returns. Both servers share one FileStore, which therefore locks while it
 * stores.
 */
#include "server/WebServer.h"

#include <httplib.h>

#include <fstream>
#include <sstream>
#include <thread>

#include "server/Certificate.h"
#include "server/KeyValueBody.h"
#include "server/Pages.h"

namespace server {

namespace {

constexpr const char* loopback = "127.0.0.1";
constexpr const char* binary = "application/octet-stream";
constexpr size_t largestBody = 1 << 24;

// A file that can't be opened gives an empty string, the same as an empty file.
std::string readFile(const std::filesystem::path& path) {
    std::stringstream bytes;
    bytes << std::ifstream(path, std::ios::binary).rdbuf();
    return bytes.str();
}

// What players have stored, by number.
class FileStore {
public:
    explicit FileStore(std::filesystem::path folder) : folder_(std::move(folder)) {
        std::filesystem::create_directories(folder_);
    }

    // One address for both: a request with a file's bytes stores it, one without asks for it.
    std::string answer(const std::string& body) {
        // A request with neither key asks for an empty id, which fetch() answers with size 0.
        KeyValues request = decode(body);
        return encode(request.contains("filedata") ? store(request["filedata"]) : fetch(request["fileid"]));
    }

private:
    KeyValues store(const std::string& bytes) {
        // Requests come on several threads. Looking for a free number and creating the file have
        // to be one step, or two requests could take the same number.
        const std::lock_guard guard(lock_);
        // Takes the lowest free number: with files 1 and 3 there, the next is 2.
        int id = 1;
        while (std::filesystem::exists(folder_ / std::to_string(id))) ++id;
        const auto file = folder_ / std::to_string(id);
        std::ofstream out(file, std::ios::binary);
        out << bytes;
        // Closed before the check, because bytes still in the buffer may fail only when they are
        // flushed. Half a file is removed, so that its number is free again, and the answer then
        // has no "fileid".
        out.close();
        if (!out) {
            std::error_code problem;
            std::filesystem::remove(file, problem);
            return {};
        }
        return {{"fileid", std::to_string(id)}};
    }

    KeyValues fetch(const std::string& id) {
        // Only digits pass, so an id such as "../a" never becomes part of a path. It is answered
        // like a number that doesn't exist: size 0 and no bytes.
        const bool isNumber = !id.empty() && id.find_first_not_of("0123456789") == std::string::npos;
        const std::string bytes = isNumber ? readFile(folder_ / id) : "";
        return {{"totalsize", std::to_string(bytes.size())}, {"filedata", bytes}};
    }

    std::filesystem::path folder_;
    std::mutex lock_;
};

// Newer versions of cpp-httplib leave the certificate to a function, older ones take it themselves.
template <class Server>
Server withCertificate(const Certificate& certificate) {
    const auto show = [&certificate](void* context) {
        auto* const ssl = static_cast<SSL_CTX*>(context);
        return SSL_CTX_use_certificate(ssl, certificate.get()) && SSL_CTX_use_PrivateKey(ssl, certificate.key());
    };
    // Only the branch that fits the installed library is compiled, which works because Server is a
    // template parameter.
    if constexpr (std::is_constructible_v<Server, decltype(show)>) {
        return Server(show);
    } else {
        return Server(certificate.get(), certificate.key());
    }
}

}  // namespace

struct WebServer::State {
    State(const std::filesystem::path& folder, const std::string& secret)
        : way(secret.empty() ? "" : "/" + secret),
          files(folder / "files"),
          resources(withCertificate<httplib::SSLServer>(certificate)) {
        serve(resources, folder, resourcePort, resourceThread);
        serve(store, folder, storePort, storeThread);
    }

    ~State() {
        // Both servers have to stop before the joins, since a thread ends only when its server
        // does. The threads use the servers by reference and so must be gone before these are
        // destroyed.
        resources.stop();
        store.stop();
        resourceThread.join();
        storeThread.join();
    }

    void serve(httplib::Server& web, const std::filesystem::path& folder, int& port, std::thread& thread) {
        web.set_mount_point(way + "/", folder.string());
        web.set_payload_max_length(largestBody);
        // Reached only when the folder has no such file. Then no version of the app may download anything.
        web.Get(way + "/httpRes/versionControl.txt", [](const httplib::Request&, httplib::Response& response) {
            response.set_content("none\n", "text/plain");
        });
        web.Get(way + "/pages/(\\w+)", [](const httplib::Request& request, httplib::Response& response) {
            const std::string_view text = pageText(request.matches[1].str());
            response.status = text.empty() ? 404 : 200;
            response.set_content(std::string(text), "text/plain");
        });
        // The three names lead to the same handler. Whether a file is stored or fetched depends on
        // the keys in the body.
        web.Post(way + "/(files|upload_common_file|download_common_file)",
                 [this](const httplib::Request& request, httplib::Response& response) {
                     response.set_content(files.answer(request.body), binary);
                 });
        // Bound before the thread starts, so that the port is known at once. The wait below lets a
        // stop() that follows soon find a running server.
        port = web.bind_to_any_port(loopback);
        thread = std::thread([&web] { web.listen_after_bind(); });
        while (!web.is_running()) std::this_thread::yield();
    }

    const std::string way;  // to everything
    // Has to stay above `resources`, which is built from it: members are initialised in the order
    // of their declaration.
    Certificate certificate;
    FileStore files;
    httplib::SSLServer resources;
    httplib::Server store;
    int resourcePort = 0, storePort = 0;
    std::thread resourceThread, storeThread;
};

WebServer::WebServer(const std::filesystem::path& folder, const std::string& secret)
    : state_(std::make_unique<State>(folder, secret)) {}

WebServer::~WebServer() = default;

std::string WebServer::resourceAddress() const {
    return "https://127.0.0.1:" + std::to_string(state_->resourcePort) + state_->way;
}

std::string WebServer::fileAddress() const {
    return "http://127.0.0.1:" + std::to_string(state_->storePort) + state_->way;
}

std::string WebServer::certificate() const {
    return state_->certificate.text();
}

}  // namespace server
