// Draws the game's pictures, sheets, animation files and bitmap fonts from the .pic files of a folder.
//     pictures DESCRIPTIONS OUTPUT                    draws what has changed since the last run
//     pictures DESCRIPTIONS --show WORD FILE [ZOOM]   one picture of all whose path holds WORD, to look at
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "tools/pictures/Drawing.h"
#include "tools/pictures/Font.h"
#include "tools/pictures/Sheet.h"
#include "tools/script/Making.h"

namespace {

// The first word of each inner line, filled with the task's values, names a family, and each
// member of it becomes one frame. What the frame shows begins at word 1.
std::vector<Frame> framesOfSheet(const Book& book, const Task& task) {
    std::vector<Frame> frames;
    for (const Line& line : task.line->inside) {
        for (const Member& member : familyOf(fill(line.words[0], task.values), task.values)) {
            frames.push_back({member.name, drawing(book, line, 1, member.values, true)});
        }
    }
    return frames;
}

// Adds a frame, unless an earlier one looks the same. Returns the name of the frame to show.
std::string add(std::vector<Frame>& frames, Frame frame) {
    // Compares the pixels of the pictures, not the names, so a repeated picture takes room in the
    // sheet only once.
    const auto same = std::ranges::find(frames, frame.picture, &Frame::picture);
    if (same != frames.end()) return same->name;
    frames.push_back(std::move(frame));
    // The name is taken from the vector because the parameter has been moved from.
    return frames.back().name;
}

// The line's options are frames= delay= loops= restore=, then comes what a frame shows. $f counts the frames and
// $t runs from 0 to 1.
Animation animationOf(const Book& book, const Line& line, const Member& member, std::vector<Frame>& frames) {
    // The options start right after the name. Their number is needed again below, to find the word
    // where the picture begins, so each option has to take up exactly one word.
    const Values options = optionsOf(line, 1, member.values);
    Animation animation{member.name, {}};
    animation.delay = numberIn(options, "delay", 0.1);
    animation.loops = static_cast<int>(numberIn(options, "loops", 1));
    animation.restore = numberIn(options, "restore", 0) != 0;
    const int count = static_cast<int>(numberIn(options, "frames", 1));
    for (int f = 0; f < count; ++f) {
        // A fresh copy for each frame keeps f and t out of the member's own values.
        Values values = member.values;
        values["f"] = std::to_string(f);
        // t never gets to 1: four frames have 0, 0.25, 0.5 and 0.75. An animation that goes round
        // thus doesn't show its first state twice.
        values["t"] = std::to_string(static_cast<double>(f) / count);
        animation.frames.push_back(add(frames, {animation.name + "_" + std::to_string(f),
                                                drawing(book, line, 1 + options.size(), values, true)}));
    }
    return animation;
}

std::vector<Frame> framesOfAnimations(const Book& book, const Task& task, std::vector<Animation>& animations) {
    // All animations of a task share this vector, so a later one can refer to a frame that an
    // earlier one added.
    std::vector<Frame> frames;
    for (const Line& line : task.line->inside) {
        for (const Member& member : familyOf(fill(line.words[0], task.values), task.values))
            animations.push_back(animationOf(book, line, member, frames));
    }
    return frames;
}

// Makes what a line describes. Returns the files that were written, none when that failed.
std::vector<std::string> make(const Book& book, const Task& task, const std::string& path) {
    using Files = std::vector<std::string>;
    const std::string& kind = task.line->words[0];
    // The path without its ending, from which the names of the accompanying files are made.
    const std::string bare = path.substr(0, path.rfind('.'));
    if (kind == "font") {
        return writeFont(book, *task.line, task.values, bare) ? Files{path, bare + ".png"} : Files{};
    }
    if (kind == "sheet") {
        // writeSheet puts the list at bare + ".plist", while the result names it as path. The two
        // agree only when a sheet's path ends in .plist.
        return writeSheet(bare, framesOfSheet(book, task)) ? Files{path, bare + ".png"} : Files{};
    }
    if (kind == "animation") {
        std::vector<Animation> animations;
        // This call also fills animations, so it has to come before both files are written.
        const std::vector<Frame> frames = framesOfAnimations(book, task, animations);
        // For farm/cow.plist the frames go to farm/cow_frames.png and farm/cow_frames.plist. The
        // animation file names the latter as cow_frames.plist, without the folder.
        const std::string sheet = bare + "_frames", name = std::filesystem::path(sheet).filename().string();
        // The animation file comes last, and only when its sheet could be written.
        const bool written = writeSheet(sheet, frames) && writeAnimations(path, name + ".plist", animations);
        return written ? Files{path, sheet + ".plist", sheet + ".png"} : Files{};
    }
    return drawing(book, *task.line, 1, task.values, false).write(path) ? Files{path} : Files{};
}

std::vector<Surface> picturesOf(const Book& book, const std::vector<Task>& tasks, const std::string& word) {
    std::vector<Surface> pictures;
    for (const Task& task : tasks) {
        const std::string& kind = task.line->words[0];
        // Fonts are left out, as they make no pictures that could be shown here.
        if (task.path.find(word) == std::string::npos || kind == "font") continue;
        std::vector<Animation> animations;
        std::vector<Frame> frames;
        if (kind == "sheet") {
            frames = framesOfSheet(book, task);
        } else if (kind == "animation") {
            frames = framesOfAnimations(book, task, animations);
        } else {
            pictures.push_back(drawing(book, *task.line, 1, task.values, false));
        }
        // For a single picture frames is empty, so this adds nothing to what was drawn above.
        for (Frame& frame : frames) pictures.push_back(std::move(frame.picture));
    }
    return pictures;
}

// Writes the pictures side by side, on grass, or on a panel when the word holds "UI".
bool show(const std::vector<Surface>& pictures, const std::string& word, const std::string& file, int zoom) {
    // The width is in points before zooming, so that the finished picture stays at about 1400
    // pixels: a zoom of 3 gives 466 points and 1398 pixels.
    const int width = 1400 / zoom, margin = 12;
    std::vector<Box> places;
    int x = margin, y = margin, rowHeight = 0;
    for (const Surface& picture : pictures) {
        // The second condition keeps a picture that is wider than the whole row from leaving an
        // empty row above it. Such a picture starts at the margin and is cut off at the right.
        if (x + picture.width() + margin > width && x > margin) {
            x = margin;
            y += rowHeight + margin;
            rowHeight = 0;
        }
        places.push_back({x, y});
        x += picture.width() + margin;
        rowHeight = std::max(rowHeight, picture.height());
    }
    // With a density of 1 a point is a pixel, so the zoom goes into the size here and into the
    // scale below. Both must use the same factor.
    Surface sheet(width * zoom, (y + rowHeight + margin) * zoom, 1);
    Context cr(sheet);
    cairo_scale(cr, zoom, zoom);
    Colour ground = named(word.find("UI") == std::string::npos ? "lawn" : "cream-12");
    cairo_set_source_rgb(cr, ground.r, ground.g, ground.b);
    cairo_paint(cr);
    for (size_t i = 0; i < pictures.size(); ++i) {
        cairo_set_source_surface(cr, pictures[i].image(), places[i].x, places[i].y);
        cairo_paint(cr);
    }
    std::printf("%zu pictures\n", pictures.size());
    return sheet.writeToLookAt(file);
}

}  // namespace

