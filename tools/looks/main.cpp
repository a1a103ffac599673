// Lays pictures that differ side by side, before and now, with a frame around what hasn't been shown yet.
//     looks BEFORE NOW RESULT        folders; in the first two, pictures of the same name belong together
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>
#include <string>
#include <vector>

#include "engine/draw/Image.h"

namespace fs = std::filesystem;
using engine::Image;

namespace {

// One cell covers 16 by 16 pixels of the picture before it is halved.
constexpr int cell = 8;     // pixels of a halved picture
constexpr int noise = 32;   // how much a colour differs without being another
constexpr size_t few = 16;  // cells that make no difference worth a look

std::string read(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

using Colour = std::array<int, 3>;

// The mean of red, green and blue over one cell, with x and y in pixels at its top left corner.
// Rows hold four bytes a pixel, and the fourth, alpha, is passed over. The whole cell must lie
// inside the image, which the loops of differences() see to.
Colour meanOf(const Image& image, int x, int y) {
    Colour sum{};
    for (int row = y; row < y + cell; ++row) {
        for (int i = 0; i < cell * 4; ++i)
            if (i % 4 < 3) sum[static_cast<size_t>(i % 4)] += image.row(row)[x * 4 + i];
    }
    for (int& part : sum) part /= cell * cell;
    return sum;
}

// What a cell showed before and shows now. A shade more or less is the same.
struct Difference {
    int x, y;
    Colour before, now;
    // The order is what a set needs. It takes in the place, so the same change of colour elsewhere
    // is another difference.
    auto operator<=>(const Difference&) const = default;
};

std::vector<Difference> differences(const Image& before, const Image& now) {
    std::vector<Difference> found;
    // Only the area that both have is compared, in whole cells: a width of 100 gives 12 cells, and
    // its last 4 pixels are left out.
    for (int y = 0; y + cell <= std::min(before.height, now.height); y += cell) {
        for (int x = 0; x + cell <= std::min(before.width, now.width); x += cell) {
            Difference here{x, y, meanOf(before, x, y), meanOf(now, x, y)};
            int most = 0;
            for (size_t i = 0; i < 3; ++i) most = std::max(most, std::abs(here.before[i] - here.now[i]));
            if (most < noise) continue;
            // After the comparison the colours are cut to four levels, 0 to 3, so that main()
            // finds nearly equal changes in its set: 130 and 190 both become 2.
            for (Colour* colour : {&here.before, &here.now})
                for (int& part : *colour) part /= 64;
            found.push_back(here);
        }
    }
    return found;
}

// Draws one red frame, two pixels wide, along the inner edge of the rectangle that holds all
// cells. There must be at least one cell, as minmax has no answer for none; main() passes over
// pictures with less than few.
void frame(Image& image, const std::vector<Difference>& cells) {
    const auto [left, right] = std::ranges::minmax(cells, {}, &Difference::x);
    const auto [top, bottom] = std::ranges::minmax(cells, {}, &Difference::y);
    for (int y = top.y; y < bottom.y + cell; ++y) {
        for (int x = left.x; x < right.x + cell; ++x) {
            const int edge = std::min({x - left.x, right.x + cell - 1 - x, y - top.y, bottom.y + cell - 1 - y});
            if (edge < 2) std::copy_n(std::array<uint8_t, 4>{255, 0, 0, 255}.begin(), 4, image.row(y) + x * 4);
        }
    }
}

Image beside(const Image& left, const Image& right) {
    Image both = Image::blank(left.width + right.width, std::max(left.height, right.height));
    for (int y = 0; y < left.height; ++y) std::copy_n(left.row(y), left.width * 4, both.row(y));
    for (int y = 0; y < right.height; ++y)
        std::copy_n(right.row(y), right.width * 4, both.row(y) + left.width * 4);
    return both;
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 4) return std::fprintf(stderr, "looks BEFORE NOW RESULT\n"), 2;
    const fs::path beforeFolder = arguments[1], nowFolder = arguments[2], result = arguments[3];
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(beforeFolder)) {
        const fs::path name = entry.path().lexically_relative(beforeFolder);
        if (entry.is_regular_file() && fs::exists(nowFolder / name)) files.push_back(name);
    }
    // The first picture with a change claims it in seen, so a fixed order gives the same result
    // each time. Folders are read in no fixed one.
    std::ranges::sort(files);
    fs::create_directories(result);
    std::set<Difference> seen;
    size_t differ = 0, shown = 0;
    for (const fs::path& name : files) {
        const std::string bytesBefore = read(beforeFolder / name), bytesNow = read(nowFolder / name);
        if (bytesBefore == bytesNow) continue;
        const auto wholeBefore = Image::decode(bytesBefore), wholeNow = Image::decode(bytesNow);
        if (!wholeBefore || !wholeNow) continue;
        Image before = wholeBefore->halved(), now = wholeNow->halved();
        std::vector<Difference> fresh = differences(before, now);
        // Counted before the known ones go, so a picture that shows nothing new still differs.
        differ += !fresh.empty();
        // insert() says whether a difference is new and remembers it at once.
        std::erase_if(fresh, [&seen](const Difference& one) { return !seen.insert(one).second; });
        if (fresh.size() < few) continue;
        for (Image* image : {&before, &now}) frame(*image, fresh);
        std::string flat = name.string();
        // All results lie in one folder, so a/b.png becomes a-b.jpg.
        std::ranges::replace(flat, '/', '-');
        beside(before, now).save((result / flat).replace_extension(".jpg"));
        ++shown;
    }
    std::printf("%zu pictures compared, %zu differ, %zu show something new: %s\n", files.size(), differ, shown,
                result.c_str());
}
