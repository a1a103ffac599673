#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

// One csv file. Its first line names the columns; a cell may be quoted; a line that begins with "#" is comment.
struct Sheet {
    struct Line {
        int number;
        std::vector<std::string> cells;  // as many as there are names
    };
    std::string path;
    std::vector<std::string> names;
    std::vector<Line> lines;

    // The position of a column, or nothing.
    std::optional<size_t> find(const std::string& name) const;
};

// Nothing when there is no such file. A broken one ends the program with its place.
std::optional<Sheet> readSheet(const std::filesystem::path& path);
