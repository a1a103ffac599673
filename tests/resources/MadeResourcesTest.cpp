/*
 * Walks through the resources that the build has made and checks that they fit together: frames
 * lie within their pictures, animations name frames that exist, shared pictures have their listed
 * sizes, and fonts hold the characters they need. The helpers find files by their ending and give
 * a picture's size in points or a sheet's frame names. The tests only read, so the resources must
 * have been built before they run. Three of them also count or check for emptiness, so that a
 * search that finds nothing isn't taken for a success.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "Folders.h"
#include "engine/device/Files.h"
#include "engine/draw/Image.h"

using namespace engine;

namespace {

namespace fs = std::filesystem;

// BUILD_DIR has to be a string literal, as the compiler joins it with the one beside it.
const fs::path made = BUILD_DIR "/resources";

std::vector<fs::path> filesThatEndIn(const std::string& ending) {
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(made)) {
        if (entry.path().string().ends_with(ending)) files.push_back(entry.path());
    }
    return files;
}

// Sizes are in points, half the pixels: a file of 26 by 40 gives 13 by 20. A picture that can't be
// read or decoded becomes a default Image, and the test goes on.
std::pair<int, int> pointsOf(const fs::path& picture) {
    const auto bytes = Files::get().read(picture.string());
    const Image image = bytes ? Image::decode(*bytes).value_or(Image{}) : Image{};
    EXPECT_EQ(image.density, 2) << picture;
    return {image.width / 2, image.height / 2};
}

std::set<std::string> framesOf(const fs::path& sheet) {
    const Property list = readPropertyList(sheet.string());
    std::set<std::string> names;
    for (const auto& [name, frame] : list["frames"].dictionary()) names.insert(name);
    return names;
}

}  // namespace

TEST(MadeResources, SheetsLieWithinTheirPictures) {
    int sheets = 0;
    for (const fs::path& path : filesThatEndIn(".plist")) {
        const Property list = readPropertyList(path.string());
        // A property list that names no texture is no sheet and isn't counted.
        if (!list["texture"]) continue;
        ++sheets;
        const auto [wholeWidth, wholeHeight] = pointsOf(path.parent_path() / list["texture"].text());
        for (const auto& [name, frame] : list["frames"].dictionary()) {
            std::istringstream rect(frame["rect"].text());
            // A rect without numbers leaves y at -1, since the first failed read stops those after
            // it, and so the check below fails.
            int x = -1, y = -1, width = 0, height = 0;
            rect >> x >> y >> width >> height;
            EXPECT_TRUE(x >= 0 && y >= 0 && x + width <= wholeWidth && y + height <= wholeHeight)
                << path << ": " << name;
        }
    }
    EXPECT_GT(sheets, 20);
}

TEST(MadeResources, AnimationsFindTheirFrames) {
    for (const fs::path& path : filesThatEndIn("_AniConfig.plist")) {
        const Property list = readPropertyList(path.string());
        // Frames are looked for in the first sheet alone; one that lies in a second sheet would be
        // reported as lacking.
        const std::set<std::string> frames = framesOf(path.parent_path() / list["sheets"].list().at(0).text());
        EXPECT_FALSE(list["animations"].dictionary().empty()) << path;
        for (const auto& [name, animation] : list["animations"].dictionary()) {
            EXPECT_GT(animation["delay"].number(), 0) << path << ": " << name;
            for (const Property& frame : animation["frames"].list()) {
                EXPECT_TRUE(frames.contains(frame.text())) << path << ": " << frame.text();
            }
        }
    }
}

// PICTURES.md lists the pictures of the shared styles, with their sizes. All of them must be there, and that
// large.
TEST(MadeResources, HoldThePicturesOfTheSharedStyles) {
    std::ifstream list(SOURCE_DIR "/resources/UI/styles/PICTURES.md");
    int checked = 0;
    for (std::string line; std::getline(list, line);) {
        std::istringstream cells(line);
        std::string names, size;
        // A table line begins with a bar, so the first piece is the empty text before it, and the
        // second read replaces it with the names. From "| a.png, b.png | 20 x 10 |" come both
        // names and then the size.
        std::getline(cells, names, '|');
        std::getline(cells, names, '|');
        std::getline(cells, size, '|');
        int width = 0, height = 0;
        // Headings, rulers and plain prose have no two numbers here and are passed over.
        if (std::sscanf(size.c_str(), " %d x %d", &width, &height) != 2) continue;
        std::istringstream words(names);
        for (std::string name; words >> name;) {
            if (name.ends_with(',')) name.pop_back();
            if (!name.ends_with(".png")) continue;
            EXPECT_EQ(pointsOf(made / "UI/common" / name), std::pair(width, height)) << name;
            ++checked;
        }
    }
    // A list that is missing or written in another form would leave nothing to check, and this
    // catches it.
    EXPECT_GT(checked, 30);
}

// Labels skip what a font lacks, so a missing sign would go unseen.
TEST(MadeResources, FontsHoldNumbersAndTheirSigns) {
    for (const fs::path& path : filesThatEndIn(".fnt")) {
        std::set<int> codes;
        std::ifstream font(path);
        for (std::string line; std::getline(font, line);) {
            int code = 0;
            // Lines of the font file that don't describe a character fail to match and are
            // skipped.
            if (std::sscanf(line.c_str(), "char id=%d", &code) == 1) codes.insert(code);
        }
        // Two fonts are held to a few characters of their own; any other font needs the whole set.
        const std::string signs = path.stem() == "fontStar"    ? "01"
                                  : path.stem() == "fontWorth" ? "us"
                                                               : "0123456789/x:+-%\". LVv";
        for (char needed : signs) {
            EXPECT_TRUE(codes.contains(needed)) << path << " lacks " << needed;
        }
    }
}
