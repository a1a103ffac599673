#include "tools/pictures/Drawing.h"

#include <algorithm>
#include <cstdlib>
#include <map>
#include <optional>
#include <string_view>
#include <vector>

#include "tools/pictures/Pen.h"

namespace {

struct Request {
    std::string kind;
    double width = 0, height = 0;
    Values options;
    Line parts;  // the rest of the line, and the lines inside
};

// Reads what kind of picture the line describes, from `word` on. When the line makes no sense, it complains and
// returns nothing.
std::optional<Request> understand(const Line& line, size_t word, const Values& values) {
    static const std::map<std::string, std::vector<std::string_view>, std::less<>> kinds{
        {"icon", {"size", "outline", "cut"}},
        {"flat", {"cut"}},
        {"tiles", {"left", "wide", "above", "below", "zoom", "cut"}}};
    auto refuse = [&line](const std::string& why) {
        complain(line.place, why);
        return std::nullopt;
    };
    if (word >= line.words.size()) return refuse("a picture needs its kind: icon, flat or tiles");
    Request request{fill(line.words[word++], values), 0, 0, {}, {{}, line.inside, line.place}};
    const auto kind = kinds.find(request.kind);
    if (kind == kinds.end()) return refuse("there is no kind of picture called " + request.kind);
    if (request.kind != "icon") {
        const std::string size = word < line.words.size() ? fill(line.words[word++], values) : "";
        const size_t times = size.find('x');
        if (times == std::string::npos || size.find_first_not_of("0123456789.x") != std::string::npos) {
            return refuse("\"" + size + "\" should be a size such as 40x20");
        }
        request.width = std::atof(size.substr(0, times).c_str());
        request.height = std::atof(size.c_str() + times + 1);
    }
    request.options = optionsOf(line, word, values);
    for (const auto& [name, text] : request.options) {
        const auto& known = kind->second;
        if (std::find(known.begin(), known.end(), name) == known.end()) {
            return refuse(request.kind + " has no use for " + name + "=" + text);
        }
    }
    request.parts.words.assign(line.words.begin() + word + request.options.size(), line.words.end());
    return request;
}

void drawParts(const Book& book, const Request& request, const Values& values, Stage& stage, cairo_t* cr) {
    const Line first{request.parts.words, {}, request.parts.place};
    if (!first.words.empty()) Pen(book, first, values, stage, cr).draw();
    for (const Line& line : request.parts.inside) Pen(book, line, values, stage, cr).draw();
}

// Drawings get a rim around them, which shows what would be cut off at the picture's edge.
constexpr int rim = 2;

struct Canvas {
    Canvas(double width, double height)
        : surface(static_cast<int>(width) + 2 * rim, static_cast<int>(height) + 2 * rim), cr(surface) {
        cairo_translate(cr, rim, rim);
    }
    Surface surface;
    Context cr;
};

// Cuts the rim off again. Nothing may reach into it, except at the sides that the picture names with cut=.
Surface cutOut(const Surface& drawn, const Request& request) {
    const auto cut = request.options.find("cut");
    for (const char* side : drawn.sidesCrossed(rim)) {
        if (cut != request.options.end() && cut->second.find(side) != std::string::npos) continue;
        complain(request.parts.place, std::string("the drawing leaves its picture: ") + side);
    }
    return drawn.part({rim, rim, drawn.width() - 2 * rim, drawn.height() - 2 * rim});
}

// An icon. Its parts are drawn in 100 x 100 units around the middle. It gets a dark outline and a soft shadow, so
// that it can be read on every ground.
Surface icon(const Book& book, const Request& request, const Values& values, Stage& stage) {
    int size = static_cast<int>(numberIn(request.options, "size", 96));
    Canvas thing(size, size);
    cairo_translate(thing.cr, size / 2.0, size / 2.0 - size * 0.01);
    cairo_scale(thing.cr, size / 108.0, size / 108.0);
    drawParts(book, request, values, stage, thing.cr);

    double edge = numberIn(request.options, "outline", size * 0.024);
    Surface outline = thing.surface.silhouette(named("text"), edge);
    Surface shadow = outline.silhouette(named("text-30"), 0);
    shadow.blur(size * 0.03);
    Surface result(thing.surface.width(), thing.surface.height());
    Context final(result);
    cairo_set_source_surface(final, shadow.image(), 0, size * 0.02);
    cairo_paint_with_alpha(final, 0.4);
    if (edge > 0) {
        cairo_set_source_surface(final, outline.image(), 0, 0);
        cairo_paint(final);
    }
    cairo_set_source_surface(final, thing.surface.image(), 0, 0);
    cairo_paint(final);
    return cutOut(result, request);
}

// A picture of what stands on w x l tiles. It is as wide as these, and their lower corner is at its lower edge.
Surface tiles(const Book& book, const Request& request, Values values, Stage& stage, bool whole) {
    auto option = [&](const char* name, double otherwise) { return numberIn(request.options, name, otherwise); };
    stage.w = request.width;
    stage.l = request.height;
    const double ground = 10 * (stage.w + stage.l), height = ground + option("above", ground + 160);
    const double left = option("left", 20 * stage.w), width = option("wide", left + 20 * stage.l);
    stage.foot = {left, height - option("below", 0)};
    stage.body = {0, 0, stage.w, stage.l};
    const auto number = [](double value) {
        std::string sum = "(";
        sum.append(std::to_string(value)).append(")");
        return fill(sum, {});
    };
    values["w"] = number(stage.w);
    values["l"] = number(stage.l);

    const double zoom = option("zoom", 1);
    Canvas canvas(width * zoom, height * zoom);
    cairo_scale(canvas.cr, zoom, zoom);
    drawParts(book, request, values, stage, canvas.cr);
    Surface surface = cutOut(canvas.surface, request);
    if (whole) return surface;
    const int top = surface.content().y;
    return surface.part({0, top, surface.width(), surface.height() - top});
}

}  // namespace

Surface drawing(const Book& book, const Line& line, size_t firstWord, const Values& values, bool whole) {
    const auto request = understand(line, firstWord, values);
    if (!request) return Surface(1, 1);
    Stage stage;
    stage.random.seed(static_cast<unsigned>(hashOf(values.contains("n") ? values.at("n") : "")));
    if (request->kind == "icon") return icon(book, *request, values, stage);
    if (request->kind == "tiles") return tiles(book, *request, values, stage, whole);
    Canvas canvas(request->width, request->height);
    drawParts(book, *request, values, stage, canvas.cr);
    return cutOut(canvas.surface, *request);
}
