#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace host {

// The folder that keeps the player's town, on a desktop. One game at a time has it.
class DataFolder {
public:
    DataFolder(std::filesystem::path folder, const std::vector<std::string>& gameFolders);
    ~DataFolder();
    DataFolder(const DataFolder&) = delete;
    DataFolder& operator=(const DataFolder&) = delete;

    const std::filesystem::path& path() const { return path_; }
    // Why the game can't use it, and what to do; empty when it can.
    const std::string& problem() const { return problem_; }
    void clear() const;

private:
    bool hasRoom() const;

    std::filesystem::path path_;
    std::string problem_;
    int lock_ = -1;
};

}  // namespace host
