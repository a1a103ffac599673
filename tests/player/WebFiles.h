/*
 * Two helpers for tests that load files: one puts a folder at the head of the search paths while
 * it lives, the other serves bytes from memory over HTTP. Requests are answered on the server's
 * threads while the test calls the public methods, so one mutex guards the files, the record of
 * requests and the hold flag. A request is recorded before it waits, so a test can see that it has
 * arrived while the server is held.
 */
#pragma once

#include <httplib.h>

#include <algorithm>
#include <condition_variable>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/device/Files.h"

// As in the running game: what it has written is found first.
class WritableFirst {
public:
    explicit WritableFirst(const std::string& folder) {
        std::vector<std::string> paths = usual_;
        paths.insert(paths.begin(), folder);
        engine::Files::get().setSearchPaths(paths);
    }
    ~WritableFirst() { engine::Files::get().setSearchPaths(usual_); }

private:
    // Filled before the constructor's body runs, so it has the paths from before the folder was
    // added.
    const std::vector<std::string> usual_ = engine::Files::get().searchPaths();
};

// A web server on loopback. Any address answers with the file of that name, or 404; while it is held, requests
// wait.
class WebFiles {
public:
    WebFiles() {
        const auto handler = [this](const httplib::Request& request, httplib::Response& response) {
            answer(request, response);
        };
        server_.Get(".*", handler).Post(".*", handler);
        port_ = server_.bind_to_any_port("127.0.0.1");
        thread_ = std::thread([this] { server_.listen_after_bind(); });
        while (!server_.is_running()) std::this_thread::yield();
    }
    ~WebFiles() {
        // Let waiting requests go first: a handler that still waits would keep the listening
        // thread from ending, and join() would hang.
        hold(false);
        server_.stop();
        thread_.join();
    }

    std::string address(const std::string& name) const {
        return "http://127.0.0.1:" + std::to_string(port_) + "/" + name;
    }
    void serve(const std::string& name, const std::string& bytes) {
        const std::lock_guard guard(lock_);
        files_["/" + name] = bytes;
    }
    void hold(bool held) {
        const std::lock_guard guard(lock_);
        held_ = held;
        changed_.notify_all();
    }
    // Names in the order of their requests.
    std::vector<std::string> asked() {
        const std::lock_guard guard(lock_);
        return asked_;
    }
    int timesAsked(const std::string& name) {
        const std::lock_guard guard(lock_);
        return static_cast<int>(std::ranges::count(asked_, name));
    }
    std::string lastBody() {
        const std::lock_guard guard(lock_);
        return body_;
    }

private:
    void answer(const httplib::Request& request, httplib::Response& response) {
        std::unique_lock guard(lock_);
        // The path "/a.png" is recorded as "a.png", the form that timesAsked() takes, while files_
        // keeps the slash in its keys.
        asked_.push_back(request.path.substr(1));
        body_ = request.body;
        // Waiting gives up the lock, so serve() and hold() can still be called. The file is looked
        // up afterwards, so one that is served during the hold is found.
        changed_.wait(guard, [this] { return !held_; });
        const auto file = files_.find(request.path);
        response.status = file == files_.end() ? 404 : 200;
        response.set_content(file == files_.end() ? "<html>no</html>" : file->second, "application/octet-stream");
    }

    httplib::Server server_;
    std::mutex lock_;
    std::condition_variable changed_;
    std::map<std::string, std::string> files_;
    std::vector<std::string> asked_;
    std::string body_;
    bool held_ = false;
    int port_ = 0;
    std::thread thread_;
};
