#include "engine/device/Files.h"

#include <sys/stat.h>

#include <cstdio>
#include <unordered_map>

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

void endWithSlash(std::string& path) {
    if (!path.empty() && path.back() != '/') path += '/';
}

bool writeTo(const std::string& path, std::string_view bytes, const char* mode) {
    std::FILE* file = std::fopen(path.c_str(), mode);
    if (!file) return false;
    const bool whole = std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
    return std::fclose(file) == 0 && whole;
}

}  // namespace

struct Files::State {
    std::vector<std::string> searchPaths, subDirectories;
    std::string writablePath = "./";
    std::map<std::string, std::string, std::less<>> known;  // where names led; nowhere for a file that is missing
    std::unordered_map<std::string, bool> folders;          // whether they are there: most combinations are not

    void forget() {
        known.clear();
        folders.clear();
    }
    // A file is about to be there. What has one already leads where it did.
    void comes(const std::string& path) {
        if (!isFile(path)) forget();
    }
    bool has(const std::string& path) {
        const auto [folder, isNew] = folders.try_emplace(path.substr(0, path.rfind('/') + 1));
        if (isNew) folder->second = folder->first.empty() || isFolder(folder->first);
        return folder->second && isFile(path);
    }
    std::string search(const std::string& name);
};

std::string Files::State::search(const std::string& name) {
    for (auto& searchPath : searchPaths) {
        for (auto& sub : subDirectories) {
            if (std::string path = searchPath + sub + name; has(path)) return path;
        }
        if (std::string path = searchPath + name; has(path)) return path;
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
    state_.forget();
}

std::string Files::fullPath(std::string_view name) const {
    if (name.empty()) return {};
    if (name.front() == '/') return isFile(std::string(name)) ? std::string(name) : std::string();
    const auto known = state_.known.find(name);
    if (known != state_.known.end() && (known->second.empty() || isFile(known->second))) return known->second;
    std::string path = state_.search(std::string(name));
    state_.known.insert_or_assign(std::string(name), path);
    return path;
}

std::optional<std::string> Files::read(std::string_view name) const {
    const std::string path = fullPath(name);
    std::FILE* file = path.empty() ? nullptr : std::fopen(path.c_str(), "rb");
    if (!file) return {};
    std::string bytes;
    char block[1 << 16];
    while (size_t got = std::fread(block, 1, sizeof block, file)) bytes.append(block, got);
    const bool whole = !std::ferror(file);
    std::fclose(file);
    if (!whole) return {};
    return bytes;
}

long long Files::size(std::string_view name) const {
    struct stat status;
    const std::string path = fullPath(name);
    return !path.empty() && stat(path.c_str(), &status) == 0 ? status.st_size : -1;
}

bool Files::write(const std::string& path, std::string_view bytes) {
    state_.comes(path);
    const std::string unfinished = path + ".part";
    if (writeTo(unfinished, bytes, "wb") && std::rename(unfinished.c_str(), path.c_str()) == 0) return true;
    std::remove(unfinished.c_str());
    return false;
}

bool Files::append(const std::string& path, std::string_view bytes) {
    state_.comes(path);
    return writeTo(path, bytes, "ab");
}

bool Files::copy(const std::string& from, const std::string& to) {
    const auto bytes = read(from);
    return bytes && write(to, *bytes);
}

bool Files::remove(const std::string& path) {
    forgetPaths();
    return std::remove(path.c_str()) == 0;
}

bool Files::makeFolder(const std::string& path) {
    return mkdir(path.c_str(), 0777) == 0 || isFolder(path);
}

}  // namespace engine
