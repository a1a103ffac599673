// Writes the touch polygons of buildings and of the mall's things: the outline of each picture, from its lower left
// corner.
//     hitranges PICTURES LIST
#include <png.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <string>
#include <vector>

#include "tools/pictures/Density.h"

namespace {

struct Point {
    int x, y;
    auto operator<=>(const Point&) const = default;
};
using Polygon = std::vector<Point>;

constexpr int solid = 128;      // shadows are fainter
constexpr size_t corners = 12;  // at most

struct Picture {
    int width = 0, height = 0;     // in points
    std::vector<png_byte> pixels;  // RGBA, the top row first

    bool read(const std::string& path) {
        png_image image{};
        image.version = PNG_IMAGE_VERSION;
        if (!png_image_begin_read_from_file(&image, path.c_str())) return false;
        image.format = PNG_FORMAT_RGBA;
        width = static_cast<int>(image.width) / pixelsAPoint;
        height = static_cast<int>(image.height) / pixelsAPoint;
        pixels.resize(PNG_IMAGE_SIZE(image));
        return png_image_finish_read(&image, nullptr, pixels.data(), 0, nullptr) != 0;
    }
    bool isSolid(int x, int y) const {
        return pixels[(static_cast<size_t>(y) * width * pixelsAPoint + x) * pixelsAPoint * 4 + 3] >= solid;
    }
};

long area(Point a, Point b, Point c) {
    return static_cast<long>(b.x - a.x) * (c.y - a.y) - static_cast<long>(b.y - a.y) * (c.x - a.x);
}

// The ends of each row are enough for the outline.
Polygon ends(const Picture& picture) {
    Polygon points;
    for (int y = 0; y < picture.height; ++y) {
        int left = 0, right = picture.width - 1;
        while (left <= right && !picture.isSolid(left, y)) ++left;
        while (right > left && !picture.isSolid(right, y)) --right;
        if (left > right) continue;
        const int up = picture.height - y;
        points.insert(points.end(), {{left, up}, {left, up - 1}, {right + 1, up}, {right + 1, up - 1}});
    }
    std::sort(points.begin(), points.end());
    return points;
}

Polygon halfHull(const auto& points) {
    Polygon hull;
    for (const Point point : points) {
        while (hull.size() > 1 && area(hull[hull.size() - 2], hull.back(), point) <= 0) hull.pop_back();
        hull.push_back(point);
    }
    hull.pop_back();  // the other half begins with it
    return hull;
}

// Leaves out the corners that matter least.
void simplify(Polygon& hull) {
    while (hull.size() > corners) {
        size_t least = 0;
        long smallest = -1;
        for (size_t i = 0; i < hull.size(); ++i) {
            const long size =
                area(hull[(i + hull.size() - 1) % hull.size()], hull[i], hull[(i + 1) % hull.size()]);
            if (smallest >= 0 && size >= smallest) continue;
            smallest = size;
            least = i;
        }
        hull.erase(hull.begin() + static_cast<long>(least));
    }
}

Polygon outline(const Picture& picture) {
    const Polygon points = ends(picture);
    if (points.size() < 3) return {};
    Polygon hull = halfHull(points);
    const Polygon upper = halfHull(Polygon(points.rbegin(), points.rend()));
    hull.insert(hull.end(), upper.begin(), upper.end());
    simplify(hull);
    return hull;
}

Polygon mirrored(Polygon polygon, int width) {
    for (Point& point : polygon) point.x = width - point.x;
    return polygon;
}

// A site's picture names its length first, its polygon its width. One that names no direction is for the first.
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
        // The next direction is often the mirror image, without a picture of its own.
        const bool isEven = name.ends_with("_0") || name.ends_with("_2");
        if (isEven && !name.starts_with("step_")) {
            std::string next = name;
            ++next.back();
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
    list << "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n<dict>\n";
    for (const auto& [name, polygon] : polygons) write(list, name, polygon);
    list << "</dict>\n</plist>\n";
    return list.good() ? 0 : 1;
}
