#include "platform/host/DataFolder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>

namespace fs = std::filesystem;

namespace host {

namespace {

constexpr const char* lockFile = "game.lock";

bool holds(const fs::path& folder, const fs::path& other) {
    return std::ranges::mismatch(folder, other).in1 == folder.end();
}

}  // namespace

DataFolder::DataFolder(fs::path folder, const std::vector<std::string>& gameFolders) {
    const std::string advice = "\nChoose another place for your town: ./play --data FOLDER";
    std::error_code failure;
    if (!folder.empty()) {
        if (fs::create_directories(folder, failure)) fs::permissions(folder, fs::perms::owner_all, failure);
        path_ = fs::canonical(folder, failure);
    }
    if (path_.empty()) {
        problem_ = "The folder " + folder.string() + " can't be made." + advice;
        return;
    }
    if (std::ranges::any_of(gameFolders, [this](const fs::path& game) { return holds(path_, game); })) {
        problem_ = "The folder " + path_.string() + " holds the game itself." + advice;
        return;
    }
    lock_ = open((path_ / lockFile).c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (lock_ < 0) {
        problem_ = "Nothing can be written in " + path_.string() + "." + advice;
    } else if (flock(lock_, LOCK_EX | LOCK_NB)) {
        problem_ = "The game is already running with the town in " + path_.string() + ".";
    }
}

DataFolder::~DataFolder() {
    if (lock_ >= 0) close(lock_);
}

void DataFolder::clear() const {
    for (const auto& entry : fs::directory_iterator(path_)) {
        if (entry.path().filename() != lockFile) fs::remove_all(entry.path());
    }
}

}  // namespace host
