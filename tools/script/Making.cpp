#include "tools/script/Making.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <thread>
#include <unordered_map>

namespace {

namespace fs = std::filesystem;

// So that everything is made anew when the program itself has changed.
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
    size_t workers = std::clamp<size_t>(std::thread::hardware_concurrency() / 2, 1, 4);
    for (size_t i = 0; i < workers; ++i) {
        threads.emplace_back([&] {
            for (size_t task; (task = next++) < count;) work(task);
        });
    }
    for (std::thread& thread : threads) thread.join();
}

// Fingerprints by path.
using Record = std::unordered_map<std::string, uint64_t>;

Record readRecord(const fs::path& file) {
    Record record;
    std::ifstream stream(file);
    uint64_t fingerprint;
    std::string path;
    while (stream >> fingerprint && std::getline(stream >> std::ws, path)) record[path] = fingerprint;
    return record;
}

}  // namespace

void addTasks(std::vector<Task>& tasks, const Book& book, const Line& line, size_t nameAt) {
    if (line.words.size() <= nameAt) return complain(line.place, line.words[0] + " needs a path");
    uint64_t text = book.fingerprint(line) ^ fingerprintOfProgram();
    for (Member& member : familyOf(line.words[nameAt])) {
        auto n = member.values.find("n");
        uint64_t fingerprint = hashOf(member.name + (n == member.values.end() ? "" : " " + n->second), text);
        tasks.push_back({member.name, &line, std::move(member.values), fingerprint});
    }
}

int makeChanged(const std::vector<Task>& tasks, const std::string& output, const std::string& list,
                const std::function<bool(const Task&, const std::string& path)>& make) {
    const fs::path folder = output;
    const Record record = readRecord(folder / list);
    Record made;
    std::vector<const Task*> changed;
    for (const Task& task : tasks) {
        if (!made.emplace(task.path, task.fingerprint).second)
            complain(task.line->place, task.path + " comes twice");
        auto known = record.find(task.path);
        bool same = known != record.end() && known->second == task.fingerprint && fs::exists(folder / task.path);
        if (!same) changed.push_back(&task);
    }
    inParallel(changed.size(), [&](size_t i) {
        const fs::path path = folder / changed[i]->path;
        std::error_code error;
        fs::create_directories(path.parent_path(), error);
        if (!make(*changed[i], path.string())) complain(changed[i]->line->place, "cannot write " + path.string());
    });
    // After a complaint the old list stays, so that the next run tries again.
    if (complained()) return 1;

    for (const auto& [path, fingerprint] : record) {
        if (!made.contains(path)) fs::remove(folder / path);
    }
    std::ofstream stream(folder / list);
    for (const auto& [path, fingerprint] : made) stream << fingerprint << ' ' << path << '\n';
    if (!changed.empty()) std::printf("%zu of %zu made\n", changed.size(), tasks.size());
    return stream.good() ? 0 : 1;
}
