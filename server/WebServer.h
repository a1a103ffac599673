#pragma once

#include <filesystem>
#include <memory>
#include <string>

namespace server {

// What the game loads besides messages: the resource check over HTTPS, with a certificate that only this game
// trusts, and the file store over HTTP. On threads of its own, on loopback only, until it ends.
class WebServer {
public:
    // "httpRes" in the folder holds version files and packages, "files" what players have stored; other files are
    // served as they lie there. "pages/help" is the text of a page. Without version files no client downloads
    // anything. Each address begins with `secret`, so that no other user of this computer, nor a web page, gets
    // any.
    explicit WebServer(const std::filesystem::path& folder, const std::string& secret = "");
    ~WebServer();

    std::string resourceAddress() const;  // "https://127.0.0.1:PORT/SECRET"
    std::string fileAddress() const;      // "http://127.0.0.1:PORT/SECRET"
    std::string certificate() const;      // its text, for a client that has to trust it

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace server
