/*
 * Turns a name into a path by trying it in a list of folders, and reads and writes whole files.
 * `fullPath` asks the table `known` first and calls `search` when that doesn't settle it. `search`
 * builds the list `starts` when it is empty, so what changes the folders has to empty it. Even the
 * const `fullPath` fills these tables, and they have no lock, so calls from several threads must
 * not overlap.
 */
#include "engine/device/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>

namespace engine {
namespace {

bool isFile(const std::string& path) {
    struct stat status;
    return stat(path.c_str(), &status) == 0 && S_ISREG(status.st_mode);
}

bool isFolder(const std::string& path) {
    struct stat status;
    return stat(path.c_str(), &status) == 0 && S_ISDIR(status.st_mode);
}

// An empty path stays empty, as a slash would make it the root folder.
void endWithSlash(std::string& path) {
    if (!path.empty() && path.back() != '/') path += '/';
}

bool writeTo(const std::string& path, std::string_view bytes, const char* mode) {
    std::FILE* file = std::fopen(path.c_str(), mode);
    if (!file) return false;
    const bool whole = std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
    // The close counts, too: buffered bytes may fail to reach the disk only then.
    return std::fclose(file) == 0 && whole;
}

}  // namespace

struct Files::State {
    std::vector<std::string> searchPaths, subDirectories;
    std::string writablePath = "./";
    std::map<std::string, std::string, std::less<>> known;  // the path for each name; empty for a missing file
    // The folders in which names are looked for, in this order. Sub-directories that don't exist are left out, and
    // a name with a "/" is only looked for in those that have folders inside. Both spare most of the searching.
    struct Start {
        std::string path;
        // False only for a link count of exactly 2. Where a file system gives each folder the
        // count 1, names with a "/" are looked for in all of them.
        bool hasFolders;
    };
    std::vector<Start> starts;

    // A file was written or removed: names that may lead to it are looked for anew.
    void changes(const std::string& path) {
        // For "/a/b/c.png" this forgets "a/b/c.png", "b/c.png" and "c.png", whether they were
        // found or missing.
        for (size_t slash = path.find('/'); slash != path.npos; slash = path.find('/', slash + 1)) {
            const auto name = known.find(std::string_view(path).substr(slash + 1));
            if (name != known.end()) known.erase(name);
        }
    }
    void findStarts();
    std::string search(const std::string& name);
};

void Files::State::findStarts() {
    for (auto& searchPath : searchPaths) {
        for (auto& sub : subDirectories) {
            const std::string path = searchPath + sub;
            struct stat status;
            if (stat(path.c_str(), &status) || !S_ISDIR(status.st_mode)) continue;
            // On many file systems, a folder without sub-folders has exactly two links.
            starts.push_back({path, status.st_nlink != 2});
        }
        // Added even if it doesn't exist: `isFile` then fails for the names in it.
        starts.push_back({searchPath, true});
    }
}

std::string Files::State::search(const std::string& name) {
    if (starts.empty()) findStarts();
    const bool isInFolder = name.find('/') != name.npos;
    for (auto& start : starts) {
        if (isInFolder && !start.hasFolders) continue;
        if (std::string path = start.path + name; isFile(path)) return path;
    }
    return {};
}

Files::Files() : state_(*new State) {}

Files& Files::get() {
    static auto& files = *new Files;
    return files;
}

const std::vector<std::string>& Files::searchPaths() const {
    return state_.searchPaths;
}
void Files::setSearchPaths(std::vector<std::string> paths) {
    for (auto& path : paths) endWithSlash(path);
    state_.searchPaths = std::move(paths);
    forgetPaths();
}

const std::vector<std::string>& Files::subDirectories() const {
    return state_.subDirectories;
}
void Files::setSubDirectories(std::vector<std::string> names) {
    for (auto& name : names) endWithSlash(name);
    state_.subDirectories = std::move(names);
    forgetPaths();
}

const std::string& Files::writablePath() const {
    return state_.writablePath;
}
void Files::setWritablePath(std::string path) {
    endWithSlash(path);
    state_.writablePath = std::move(path);
}

void Files::forgetPaths() {
    state_.known.clear();
    state_.starts.clear();
}

std::string Files::fullPath(std::string_view name) const {
    if (name.empty()) return {};
    if (name.front() == '/') return isFile(std::string(name)) ? std::string(name) : std::string();
    const auto known = state_.known.find(name);
    // A remembered miss is believed until something drops it. A remembered path is checked again,
    // and if its file is gone, the search may find the name in a later folder.
    if (known != state_.known.end() && (known->second.empty() || isFile(known->second))) return known->second;
    std::string path = state_.search(std::string(name));
    state_.known.insert_or_assign(std::string(name), path);
    return path;
}

std::optional<std::string> Files::read(std::string_view name) const {
    const std::string path = name.starts_with('/') ? std::string(name) : fullPath(name);
    const int file = path.empty() ? -1 : open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return {};
    struct stat status;
    std::string bytes(fstat(file, &status) == 0 ? static_cast<size_t>(status.st_size) : 0, '\0');
    // One call may give fewer bytes than asked for, so the loop goes on behind those it has. It
    // ends at the size that `fstat` gave; what is added to the file meanwhile stays out.
    ssize_t got = 0;
    size_t all = 0;
    while ((got = ::read(file, &bytes[all], bytes.size() - all)) > 0) all += static_cast<size_t>(got);
    close(file);
    // If the file has shrunk since `fstat`, this cuts off the zeros behind its end.
    bytes.resize(all);
    if (got < 0) return {};
    return bytes;
}

long long Files::size(std::string_view name) const {
    struct stat status;
    const std::string path = fullPath(name);
    return !path.empty() && stat(path.c_str(), &status) == 0 ? status.st_size : -1;
}

bool Files::write(const std::string& path, std::string_view bytes) {
    state_.changes(path);
    // Renaming replaces the target in one step, so a reader finds the old file or the whole new
    // one. Both names are in one folder because `rename` can't cross file systems.
    const std::string unfinished = path + ".part";
    if (writeTo(unfinished, bytes, "wb") && std::rename(unfinished.c_str(), path.c_str()) == 0) return true;
    std::remove(unfinished.c_str());
    return false;
}

bool Files::append(const std::string& path, std::string_view bytes) {
    state_.changes(path);
    return writeTo(path, bytes, "ab");
}

bool Files::copy(const std::string& from, const std::string& to) {
    const auto bytes = read(from);
    return bytes && write(to, *bytes);
}

bool Files::remove(const std::string& path) {
    state_.changes(path);
    return std::remove(path.c_str()) == 0;
}

bool Files::makeFolder(const std::string& path) {
    // The new folder may be a sub-directory that `findStarts` left out, or the first folder inside
    // one that had none.
    state_.starts.clear();
    return mkdir(path.c_str(), 0777) == 0 || isFolder(path);
}

}  // namespace engine
