/*
 * Draws one line of a picture's description, by a built-in part or by a definition from the book.
 * The constructor splits the line into words, options and a nested part; draw then runs the part,
 * which takes them through the Pen. Lines inside get Pens of their own, down to any depth, with
 * the same Stage but their own copy of the values. What was taken is noted in next_ and used_, so
 * leftovers can be reported once the part has run.
 */
#include "tools/pictures/Pen.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

// Filled on the first call and kept from then on. The keys are only views, so the names that the
// parts register must live as long as the map.
const Parts& allParts() {
    static const Parts parts = [] {
        Parts all;
        addBasicParts(all);
        addWallParts(all);
        addRoofParts(all);
        addGardenParts(all);
        addSceneParts(all);
        return all;
    }();
    return parts;
}

// Keeps references to the book, the line and the lines inside, which must outlive the Pen. In `at
// 10 20 star 5 red`, with two words before the nested part, 10 and 20 become words_ and the rest
// goes to nested_. Options before `star` belong to `at`, those behind it to `star`.
Pen::Pen(const Book& book, const Line& line, const std::vector<Line>& inside, const Values& values, Stage& stage,
         cairo_t* cr)
    : cr(cr), stage(stage), book_(book), line_(line), inside_(inside), values_(values) {
    name_ = ::fill(line.words[0], values);
    auto part = allParts().find(name_);
    int own = part == allParts().end() ? -1 : part->second.wordsBeforeNested;
    nested_.place = line.place;
    for (size_t i = 1; i < line.words.size(); ++i) {
        const std::string& text = line.words[i];
        size_t equals = text.find('=');
        // A text that begins with = has no name and counts as a word.
        bool option = equals != std::string::npos && equals > 0;
        if (!option && own >= 0 && static_cast<int>(words_.size()) == own) {
            // Left unfilled here: the nested Pen fills them, with the values that drawInside adds.
            nested_.words.assign(line.words.begin() + i, line.words.end());
            break;
        }
        if (option) {
            options_[text.substr(0, equals)] = ::fill(text.substr(equals + 1), values);
        } else {
            words_.push_back(::fill(text, values));
        }
    }
}

void Pen::draw() {
    if (!is("when", true)) return;
    const auto part = allParts().find(name_);
    // A built-in part wins over a definition of the same name.
    const Line* definition = book_.definition(name_);
    if (part == allParts().end() && !definition) return complain("there is no " + name_);
    cairo_save(cr);
    if (part != allParts().end()) {
        part->second.draw(*this);
    } else {
        drawDefinition(*definition);
    }
    cairo_restore(cr);
    // Must come after the drawing, for only that shows which words and options were taken.
    warnOfUnused();
    warnOfBreak();
    // Parts that place another one draw their inside themselves, through drawInside. For the
    // others it is drawn here, after the context is restored, so their moves and scales don't
    // reach it.
    if (part == allParts().end() || part->second.wordsBeforeNested < 0) drawLines(inside_, values_);
}

// A definition sees its own defaults, the few shared names and the options of the calling line,
// but no other values of the caller. The caller's options win over the defaults, and these over
// the shared names, as emplace replaces nothing.
void Pen::drawDefinition(const Line& definition) {
    Values values = optionsOf(definition, 2, values_);
    for (const char* shared : {"n", "w", "l", "f", "t", "i"}) {
        if (auto found = values_.find(shared); found != values_.end()) values.emplace(*found);
    }
    for (const auto& [name, text] : options_) {
        // Already judged by draw, and not meant for the definition.
        if (name == "when") continue;
        if (!values.contains(name)) complain(name_ + " knows no " + name);
        values[name] = text;
        used_.insert(name);
    }
    // Counts all words as taken, so that warnOfUnused doesn't report them.
    next_ = words_.size();
    drawLines(definition.inside, values);
}

void Pen::drawLines(const std::vector<Line>& lines, const Values& values) {
    for (const Line& line : lines) Pen(book_, line, values, stage, cr).draw();
}

void Pen::drawInside(const Values& more) {
    Values values = values_;
    for (const auto& [name, text] : more) values[name] = text;
    drawInside(values, cr);
}

void Pen::drawInside(const Values& values, cairo_t* onto) {
    if (!nested_.words.empty()) {
        // The nested part gets the lines inside, as if it had stood in a line of its own.
        Pen(book_, nested_, inside_, values, stage, onto).draw();
        return;
    }
    for (const Line& line : inside_) Pen(book_, line, values, stage, onto).draw();
}

Surface Pen::picture() {
    cairo_surface_t* target = cairo_get_target(cr);
    double density = 1;
    cairo_surface_get_device_scale(target, &density, &density);
    // Cairo tells the size in pixels, but the surface is made in points: 200 pixels at density 2
    // are 100.
    Surface surface(static_cast<int>(cairo_image_surface_get_width(target) / density),
                    static_cast<int>(cairo_image_surface_get_height(target) / density), density);
    Context own(surface);
    cairo_matrix_t matrix;
    cairo_get_matrix(cr, &matrix);
    // With the same matrix the inside lands exactly where it would have been drawn directly.
    cairo_set_matrix(own, &matrix);
    drawInside(values_, own);
    return surface;
}

