#include "tools/pictures/Drawing.h"

#include <algorithm>
#include <cstdio>

#include "tools/pictures/Pen.h"

namespace {

struct Request {
    std::string kind;
    double width = 0, height = 0;
    Values options;
    Line parts;  // the rest of the line, and the lines inside
};

Request understand(const Line& line, size_t word, const Values& values) {
    Request request;
    request.parts = {{}, line.inside, line.place};
    if (word >= line.words.size()) {
        complain(line.place, "a picture needs its kind: icon, flat or tiles");
        return request;
    }
    request.kind = fill(line.words[word++], values);
    if (request.kind == "flat" || request.kind == "tiles") {
        std::string size = word < line.words.size() ? fill(line.words[word++], values) : "";
        size_t times = size.find('x');
        if (times == std::string::npos) complain(line.place, "\"" + size + "\" should be a size such as 40x20");
        request.width = std::atof(size.substr(0, times).c_str());
        request.height = times == std::string::npos ? 1 : std::atof(size.c_str() + times + 1);
    }
    request.options = optionsOf(line, word, values);
    word += request.options.size();
    request.parts.words.assign(line.words.begin() + std::min(word, line.words.size()), line.words.end());
    return request;
}

double option(const Request& request, std::string_view name, double otherwise) {
    auto found = request.options.find(name);
    return found == request.options.end() ? otherwise : std::atof(found->second.c_str());
}

void drawParts(const Book& book, const Request& request, const Values& values, Stage& stage, cairo_t* cr) {
    const Line first{request.parts.words, {}, request.parts.place};
    if (!first.words.empty()) Pen(book, first, values, stage, cr).draw();
    for (const Line& line : request.parts.inside) Pen(book, line, values, stage, cr).draw();
}

// 100 x 100 units about the middle, with a dark outline and a soft shadow, so that it reads on every ground.
Surface icon(const Book& book, const Request& request, const Values& values, Stage& stage) {
    int size = static_cast<int>(option(request, "size", 96));
    Surface thing(size, size), result(size, size);
    Context cr(thing);
    cairo_translate(cr, size / 2.0, size / 2.0 - size * 0.01);
    cairo_scale(cr, size / 108.0, size / 108.0);
    drawParts(book, request, values, stage, cr);

    double edge = option(request, "outline", size * 0.024);
    Surface outline = thing.silhouette(*colourNamed("text"), edge);
    Surface shadow = outline.silhouette(*colourNamed("text-30"), 0);
    shadow.blur(size * 0.03);
    Context final(result);
    cairo_set_source_surface(final, shadow.image(), 0, size * 0.02);
    cairo_paint_with_alpha(final, 0.4);
    if (edge > 0) {
        cairo_set_source_surface(final, outline.image(), 0, 0);
        cairo_paint(final);
    }
    cairo_set_source_surface(final, thing.image(), 0, 0);
    cairo_paint(final);
    return result;
}

// A footprint of w x l tiles, its lower corner at the lower edge, as wide as the footprint.
Surface tiles(const Book& book, const Request& request, Values values, Stage& stage, bool whole) {
    stage.w = request.width;
    stage.l = request.height;
    double ground = 10 * (stage.w + stage.l), above = option(request, "above", ground + 160);
    double left = option(request, "left", 20 * stage.w);
    stage.width = option(request, "wide", left + 20 * stage.l);
    stage.height = ground + above;
    stage.foot = {left, stage.height - option(request, "below", 0)};
    stage.body = {0, 0, stage.w, stage.l, 0, 0};
    char number[32];
    std::snprintf(number, sizeof number, "%g", stage.w);
    values["w"] = number;
    std::snprintf(number, sizeof number, "%g", stage.l);
    values["l"] = number;

    double zoom = option(request, "zoom", 1);
    Surface surface(static_cast<int>(stage.width * zoom), static_cast<int>(stage.height * zoom));
    Context cr(surface);
    cairo_scale(cr, zoom, zoom);
    drawParts(book, request, values, stage, cr);
    if (whole) return surface;
    int top = surface.content().y;
    return surface.part({0, top, surface.width(), surface.height() - top});
}

}  // namespace

Surface drawing(const Book& book, const Line& line, size_t firstWord, const Values& values, bool whole) {
    Request request = understand(line, firstWord, values);
    Stage stage;
    stage.random.seed(static_cast<unsigned>(hashOf(values.contains("n") ? values.at("n") : "")));
    if (request.kind == "icon") return icon(book, request, values, stage);
    if (request.kind == "tiles") return tiles(book, request, values, stage, whole);
    if (request.kind != "flat") complain(line.place, "there is no kind of picture called " + request.kind);

    stage.width = request.width;
    stage.height = request.height;
    Surface surface(static_cast<int>(stage.width), static_cast<int>(stage.height));
    Context cr(surface);
    drawParts(book, request, values, stage, cr);
    return surface;
}
