// Writes the touch polygons of buildings and of the mall's things: the outline of each picture, from its lower
// left corner.
//     hitranges PICTURES LIST
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <string>
#include <vector>

#include "engine/draw/PackedImage.h"
#include "tools/pictures/Density.h"

namespace {

struct Point {
    int x, y;
    auto operator<=>(const Point&) const = default;
};
using Polygon = std::vector<Point>;

constexpr int solid = 128;       // shadows are fainter
constexpr double tolerance = 2;  // points

struct Picture {
    engine::Image image;
    int width = 0, height = 0;  // in points

    bool read(const std::string& path) {
        std::ifstream file(path, std::ios::binary);
        const std::string bytes(std::istreambuf_iterator<char>(file), {});
        auto measured = engine::measurePackedImage(bytes);
        if (!measured || !engine::unpackImage(bytes, *measured)) return false;
        image = std::move(*measured);
        width = image.width / pixelsAPoint;
        height = image.height / pixelsAPoint;
        return true;
    }
    bool isSolid(int x, int y) const { return image.row(y * pixelsAPoint)[x * pixelsAPoint * 4 + 3] >= solid; }
};

// Adds the corners that one side needs so that no straight line between them misses it by more than the tolerance.
void simplify(const Polygon& side, size_t first, size_t last, Polygon& corners) {
    const Point from = side[first], to = side[last];
    const double length = std::hypot(to.x - from.x, to.y - from.y);
    double furthest = tolerance;
    size_t corner = first;
    for (size_t i = first + 1; i < last; ++i) {
        const Point p = side[i];
        const double cross = static_cast<double>(to.x - from.x) * (p.y - from.y) -
                             static_cast<double>(to.y - from.y) * (p.x - from.x);
        if (std::abs(cross) <= furthest * length) continue;
        furthest = std::abs(cross) / length;
        corner = i;
    }
    if (corner == first) return corners.push_back(from);
    simplify(side, first, corner, corners);
    simplify(side, corner, last, corners);
}

// The outline follows the first and the last solid pixel of each row. So beside a thin pole, a touch reaches what
// lies behind.
Polygon outline(const Picture& picture) {
    Polygon left, right;
    for (int y = picture.height - 1; y >= 0; --y) {
        int from = 0, to = picture.width - 1;
        while (from <= to && !picture.isSolid(from, y)) ++from;
        while (to > from && !picture.isSolid(to, y)) --to;
        if (from > to) continue;
        left.push_back({from, picture.height - y});
        right.push_back({to + 1, picture.height - y});
    }
    if (left.size() < 3) return {};
    std::reverse(right.begin(), right.end());
    Polygon corners;
    for (const Polygon& side : {left, right}) {
        simplify(side, 0, side.size() - 1, corners);
        corners.push_back(side.back());
    }
    return corners;
}

Polygon mirrored(Polygon polygon, int width) {
    for (Point& point : polygon) point.x = width - point.x;
    return polygon;
}

// The name of a picture's polygon. A building site's picture has its length before its width in its name, the
// polygon its width first. A picture whose name tells no direction is for the first one.
std::string polygonName(std::string name) {
    if (name.find_first_not_of("0123456789") == std::string::npos) return name + "_0";
    if (name.starts_with("step_") && name.size() > 6) std::swap(name[5], name[6]);
    return name;
}

void readFolder(const char* folder, std::map<std::string, Polygon>& polygons) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (file.path().extension() != ".png") continue;
        Picture picture;
        if (!picture.read(file.path().string())) continue;
        const std::string name = polygonName(file.path().stem().string());
        const Polygon polygon = outline(picture);
        polygons[name] = polygon;
        // The next direction is often the mirror image, without a picture of its own. A level may follow it.
        const size_t direction = name.find('_') + 1;
        if (direction > 0 && (name[direction] == '0' || name[direction] == '2') && !name.starts_with("step_")) {
            std::string next = name;
            ++next[direction];
            polygons.try_emplace(next, mirrored(polygon, picture.width));
        }
    }
}

void write(std::ofstream& list, const std::string& name, const Polygon& polygon) {
    list << "<key>" << name << "</key><array>";
    for (const Point point : polygon) {
        list << "<dict><key>x</key><real>" << point.x << "</real><key>y</key><real>" << point.y
             << "</real></dict>";
    }
    list << "</array>\n";
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) {
        std::fputs("hitranges PICTURES... LIST\n", stderr);
        return 1;
    }
    const char* const listFile = arguments[count - 1];
    std::map<std::string, Polygon> polygons;
    for (int i = 1; i < count - 1; ++i) readFolder(arguments[i], polygons);
    std::filesystem::create_directories(std::filesystem::path(listFile).parent_path());
    std::ofstream list(listFile);
    // The game reads exactly this form quickly, in data/GameConfig.cpp, and any other as XML.
    list << "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n<dict>\n";
    for (const auto& [name, polygon] : polygons) write(list, name, polygon);
    list << "</dict>\n</plist>\n";
    return list.good() ? 0 : 1;
}