void Pen::put(const Surface& surface, double right, double down, double opacity) {
    cairo_save(cr);
    // A surface from picture() has the part's moves and scales in it already; they must not work
    // twice. So right and down aren't scaled by them either.
    cairo_identity_matrix(cr);
    cairo_set_source_surface(cr, surface.image(), right, down);
    cairo_paint_with_alpha(cr, opacity);
    cairo_restore(cr);
}

double Pen::number() {
    std::string text = word();
    char* end = nullptr;
    double value = std::strtod(text.c_str(), &end);
    // Complains about 3x, but still returns the 3 that could be read.
    if (*end || text.empty()) complain("\"" + text + "\" should be a number");
    return value;
}

std::string Pen::word() {
    if (next_ < words_.size()) return words_[next_++];
    complain(name_ + " needs more words");
    // Reads as the number 0, so the part can go on after the complaint.
    return "0";
}

Colour Pen::colour() {
    return parse(word());
}

double Pen::number(std::string_view option, double otherwise) {
    auto found = options_.find(option);
    if (found == options_.end()) return otherwise;
    // Noted as soon as it is asked for, or warnOfUnused would report it.
    used_.emplace(option);
    char* end = nullptr;
    double value = std::strtod(found->second.c_str(), &end);
    if (*end || found->second.empty()) complain(found->first + "=" + found->second + " should be a number");
    return value;
}

std::string Pen::word(std::string_view option, std::string_view otherwise) {
    auto found = options_.find(option);
    if (found == options_.end()) return std::string(otherwise);
    used_.emplace(option);
    return found->second;
}

Colour Pen::colour(std::string_view option, Colour otherwise) {
    auto found = options_.find(option);
    if (found == options_.end()) return otherwise;
    used_.emplace(option);
    return parse(found->second);
}

bool Pen::is(std::string_view option, bool otherwise) {
    std::string text = word(option, otherwise ? "yes" : "no");
    return text != "no" && text != "0" && !text.empty();
}

Colour Pen::parse(const std::string& text) const {
    auto colour = colourNamed(text);
    if (!colour) complain("there is no colour " + text);
    return colour.value_or(Colour{1, 0, 1});
}

void Pen::warnOfUnused() const {
    if (more()) complain(name_ + " has no use for " + words_[next_]);
    for (const auto& [name, text] : options_) {
        if (!used_.contains(name)) complain(name_ + " has no use for " + name + "=" + text);
    }
}

// After an error Cairo ignores further drawing on this context. The first Pen to notice reports
// it, and isBroken keeps all others on the stage quiet.
void Pen::warnOfBreak() {
    const cairo_status_t status = cairo_status(cr);
    if (status == CAIRO_STATUS_SUCCESS || stage.isBroken) return;
    stage.isBroken = true;
    complain(name_ + " can't be drawn, nor what follows it: " + cairo_status_to_string(status));
}

void Pen::complain(const std::string& what) const {
    ::complain(line_.place, what);
}

void Pen::fill(Colour colour) {
    // Both are read even if plain leaves the gleam out, so that they count as used.
    const double rim = number("line", 2.5), gleam = number("gleam", 1);
    const bool plain = is("plain");
    // Filling ends the path, but the gleam and the rim need it again.
    cairo_path_t* path = cairo_copy_path(cr);
    if (plain) {
        setColour(cr, colour);
    } else {
        // Measures the path, so it has to come before the fill.
        setShade(cr, colour, 14);
    }
    cairo_fill(cr);
    // Comes before the rim, which then covers the gleam's outer border.
    if (!plain && gleam > 0) addGleam(path, colour, gleam, rim);
    cairo_append_path(cr, path);
    if (rim > 0) {
        outline(cr, colour.darker(48), rim);
    } else {
        // Without this the path would stay and become part of the next shape.
        cairo_new_path(cr);
    }
    cairo_path_destroy(path);
}

// Adds light and shade along the edges. Where a copy of the shape, moved to the lower right, doesn't cover it, the
// shape is lit; on the opposite side it is in shade.
void Pen::addGleam(cairo_path_t* path, Colour colour, double strength, double rim) {
    double x0, y0, x1, y1;
    cairo_append_path(cr, path);
    cairo_path_extents(cr, &x0, &y0, &x1, &y1);
    // Small shapes get a narrower gleam, and from 40 on it grows no more. With a rim of 2.5, a
    // shape of 100 x 50 gives 1.25 + 2.8 = 4.05.
    const double shift = rim * 0.5 + std::min({x1 - x0, y1 - y0, 40.0}) * 0.07;
    const Colour light{1, 1, 0.95, 0.45 * strength}, shade = colour.darker(60).faded(0.22 * strength);
    for (double side : {1.0, -1.0}) {
        cairo_save(cr);
        cairo_new_path(cr);
        cairo_append_path(cr, path);
        // Keeps light and shade within the shape.
        cairo_clip(cr);
        // The rectangle is laid before the shift, so only the copy of the shape moves. By the
        // even-odd rule the copy becomes a hole in it, and what is painted is the strip of the
        // shape that the copy leaves bare.
        cairo_rectangle(cr, x0 - 99, y0 - 99, x1 - x0 + 198, y1 - y0 + 198);
        cairo_translate(cr, side * shift * 0.8, side * shift);
        cairo_append_path(cr, path);
        cairo_set_fill_rule(cr, CAIRO_FILL_RULE_EVEN_ODD);
        paint(cr, side > 0 ? light : shade);
        // Takes back clip, shift and fill rule, so the second side starts afresh.
        cairo_restore(cr);
    }
    cairo_new_path(cr);
}
