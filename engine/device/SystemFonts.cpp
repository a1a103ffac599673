/*
 * Finds the font files that texts are drawn with and keeps the list for the life of the program.
 * `find` first tries the fixed places of a phone, and only when none of those exists the desktop
 * list, with a search by name for fonts that lie elsewhere. The order of the tables is the order
 * of the result, so moving a line changes which font is preferred.
 */
#include "engine/device/SystemFonts.h"

#include <filesystem>

#include "engine/core/Log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

constexpr const char* desktopFolder = "/usr/share/fonts";

struct DesktopFont {
    const char* path;
    const char* name;  // what its file is called where distributions keep it elsewhere
    bool isBold;
};
// Names are searched as parts of file names. The dot in "FreeSerif." ends the name there; without
// it, "FreeSerifBold.ttf" would match too.
constexpr DesktopFont desktopFonts[] = {
    {"/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf", "Quicksand-Bold", true},
    {"/usr/share/fonts/truetype/wqy/wqy-microhei.ttc", "wqy-microhei", false},          // Chinese
    {"/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf", "DejaVuSans-Bold", true},  // Hebrew, Arabic
    {"/usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf", "Symbola", false},   // emoji
    {"/usr/share/fonts/truetype/freefont/FreeSerifBold.ttf", "FreeSerifBold.", true},   // Thai, Hindi
    {"/usr/share/fonts/truetype/freefont/FreeSerif.ttf", "FreeSerif.", false},          // and their neighbours
};
constexpr const char* phoneFonts[] = {
    "/system/fonts/Roboto-Regular.ttf",         "/system/fonts/NotoSansCJK-Regular.ttc",
    "/system/fonts/NotoSansHebrew-Regular.ttf", "/system/fonts/NotoNaskhArabic-Regular.ttf",
    "/system/fonts/NotoSansThai-Regular.ttf",
};

// With an error code, a path that can't be examined counts as missing instead of throwing.
bool exists(const char* path) {
    std::error_code problem;
    return fs::exists(path, problem);
}

std::string findByName(const std::string& name) {
    std::error_code problem;
    // Takes the first match in the order in which the folders are listed, which is not sorted. If
    // the folder can't be opened, the iterator is at its end at once and the answer is empty.
    for (auto entry = fs::recursive_directory_iterator(desktopFolder, problem); entry != fs::end(entry);
         entry.increment(problem)) {
        if (problem) break;
        const auto& path = entry->path();
        const bool scalable =
            path.extension() == ".ttf" || path.extension() == ".ttc" || path.extension() == ".otf";
        if (scalable && path.filename().string().find(name) != std::string::npos) return path;
    }
    return {};
}

std::vector<FontFile> find() {
    std::vector<FontFile> found;
    for (const char* path : phoneFonts) {
        if (exists(path)) found.push_back({path, false});
    }
    // One phone font is enough to leave out the desktop search; phone fonts that are missing are
    // not logged.
    if (!found.empty()) return found;
    for (const DesktopFont& font : desktopFonts) {
        const std::string path = exists(font.path) ? font.path : findByName(font.name);
        if (path.empty()) {
            log("Missing font: %s", font.path);
        } else {
            found.push_back({path, font.isBold});
        }
    }
    // The last resort when none of the listed fonts is there: one file with "Sans" in its name. If
    // that fails too, the list is empty.
    if (found.empty()) {
        if (const std::string path = findByName("Sans"); !path.empty()) found.push_back({path, true});
    }
    return found;
}

}  // namespace

const std::vector<FontFile>& systemFonts() {
    // The search runs once, and the list is never deleted, so references to it stay valid until
    // the program ends.
    static const auto& fonts = *new std::vector<FontFile>(find());
    return fonts;
}

}  // namespace engine
