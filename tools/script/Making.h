#pragma once

#include <functional>
#include <string>
#include <vector>

#include "tools/script/Script.h"

// A file to make from a description: a line, or one member of the family that it stands for.
struct Task {
    std::string path;  // below the output folder
    const Line* line;
    Values values;
    uint64_t fingerprint;  // of everything that the file depends on
};

// Adds a task for each member of a line's family. `nameAt` is the word that holds the path.
void addTasks(std::vector<Task>& tasks, const Book& book, const Line& line, size_t nameAt);

// Makes what has changed since the last run, on several threads, and removes files that no description leads to
// any more. `make` gets the whole path and returns all files that it wrote, none when it failed. `list` is the
// file in the output folder that remembers the last run. Returns the program's exit status.
using Maker = std::function<std::vector<std::string>(const Task&, const std::string& path)>;
int makeChanged(const std::vector<Task>& tasks, const std::string& output, const std::string& list,
                const Maker& make);
