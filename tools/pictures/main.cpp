// Draws the game's pictures, sheets and animation files from the .pic files of a folder.
//     pictures DESCRIPTIONS OUTPUT            draws what has changed since the last run
//     pictures DESCRIPTIONS --show WORD FILE [ZOOM]  one picture of all whose path holds WORD, to look at
#include <algorithm>
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <functional>
#include <sstream>
#include <thread>
#include <unordered_map>

#include "tools/pictures/Drawing.h"
#include "tools/pictures/Font.h"
#include "tools/pictures/Sheet.h"

namespace {

namespace fs = std::filesystem;

// One description, or one member of a family: a picture, a sheet of frames, an animation file with its sheet, or a font.
struct Task {
    enum Kind { picture, sheet, animation, font } kind;
    std::string path;
    const Line* line;
    Values values;
    uint64_t fingerprint;
};

std::vector<Task> tasksOf(const Book& book, uint64_t program) {
    std::vector<Task> tasks;
    for (const Line& line : book.pictures()) {
        Task::Kind kind = line.words[0] == "sheet"       ? Task::sheet
                          : line.words[0] == "animation" ? Task::animation
                          : line.words[0] == "font"      ? Task::font
                                                         : Task::picture;
        size_t nameAt = kind == Task::picture ? 0 : 1;
        if (line.words.size() <= nameAt) {
            complain(line.place, line.words[0] + " needs a path");
            continue;
        }
        uint64_t text = book.fingerprint(line) ^ program;
        for (Member& member : familyOf(line.words[nameAt])) {
            auto n = member.values.find("n");
            uint64_t fingerprint = hashOf(member.name + (n == member.values.end() ? "" : " " + n->second), text);
            tasks.push_back({kind, member.name, &line, std::move(member.values), fingerprint});
        }
    }
    return tasks;
}

std::vector<Frame> framesOf(const Book& book, const Task& task) {
    std::vector<Frame> frames;
    for (const Line& line : task.line->inside) {
        for (const Member& member : familyOf(fill(line.words[0], task.values), task.values)) {
            frames.push_back({member.name, drawing(book, line, 1, member.values, true)});
        }
    }
    return frames;
}

double numberIn(const Values& options, std::string_view name, double otherwise) {
    auto found = options.find(name);
    return found == options.end() ? otherwise : std::atof(found->second.c_str());
}

// Each line: the animation's name, frames= delay= loops= restore=, then what a frame shows. $f counts the frames
// and $t runs from 0 to 1.
std::vector<Frame> framesOf(const Book& book, const Task& task, std::vector<Animation>& animations) {
    std::vector<Frame> frames;
    for (const Line& line : task.line->inside) {
        Values options = optionsOf(line, 1);
        Animation animation{fill(line.words[0], task.values), {}};
        animation.delay = numberIn(options, "delay", 0.1);
        animation.loops = static_cast<int>(numberIn(options, "loops", 1));
        animation.restore = numberIn(options, "restore", 0) != 0;
        int count = static_cast<int>(numberIn(options, "frames", 1));
        for (int f = 0; f < count; ++f) {
            Values values = task.values;
            values["f"] = std::to_string(f);
            values["t"] = std::to_string(static_cast<double>(f) / count);
            animation.frames.push_back(animation.name + "_" + std::to_string(f));
            frames.push_back({animation.frames.back(), drawing(book, line, 1 + options.size(), values, true)});
        }
        animations.push_back(std::move(animation));
    }
    return frames;
}

bool carryOut(const Book& book, const Task& task, const fs::path& output) {
    fs::path path = output / task.path;
    fs::create_directories(path.parent_path());
    if (task.kind == Task::picture) {
        return drawing(book, *task.line, 1, task.values, false).write(path.string());
    }
    if (task.kind == Task::font) {
        return writeFont(book, *task.line, task.values, path.replace_extension("").string());
    }
    if (task.kind == Task::sheet) {
        return writeSheet(path.replace_extension("").string(), framesOf(book, task));
    }
    std::vector<Animation> animations;
    std::vector<Frame> frames = framesOf(book, task, animations);
    std::string name = path.string(), sheet = name.substr(0, name.rfind("_AniConfig"));
    return writeSheet(sheet, frames) &&
           writeAnimations(name, fs::path(sheet).filename().string() + ".plist", animations);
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

// What was drawn last time, by path. A run that is stopped leaves the old list, so nothing half done counts.
using Record = std::unordered_map<std::string, uint64_t>;

Record readRecord(const fs::path& file) {
    Record record;
    std::ifstream stream(file);
    uint64_t fingerprint;
    std::string path;
    while (stream >> fingerprint && std::getline(stream >> std::ws, path)) record[path] = fingerprint;
    return record;
}

int drawAll(const Book& book, const std::vector<Task>& tasks, const fs::path& output) {
    const fs::path list = output / "pictures.list";
    Record record = readRecord(list);
    std::vector<const Task*> changed;
    for (const Task& task : tasks) {
        auto known = record.find(task.path);
        bool same = known != record.end() && known->second == task.fingerprint && fs::exists(output / task.path);
        if (!same) changed.push_back(&task);
    }
    std::atomic<bool> failed = false;
    inParallel(changed.size(), [&](size_t i) {
        if (carryOut(book, *changed[i], output)) return;
        complain(changed[i]->line->place, "cannot write " + (output / changed[i]->path).string());
        failed = true;
    });
    if (failed || complained()) return 1;

    Record drawn;
    for (const Task& task : tasks) drawn[task.path] = task.fingerprint;
    for (const auto& [path, fingerprint] : record) {
        if (!drawn.contains(path)) fs::remove(output / path);
    }
    fs::create_directories(output);
    std::ofstream stream(list);
    for (const auto& [path, fingerprint] : drawn) stream << fingerprint << ' ' << path << '\n';
    if (!changed.empty()) std::printf("%zu of %zu pictures drawn\n", changed.size(), tasks.size());
    return 0;
}

// The pictures whose path holds the word, side by side on grass, or on a panel when it holds "UI".
int show(const Book& book, const std::vector<Task>& tasks, const std::string& word, const std::string& file,
         int zoom) {
    std::vector<Surface> pictures;
    for (const Task& task : tasks) {
        if (task.path.find(word) == std::string::npos) continue;
        std::vector<Animation> animations;
        std::vector<Frame> frames;
        if (task.kind == Task::picture) pictures.push_back(drawing(book, *task.line, 1, task.values, false));
        if (task.kind == Task::sheet) frames = framesOf(book, task);
        if (task.kind == Task::animation) frames = framesOf(book, task, animations);
        for (Frame& frame : frames) pictures.push_back(std::move(frame.picture));
    }
    const int width = 1400 / zoom, margin = 12;
    std::vector<Box> places;
    int x = margin, y = margin, rowHeight = 0;
    for (const Surface& picture : pictures) {
        if (x + picture.width() + margin > width && x > margin) {
            x = margin;
            y += rowHeight + margin;
            rowHeight = 0;
        }
        places.push_back({x, y});
        x += picture.width() + margin;
        rowHeight = std::max(rowHeight, picture.height());
    }
    Surface sheet(width * zoom, (y + rowHeight + margin) * zoom);
    Context cr(sheet);
    cairo_scale(cr, zoom, zoom);
    Colour ground = *colourNamed(word.find("UI") == std::string::npos ? "lawn" : "cream-12");
    cairo_set_source_rgb(cr, ground.r, ground.g, ground.b);
    cairo_paint(cr);
    for (size_t i = 0; i < pictures.size(); ++i) {
        cairo_set_source_surface(cr, pictures[i].image(), places[i].x, places[i].y);
        cairo_paint(cr);
    }
    std::printf("%zu pictures\n", pictures.size());
    return sheet.write(file) ? 0 : 1;
}

// So that everything is drawn anew when the program itself has changed.
uint64_t fingerprintOfProgram() {
    std::ifstream program("/proc/self/exe", std::ios::binary);
    std::stringstream bytes;
    bytes << program.rdbuf();
    return hashOf(bytes.str());
}

}  // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    bool shows = words.size() >= 4 && words[1] == "--show";
    if (words.size() != 2 && !shows) {
        std::fprintf(stderr, "pictures DESCRIPTIONS OUTPUT\npictures DESCRIPTIONS --show WORD FILE [ZOOM]\n");
        return 2;
    }
    Book book;
    if (!book.read(words[0])) complain(words[0], "no .pic files here");
    std::vector<Task> tasks = tasksOf(book, fingerprintOfProgram());
    if (shows) return show(book, tasks, words[2], words[3], words.size() > 4 ? std::atoi(words[4].c_str()) : 1);
    return drawAll(book, tasks, words[1]);
}
