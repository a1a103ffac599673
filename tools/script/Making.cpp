/*
 * Remakes the output files whose descriptions have changed and deletes those that no description
 * yields any more. A description line becomes one task per family member, with a fingerprint over
 * the line, the definitions it leads to and the running program. These are compared with a list
 * from the last run, and worker threads make what differs or is missing. The list is written
 * before the work, with unfinished entries marked, and again after a run without complaints. Add
 * the tasks of all lines first: files that none of them yields count as outdated.
 */
#include "tools/script/Making.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>
#include <thread>
#include <unordered_map>

namespace {

namespace fs = std::filesystem;

// A part of every task's fingerprint, so that everything is made anew when the program itself has changed.
uint64_t fingerprintOfProgram() {
    static const uint64_t fingerprint = [] {
        std::ifstream program("/proc/self/exe", std::ios::binary);
        std::stringstream bytes;
        bytes << program.rdbuf();
        return hashOf(bytes.str());
    }();
    return fingerprint;
}

void inParallel(size_t count, const std::function<void(size_t)>& work) {
    std::atomic<size_t> next = 0;
    std::vector<std::thread> threads;
    // hardware_concurrency may return 0 when it does not know, hence the lower bound: 0 gives 1
    // worker, 6 gives 3, 16 gives 4.
    size_t workers = std::clamp<size_t>(std::thread::hardware_concurrency() / 2, 1, 4);
    for (size_t i = 0; i < workers; ++i) {
        threads.emplace_back([&] {
            // The shared counter hands out an index once, so no two threads get the same task.
            for (size_t task; (task = next++) < count;) work(task);
        });
    }
    for (std::thread& thread : threads) thread.join();
}

struct Made {
    uint64_t fingerprint = 0;
    std::vector<std::string> files;  // whole paths
};
using Record = std::unordered_map<std::string, Made>;  // by the task's path

bool isBelow(const fs::path& folder, const fs::path& file) {
    // For /a/out, /a/out/x/y gives x/y and /a/z gives ../z. No relative way at all, as between a
    // relative and an absolute path, gives an empty one and counts as outside.
    const fs::path way = file.lexically_relative(folder);
    return !way.empty() && *way.begin() != "..";
}

// A line holds fingerprint, path and files, with tabs between them. Lines with files elsewhere are left out: this
// folder is a copy, and they belong to the original.
Record readRecord(const fs::path& folder, const std::string& list) {
    Record record;
    // Without a list the stream yields no lines, and the empty record has everything made.
    std::ifstream stream(folder / list);
    for (std::string line; std::getline(stream, line);) {
        std::istringstream words(line);
        Made made;
        std::string path;
        words >> made.fingerprint >> std::ws;
        std::getline(words, path, '\t');
        for (std::string name; std::getline(words, name, '\t');) made.files.push_back(name);
        const auto isOurs = [&folder](const std::string& file) { return isBelow(folder, file); };
        if (std::ranges::all_of(made.files, isOurs)) record[path] = std::move(made);
    }
    return record;
}

bool writeRecord(const fs::path& file, const Record& record) {
    std::ofstream stream(file);
    for (const auto& [path, made] : record) {
        stream << made.fingerprint << '\t' << path;
        for (const std::string& name : made.files) stream << '\t' << name;
        stream << '\n';
    }
    return stream.flush().good();
}

bool upToDate(const Record& record, const Task& task) {
    const auto known = record.find(task.path);
    return known != record.end() && known->second.fingerprint == task.fingerprint &&
           std::all_of(known->second.files.begin(), known->second.files.end(),
                       [](const std::string& file) { return fs::exists(file); });
}

}  // namespace

void addTasks(std::vector<Task>& tasks, const Book& book, const Line& line, size_t nameAt) {
    if (line.words.size() <= nameAt) return complain(line.place, line.words[0] + " needs a path");
    uint64_t text = book.fingerprint(line) ^ fingerprintOfProgram();
    for (Member& member : familyOf(line.words[nameAt])) {
        auto n = member.values.find("n");
        // The seed carries the line and the program, the name and $n set the members apart. This
        // must come before the push, which moves away the values that `n` points into.
        uint64_t fingerprint = hashOf(member.name + (n == member.values.end() ? "" : " " + n->second), text);
        // The task points to the line, so the book must stay alive and unchanged while tasks are
        // in use.
        tasks.push_back({member.name, &line, std::move(member.values), fingerprint});
    }
}

int makeChanged(const std::vector<Task>& tasks, const std::string& output, const std::string& list,
                const Maker& make) {
    const fs::path folder = output;
    Record before = readRecord(folder, list);
    Record now;
    std::vector<std::pair<const Task*, Made*>> changed;
    for (const Task& task : tasks) {
        const auto [place, isNew] = now.try_emplace(task.path);
        // A second task for the same path is not made, but the check for files written twice
        // reports it below.
        if (!isNew) continue;
        if (upToDate(before, task)) {
            place->second = before.at(task.path);
        } else {
            // Pointers to elements of an unordered_map survive later insertions, so they still
            // hold when the threads fill them in.
            changed.emplace_back(&task, &place->second);
            // The old file names stay in the entry, so that the clean-up can still remove those
            // that are no longer made.
            before[task.path].fingerprint = 0;
        }
    }
    // An interrupted run leaves halves behind. No later one may take them for done, even with the older text.
    if (!changed.empty()) writeRecord(folder / list, before);
    // A worker writes to its own entry and leaves the map itself alone, so no lock is needed.
    inParallel(changed.size(), [&](size_t i) {
        const auto [task, made] = changed[i];
        const fs::path path = folder / task->path;
        std::error_code error;
        fs::create_directories(path.parent_path(), error);
        *made = {task->fingerprint, make(*task, path.string())};
        if (made->files.empty()) complain(task->line->place, "cannot write " + path.string());
    });

    std::set<std::string> files;
    for (const Task& task : tasks) {
        for (const std::string& file : now.at(task.path).files) {
            if (!files.insert(file).second) complain(task.line->place, "another line writes " + file + " too");
        }
    }
    // After a complaint this list stays, so that the next run tries again.
    if (complained()) return 1;
    // Files outside the folder cannot turn up here, because readRecord dropped their lines.
    for (const auto& [path, made] : before) {
        for (const std::string& file : made.files) {
            if (!files.contains(file)) fs::remove(file);
        }
    }
    if (!changed.empty()) std::printf("%zu of %zu made\n", changed.size(), tasks.size());
    return writeRecord(folder / list, now) ? 0 : 1;
}
