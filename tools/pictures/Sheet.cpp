/*
 * Packs frames into one texture and writes the property lists that go with it. writeSheet trims
 * each frame to its visible content, lets arrange place the trimmed boxes, and then draws and
 * describes them in one loop, so that the coordinates in the list match the picture.
 * writeAnimations writes a separate list, which refers to a sheet and to its frames by name. Both
 * lists get their XML frame from writeText.
 */
#include "tools/pictures/Sheet.h"

#include <algorithm>
#include <cmath>
#include <cstdarg>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <numeric>

namespace {

// The result holds at most 511 characters, as vsnprintf cuts off the rest. Callers therefore
// format a few lines at a time and append them.
std::string format(const char* form, ...) {
    char text[512];
    va_list arguments;
    va_start(arguments, form);
    std::vsnprintf(text, sizeof text, form, arguments);
    va_end(arguments);
    return text;
}

bool writeText(const std::string& path, const std::string& inside) {
    std::ofstream file(path);
    file << "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\"><dict>\n"
         << inside << "</dict></plist>\n";
    // Flushing first brings errors from buffered output into the result. A file that couldn't be
    // opened also gives false here.
    return file.flush().good();
}

constexpr int gap = 2;  // so that neighbours never shine through at the edges

}  // namespace

// Puts the boxes into rows, the highest first, so that the whole is about as wide as high.
Box arrange(std::vector<Box>& boxes) {
    // Indices are sorted instead of the boxes, because writeSheet needs places[i] to go on
    // belonging to frames[i]. The stable sort keeps boxes of equal height in the order they came.
    std::vector<size_t> order(boxes.size());
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(),
                     [&](size_t a, size_t b) { return boxes[a].height > boxes[b].height; });
    double area = 0;
    int widest = 0;
    for (const Box& box : boxes) {
        area += (box.width + gap) * (box.height + gap);
        widest = std::max(widest, box.width + 2 * gap);
    }
    // The extra tenth makes up for room lost at the ends of rows, and widest makes sure that each
    // box fits into a row of its own. Four boxes of 30 by 30 have an area of 4 * 32 * 32 = 4096,
    // which gives a width of 67 + 2 = 69. Two fit into each row, and the whole becomes 69 by 66.
    int width = std::max(widest, static_cast<int>(std::sqrt(area * 1.1)) + gap);
    int x = gap, y = gap, rowHeight = 0;
    for (size_t i : order) {
        Box& box = boxes[i];
        if (x + box.width + gap > width) {
            x = gap;
            y += rowHeight + gap;
            rowHeight = 0;
        }
        box.x = x;
        box.y = y;
        x += box.width + gap;
        rowHeight = std::max(rowHeight, box.height);
    }
    return {0, 0, width, y + rowHeight + gap};
}

bool writeSheet(const std::string& path, const std::vector<Frame>& frames) {
    std::vector<Box> contents, places;
    for (const Frame& frame : frames) contents.push_back(frame.picture.content());
    places = contents;
    Box all = arrange(places);
    Surface sheet(all.width, all.height);
    Context cr(sheet);
    std::string name = std::filesystem::path(path).filename().string(), text;
    text = format("<key>texture</key><string>%s.png</string>\n<key>frames</key><dict>\n", name.c_str());
    for (size_t i = 0; i < frames.size(); ++i) {
        const Surface& picture = frames[i].picture;
        const Box &from = contents[i], &to = places[i];
        cairo_save(cr);
        // The source is shifted so that the corner of the content lands on the corner of its
        // place. The clip keeps out pixels too faint for content() to count, which would otherwise
        // spill into the gap or a neighbour.
        cairo_rectangle(cr, to.x, to.y, to.width, to.height);
        cairo_clip(cr);
        cairo_set_source_surface(cr, picture.image(), to.x - from.x, to.y - from.y);
        cairo_paint(cr);
        cairo_restore(cr);
        // The offset leads from the middle of the whole picture to the middle of the trimmed part,
        // with y upwards. In a picture of 100 by 100 with content at 10, 10 of 40 by 40 it is -20
        // to the right and 20 up.
        double right = from.x + from.width / 2.0 - picture.width() / 2.0;
        double up = picture.height() / 2.0 - from.y - from.height / 2.0;
        text += format("  <key>%s</key><dict>\n", frames[i].name.c_str());
        text += format("    <key>rect</key><string>%d %d %d %d</string>\n", to.x, to.y, to.width, to.height);
        text += format("    <key>offset</key><string>%g %g</string>\n", right, up);
        text +=
            format("    <key>size</key><string>%d %d</string>\n  </dict>\n", picture.width(), picture.height());
    }
    text += "</dict>\n";
    return sheet.write(path + ".png") && writeText(path + ".plist", text);
}

bool writeAnimations(const std::string& path, const std::string& sheet, const std::vector<Animation>& animations) {
    std::string text = format("<key>sheets</key><array><string>%s</string></array>\n", sheet.c_str());
    text += "<key>animations</key><dict>\n";
    for (const Animation& animation : animations) {
        text += format("  <key>%s</key><dict>\n    <key>frames</key><array>\n", animation.name.c_str());
        for (const std::string& frame : animation.frames)
            text += format("      <string>%s</string>\n", frame.c_str());
        text += format("    </array>\n    <key>delay</key><real>%g</real>\n", animation.delay);
        text += format("    <key>loops</key><integer>%d</integer>\n", animation.loops);
        // A property list has no text for a truth value: the element itself is named true or
        // false.
        text += format("    <key>restore</key><%s/>\n  </dict>\n", animation.restore ? "true" : "false");
    }
    return writeText(path, text + "</dict>\n");
}
