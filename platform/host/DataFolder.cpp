#include "platform/host/DataFolder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <fstream>

namespace fs = std::filesystem;

namespace host {

namespace {

constexpr const char *lockFile = "game.lock", *towns = "server/players";

bool holds(const fs::path& folder, const fs::path& other) {
    return std::ranges::mismatch(folder, other).in1 == folder.end();
}

bool meansNoRoom(int problem) {
    return problem == ENOSPC || problem == EDQUOT;
}

// Files of the player's own. The game would write over some by their names, and a journey may delete them all.
bool holdsOtherThings(const fs::path& folder) {
    std::error_code unreadable;
    return !fs::is_empty(folder, unreadable) && !unreadable && !fs::exists(folder / lockFile, unreadable) &&
           !fs::exists(folder / towns, unreadable);
}

// Some network drives know no locks, and say so in many ways. On Windows shares another game's lock means EACCES.
bool meansLocked(int problem) {
    return problem == EWOULDBLOCK || problem == EACCES;
}

// After a start with sudo, the town's file belongs to root. The game would take it for a damaged one, and begin
// another town.
fs::path unreadableTown(const fs::path& folder) {
    std::error_code problem;
    for (const auto& file : fs::directory_iterator(folder / towns, problem)) {
        const bool isTown = file.path().extension() == ".player";  // not a copy, nor one that was set aside
        if (isTown && !std::ifstream(file.path()) && errno == EACCES) return file.path();
    }
    return problem == std::errc::permission_denied ? folder / towns : fs::path();
}

// As one word for a shell.
std::string quoted(std::string text) {
    for (size_t i = 0; (i = text.find('\'', i)) != text.npos; i += 4) text.replace(i, 1, R"('\'')");
    return "'" + text + "'";
}

std::string afterSudo(const fs::path& folder) {
    return " Was the game started with sudo? Then this gives it back to you:\nsudo chown -R $(id -un) " +
           quoted(folder.string());
}

bool belongsTo(uid_t user, const fs::path& path) {
    struct stat info {};
    return stat(path.c_str(), &info) ? user == 0 && errno == EACCES : info.st_uid == user;
}

// What has to be given back when root has made something in a folder of the player's own: this folder, or one
// above it. Empty if root hasn't.
fs::path madeWithSudo(const fs::path& folder) {
    const fs::path lock = folder / lockFile;
    for (fs::path made = lock; belongsTo(0, made) && made.has_relative_path(); made = made.parent_path()) {
        if (belongsTo(getuid(), made.parent_path())) return made == lock ? folder : made;
    }
    return {};
}

std::string noRoomIn(const fs::path& folder) {
    return "There is no room left in " + folder.string() + ". Make some, and start the game again.";
}

}  // namespace

DataFolder::DataFolder(fs::path folder, const std::vector<std::string>& gameFolders) {
    const std::string advice = "\nChoose another place for your town: ./play --data FOLDER";
    std::error_code failure, missing;
    if (!folder.empty()) {
        if (fs::create_directories(folder, failure)) fs::permissions(folder, fs::perms::owner_all, failure);
        path_ = fs::canonical(folder, missing);
    }
    if (path_.empty()) {
        const std::string name = folder.empty() ? "for your town" : folder.string();
        problem_ =
            meansNoRoom(failure.value()) ? noRoomIn(folder) : "The folder " + name + " can't be made." + advice;
        return;
    }
    if (std::ranges::any_of(gameFolders, [this](const fs::path& game) { return holds(path_, game); })) {
        problem_ = "The folder " + path_.string() + " holds the game itself." + advice;
        return;
    }
    if (holdsOtherThings(path_)) {
        problem_ = "The folder " + path_.string() + " holds other things already." + advice;
        return;
    }
    lock_ = open((path_ / lockFile).c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (lock_ < 0 && meansNoRoom(errno)) {
        problem_ = noRoomIn(path_);
    } else if (lock_ < 0) {
        const fs::path made = madeWithSudo(path_);
        problem_ = "Nothing can be written in " + path_.string() + "." + (made.empty() ? advice : afterSudo(made));
    } else if (flock(lock_, LOCK_EX | LOCK_NB) && meansLocked(errno)) {
        problem_ = "The game is already running with the town in " + path_.string() + ".";
    } else if (!hasRoom()) {
        problem_ = noRoomIn(path_);
    } else if (const fs::path file = unreadableTown(path_); !file.empty()) {
        problem_ = file.string() + " can't be read." + afterSudo(path_);
    }
}

DataFolder::~DataFolder() {
    if (lock_ >= 0) close(lock_);
}

// Without room the game would lose settings that it writes anew at each start. A file can be opened all the same,
// so some is taken for a moment.
bool DataFolder::hasRoom() const {
    constexpr off_t enough = 1 << 20;
    const int problem = posix_fallocate(lock_, 0, enough);
    std::error_code failure;
    fs::resize_file(path_ / lockFile, 0, failure);
    return !meansNoRoom(problem);
}

void DataFolder::clear() const {
    for (const auto& entry : fs::directory_iterator(path_)) {
        if (entry.path().filename() != lockFile) fs::remove_all(entry.path());
    }
}

}  // namespace host
