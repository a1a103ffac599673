// Plain shapes, text, and what places, repeats and changes other parts.
#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "tools/pictures/Pen.h"

namespace {

// disc X Y RADIUS COLOUR high=RADIUS: an ellipse when high is another
void disc(Pen& pen) {
    // Each pen.number() without a name takes the next word. Declarations in one line run from left
    // to right, which keeps the order of the description; as arguments of one call they would have
    // no fixed order. The other parts read their words in the same way.
    double x = pen.number(), y = pen.number(), radius = pen.number();
    ellipse(pen.cr, {x, y}, radius, pen.number("high", radius));
    pen.fill(pen.colour());
}

// ring X Y RADIUS WIDTH COLOUR
void ring(Pen& pen) {
    double x = pen.number(), y = pen.number(), radius = pen.number(), width = pen.number();
    double high = pen.number("high", radius);
    ellipse(pen.cr, {x, y}, radius, high);
    // Without a new sub-path, Cairo would draw a line from the outer ellipse to the inner one.
    cairo_new_sub_path(pen.cr);
    cairo_save(pen.cr);
    cairo_translate(pen.cr, x, y);
    // The width has to be less than both radii, since Cairo doesn't accept a scale of zero.
    cairo_scale(pen.cr, radius - width, high - width);
    // The inner ellipse runs the opposite way, so that the two cancel out under Cairo's default
    // winding rule and leave a hole.
    cairo_arc_negative(pen.cr, 0, 0, 1, 2 * M_PI, 0);
    // The path keeps its shape after this, while the rim drawn by the fill isn't squeezed along
    // with the circle.
    cairo_restore(pen.cr);
    pen.fill(pen.colour());
}

void roundedBox(cairo_t* cr, double x, double y, double width, double height, double radius) {
    // Half of the shorter side is the limit, or the arcs would overlap. A box of 20 by 10 with a
    // radius of 8 gets 5. Cairo itself adds the straight lines between the arcs.
    double r = std::min({radius, width / 2, height / 2});
    cairo_new_sub_path(cr);
    cairo_arc(cr, x + width - r, y + r, r, -M_PI / 2, 0);
    cairo_arc(cr, x + width - r, y + height - r, r, 0, M_PI / 2);
    cairo_arc(cr, x + r, y + height - r, r, M_PI / 2, M_PI);
    cairo_arc(cr, x + r, y + r, r, M_PI, M_PI * 1.5);
    cairo_close_path(cr);
}

// box X Y WIDTH HEIGHT COLOUR round=RADIUS: about the middle X Y
void box(Pen& pen) {
    double x = pen.number(), y = pen.number(), width = pen.number(), height = pen.number();
    roundedBox(pen.cr, x - width / 2, y - height / 2, width, height, pen.number("round", 4));
    pen.fill(pen.colour());
}

// poly X,Y X,Y ... COLOUR round=RADIUS
void poly(Pen& pen) {
    std::vector<Point> points;
    std::string word;
    // The first word without a comma ends the points and stays in word, to be read as the colour
    // below.
    while (pen.more()) {
        word = pen.word();
        size_t comma = word.find(',');
        if (comma == std::string::npos) break;
        points.push_back({std::atof(word.c_str()), std::atof(word.c_str() + comma + 1)});
    }
    auto colour = colourNamed(word);
    if (points.size() < 3 || !colour) return pen.complain("poly needs three or more X,Y and then a colour");
    double radius = pen.number("round", 3);
    size_t count = points.size();
    for (size_t i = 0; i < count; ++i) {
        // Neighbours wrap round at the ends. Adding count first keeps the unsigned index from
        // going below zero.
        Point before = points[(i + count - 1) % count], corner = points[i], after = points[(i + 1) % count];
        auto towards = [&](Point end) {
            double length = std::hypot(end.x - corner.x, end.y - corner.y);
            // A rounding takes at most half of an edge, so those of two neighbouring corners can't
            // overlap. With a radius of 3, an edge of 12 gives a share of 0.25 and an edge of 4
            // gives 0.5. Two points in the same place give 0, not a division by zero.
            double share = length > 0 ? std::min(radius / length, 0.5) : 0;
            return Point{corner.x + (end.x - corner.x) * share, corner.y + (end.y - corner.y) * share};
        };
        Point in = towards(before), out = towards(after);
        cairo_line_to(pen.cr, in.x, in.y);
        // A quadratic curve with the corner as its control point, written as the cubic that Cairo
        // wants: each control point lies two thirds of the way towards the corner.
        cairo_curve_to(pen.cr, (in.x + corner.x * 2) / 3, (in.y + corner.y * 2) / 3, (out.x + corner.x * 2) / 3,
                       (out.y + corner.y * 2) / 3, out.x, out.y);
    }
    cairo_close_path(pen.cr);
    pen.fill(*colour);
}

// The commands M L H V C Q Z of an SVG path, small letters for steps from the present point.
void tracePath(Pen& pen, const std::string& text) {
    const char* at = text.c_str();
    char command = 'M';
    double x = 0, y = 0;
    // Reads the next number and moves on behind it. Where none can be read, the result is 0 and
    // one character is skipped; at the end of the text it stays put and gives 0.
    auto number = [&at] {
        while (*at == ' ' || *at == ',') ++at;
        char* end;
        double value = std::strtod(at, &end);
        if (end == at && *at) ++at;
        at = end > at ? end : at;
        return value;
    };
    while (true) {
        while (*at == ' ' || *at == ',') ++at;
        if (!*at) return;
        // Without a new letter the last command goes on, so "L 0 0 9 9" draws two lines.
        if (std::isalpha(static_cast<unsigned char>(*at))) command = *at++;
        bool steps = std::islower(static_cast<unsigned char>(command));
        // Taken once for each command, so all points of a curve in small letters count from where
        // the curve starts, not from one another.
        double fromX = steps ? x : 0, fromY = steps ? y : 0;
        auto point = [&] {
            double px = fromX + number();
            return Point{px, fromY + number()};
        };
        switch (std::toupper(static_cast<unsigned char>(command))) {
            case 'M': {
                Point p = point();
                cairo_move_to(pen.cr, p.x, p.y);
                // As in SVG, further pairs of numbers after a move are lines.
                command = steps ? 'l' : 'L';
                break;
            }
            case 'L': {
                Point p = point();
                cairo_line_to(pen.cr, p.x, p.y);
                break;
            }
            case 'H':
                cairo_line_to(pen.cr, fromX + number(), y);
                break;
            case 'V':
                cairo_line_to(pen.cr, x, fromY + number());
                break;
            case 'C': {
                Point a = point(), b = point(), c = point();
                cairo_curve_to(pen.cr, a.x, a.y, b.x, b.y, c.x, c.y);
                break;
            }
            case 'Q': {
                Point a = point(), b = point();
                // Cairo has only cubic curves, so the quadratic one is converted. From x = 0 with
                // the control point at 30 and the end at 60, the two control points come to 20 and
                // 40.
                cairo_curve_to(pen.cr, (x + 2 * a.x) / 3, (y + 2 * a.y) / 3, (b.x + 2 * a.x) / 3,
                               (b.y + 2 * a.y) / 3, b.x, b.y);
                break;
            }
            case 'Z':
                cairo_close_path(pen.cr);
                break;
            default:
                return pen.complain(std::string("a path has no command ") + command);
        }
        // Asking Cairo covers all commands at once, also Z, after which the point is back at the
        // start of the sub-path.
        cairo_get_current_point(pen.cr, &x, &y);
    }
}

// path "M 0 0 C ..." COLOUR
void path(Pen& pen) {
    tracePath(pen, pen.word());
    pen.fill(pen.colour());
}

// stroke "M 0 0 C ..." WIDTH COLOUR line=2.5: an open line with round ends
void stroke(Pen& pen) {
    tracePath(pen, pen.word());
    const double width = pen.number(), rim = pen.number("line", 2.5);
    const Colour colour = pen.colour();
    // The line is drawn twice along the same path: first wider and darker, then in its own colour
    // on top. Half of rim shows on each side, so 1.25 points by default. The copy brings the path
    // back for the second time.
    cairo_path_t* path = cairo_copy_path(pen.cr);
    if (rim > 0) outline(pen.cr, colour.darker(48), width + rim);
    cairo_new_path(pen.cr);
    cairo_append_path(pen.cr, path);
    cairo_path_destroy(path);
    outline(pen.cr, colour, width);
}

// star X Y RADIUS COLOUR points=5 inner=0.5
void star(Pen& pen) {
    // inner is the share of the radius at which the notches lie, 0.55 when it isn't given.
    double x = pen.number(), y = pen.number(), radius = pen.number(), inner = pen.number("inner", 0.55);
    int points = static_cast<int>(pen.number("points", 5));
    double soft = pen.number("round", 0.16);
    auto corner = [&](int i) {
        // Starts at the top and alternates between tips at even numbers and notches at odd ones.
        // With five points the step is 36 degrees.
        double angle = -M_PI / 2 + M_PI * i / points, r = i % 2 ? radius * inner : radius;
        return Point{x + std::cos(angle) * r, y + std::sin(angle) * r};
    };
    for (int i = 0; i < points * 2; ++i) {
        Point before = corner(i - 1 + points * 2), here = corner(i), after = corner(i + 1);
        // Tips are rounded by the option, while notches stay nearly sharp.
        double share = i % 2 ? 0.02 : soft;
        Point in{here.x + (before.x - here.x) * share, here.y + (before.y - here.y) * share};
        Point out{here.x + (after.x - here.x) * share, here.y + (after.y - here.y) * share};
        cairo_line_to(pen.cr, in.x, in.y);
        cairo_curve_to(pen.cr, here.x, here.y, here.x, here.y, out.x, out.y);
    }
    cairo_close_path(pen.cr);
    pen.fill(pen.colour());
}

// heart X Y RADIUS COLOUR
void heart(Pen& pen) {
    double x = pen.number(), y = pen.number(), r = pen.number();
    // Goes from the lower tip up the left side to the notch, then down the right side with the
    // same numbers mirrored. A change to one half has to be made in the other as well. With r = 10
    // the tip lies 9.2 below y and the notch 4.2 above it.
    cairo_move_to(pen.cr, x, y + r * 0.92);
    cairo_curve_to(pen.cr, x - r * 0.55, y + r * 0.5, x - r * 1.05, y + r * 0.15, x - r, y - r * 0.35);
    cairo_curve_to(pen.cr, x - r * 0.95, y - r * 0.95, x - r * 0.2, y - r * 1.0, x, y - r * 0.42);
    cairo_curve_to(pen.cr, x + r * 0.2, y - r * 1.0, x + r * 0.95, y - r * 0.95, x + r, y - r * 0.35);
    cairo_curve_to(pen.cr, x + r * 1.05, y + r * 0.15, x + r * 0.55, y + r * 0.5, x, y + r * 0.92);
    cairo_close_path(pen.cr);
    pen.fill(pen.colour());
}

// drop X Y RADIUS COLOUR: its tip above
void drop(Pen& pen) {
    double x = pen.number(), y = pen.number(), r = pen.number();
    // The shape isn't centred on y: it reaches 1.5 radii up to the tip and 1.15 down.
    cairo_move_to(pen.cr, x, y - r * 1.5);
    cairo_curve_to(pen.cr, x + r * 0.3, y - r * 0.8, x + r, y - r * 0.4, x + r, y + r * 0.2);
    cairo_curve_to(pen.cr, x + r, y + r * 0.8, x + r * 0.5, y + r * 1.15, x, y + r * 1.15);
    cairo_curve_to(pen.cr, x - r * 0.5, y + r * 1.15, x - r, y + r * 0.8, x - r, y + r * 0.2);
    cairo_curve_to(pen.cr, x - r, y - r * 0.4, x - r * 0.3, y - r * 0.8, x, y - r * 1.5);
    cairo_close_path(pen.cr);
    pen.fill(pen.colour());
}

// pie X Y RADIUS FROM TO COLOUR: degrees, 0 to the right, 90 below
void pie(Pen& pen) {
    double x = pen.number(), y = pen.number(), r = pen.number(), from = pen.number(), to = pen.number();
    // Starting in the middle makes Cairo join it to the beginning of the arc, and closing the path
    // leads back. When TO is less than FROM, Cairo adds whole turns: 270 to 90 runs to 450 and
    // gives the right half.
    cairo_move_to(pen.cr, x, y);
    cairo_arc(pen.cr, x, y, r, from * M_PI / 180, to * M_PI / 180);
    cairo_close_path(pen.cr);
    pen.fill(pen.colour());
}

// text WORDS X Y SIZE COLOUR: about the middle X Y; edge=COLOUR thick=WIDTH for an outline
void text(Pen& pen) {
    std::string words = pen.word();
    double x = pen.number(), y = pen.number(), size = pen.number();
    // Where char is signed, the bytes of characters beyond ASCII are negative in UTF-8, so a
    // single one of them switches the whole text to the other font.
    bool latin = std::all_of(words.begin(), words.end(), [](char c) { return c > 0; });
    cairo_select_font_face(pen.cr, latin ? "Quicksand" : "WenQuanYi Micro Hei", CAIRO_FONT_SLANT_NORMAL,
                           CAIRO_FONT_WEIGHT_BOLD);
    cairo_set_font_size(pen.cr, size);
    cairo_text_extents_t box;
    cairo_text_extents(pen.cr, words.c_str(), &box);
    // Across, the measured box is centred, including the bearing before the first letter. Down,
    // the base line depends on the size alone, 7 points below y at a size of 20, so texts with and
    // without descenders line up.
    cairo_move_to(pen.cr, x - box.width / 2 - box.x_bearing, y + size * 0.35);
    cairo_text_path(pen.cr, words.c_str());
    const Colour colour = pen.colour(), edge = pen.colour("edge", {0, 0, 0, 0});
    const double thick = pen.number("thick", size * 0.2);
    // The edge is drawn first, so that the letters cover its inner half. The copy gives them the
    // same path again.
    cairo_path_t* path = cairo_copy_path(pen.cr);
    outline(pen.cr, edge, thick);
    cairo_append_path(pen.cr, path);
    cairo_path_destroy(path);
    // An outline in the letters' own colour makes them bolder, by a share of their size.
    fillAndOutline(pen.cr, colour, colour, size * pen.number("bold", 0.04));
}

// at X Y PART ... size=1 turn=DEGREES flip=yes: what follows, and the lines inside, about that point
void at(Pen& pen) {
    double x = pen.number(), y = pen.number(), size = pen.number("size", 1);
    // The order matters: moved first, the point isn't affected by turn or size, and turning comes
    // before scaling, so that flip and flat work along the part's own axes.
    cairo_translate(pen.cr, x, y);
    cairo_rotate(pen.cr, pen.number("turn", 0) * M_PI / 180);
    cairo_scale(pen.cr, pen.is("flip") ? -size : size, size * pen.number("flat", 1));
    pen.drawInside();
}

// repeat COUNT PART ...: with $i from 0 on
void repeat(Pen& pen) {
    int count = static_cast<int>(pen.number());
    // A count of 3 draws with 0, 1 and 2; zero or less draws nothing.
    for (int i = 0; i < count; ++i) pen.drawInside({{"i", std::to_string(i)}});
}

// group alpha=1 tint=COLOUR outline=POINTS colour=COLOUR shadow=POINTS PART ...: as one picture
void group(Pen& pen) {
    Surface surface = pen.picture();
    Colour tint = pen.colour("tint", {0, 0, 0, 0});
    // A tint replaces all colours but keeps the shape and its soft edges. The default has alpha 0
    // and changes nothing.
    if (tint.a > 0) surface = surface.silhouette(tint, 0);
    double alpha = pen.number("alpha", 1), outline = pen.number("outline", 0), shadow = pen.number("shadow", 0);
    Colour colour = pen.colour("colour", named("text"));
    if (shadow > 0) {
        // The shadow is thickened like the outline, so that it fits the outlined shape. It has to
        // go down first, then the outline, then the picture. A shadow of 10 is blurred by 10 and
        // moved 4 to the right and 9 down.
        Surface dark = surface.silhouette(named("text"), outline);
        dark.blur(shadow);
        pen.put(dark, shadow * 0.4, shadow * 0.9, 0.35 * alpha);
    }
    if (outline > 0) pen.put(surface.silhouette(colour, outline), 0, 0, alpha);
    pen.put(surface, 0, 0, alpha);
}

// clip "M 0 0 ..." PART ...: only inside that path
void clip(Pen& pen) {
    tracePath(pen, pen.word());
    // Clipping also clears the path, so the parts inside begin with an empty one.
    cairo_clip(pen.cr);
    pen.drawInside();
}

// glow X Y RADIUS COLOUR: fades to its edge
void glow(Pen& pen) {
    double x = pen.number(), y = pen.number(), r = pen.number();
    Colour colour = pen.colour();
    double high = pen.number("high", r);
    cairo_translate(pen.cr, x, y);
    // Flattens the circle and its gradient together, so the light still fades out exactly at the
    // edge of the ellipse.
    cairo_scale(pen.cr, 1, high / r);
    cairo_pattern_t* light = cairo_pattern_create_radial(0, 0, 0, 0, 0, r);
    cairo_pattern_add_color_stop_rgba(light, 0, colour.r, colour.g, colour.b, colour.a);
    // At half the radius less than half the strength is left, so the light gathers in the middle.
    // The last stop keeps the colour and drops only alpha, so the edge doesn't turn dark.
    cairo_pattern_add_color_stop_rgba(light, 0.5, colour.r, colour.g, colour.b, colour.a * 0.45);
    cairo_pattern_add_color_stop_rgba(light, 1, colour.r, colour.g, colour.b, 0);
    cairo_set_source(pen.cr, light);
    cairo_pattern_destroy(light);
    cairo_arc(pen.cr, 0, 0, r, 0, 2 * M_PI);
    cairo_fill(pen.cr);
}

}  // namespace

void addBasicParts(Parts& parts) {
    // The number beside at, repeat, group and clip equals the count of words they take before the
    // part that follows: X and Y, COUNT, none, and the path.
    parts.insert({{"disc", {disc}},
                  {"ring", {ring}},
                  {"box", {box}},
                  {"poly", {poly}},
                  {"path", {path}},
                  {"stroke", {stroke}},
                  {"star", {star}},
                  {"heart", {heart}},
                  {"drop", {drop}},
                  {"pie", {pie}},
                  {"text", {text}},
                  {"glow", {glow}},
                  {"at", {at, 2}},
                  {"repeat", {repeat, 1}},
                  {"group", {group, 0}},
                  {"clip", {clip, 1}}});
}