int main(int count, char** arguments) {
    // Leaves out the program's name, so words[0] is the folder of descriptions.
    const std::vector<std::string> words(arguments + 1, arguments + count);
    const bool shows = words.size() >= 4 && words[1] == "--show";
    if (words.size() != 2 && !shows) {
        std::fprintf(stderr, "pictures DESCRIPTIONS OUTPUT\npictures DESCRIPTIONS --show WORD FILE [ZOOM]\n");
        return 2;
    }
    Book book;
    if (!book.read(words[0], ".pic")) complain(words[0], "no .pic files here");
    std::vector<Task> tasks;
    for (const Line& line : book.lines()) {
        const std::string& kind = line.words[0];
        addTasks(tasks, book, line, kind == "sheet" || kind == "animation" || kind == "font" ? 1 : 0);
    }
    if (shows) {
        // atoi gives 0 for what isn't a number. Raising that to 1 also keeps show from dividing by
        // zero.
        int zoom = words.size() > 4 ? std::max(1, std::atoi(words[4].c_str())) : 1;
        return show(picturesOf(book, tasks, words[2]), words[2], words[3], zoom) ? 0 : 1;
    }
    // The function refers to book instead of copying it, so book has to outlive this call.
    return makeChanged(tasks, words[1], "pictures.list",
                       [&book](const Task& task, const std::string& path) { return make(book, task, path); });
}
