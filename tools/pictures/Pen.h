#pragma once

#include <random>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>

#include "tools/pictures/Paint.h"
#include "tools/pictures/Surface.h"
#include "tools/script/Script.h"

// The block or tower that was drawn last: roof, windows, door and signs go onto it. In tiles from the footprint's
// lower corner, a to the upper left, b to the upper right; heights in points.
struct Body {
    double a0 = 0, b0 = 0, a1 = 1, b1 = 1, bottom = 0, top = 0;
    bool round = false;
};

// What all parts of one picture share.
struct Stage {
    double w = 0, l = 0;  // the footprint in tiles, when there is one
    Point foot;           // its lower corner
    Body body;
    std::mt19937 random;
    bool isBroken = false;  // Cairo refused something, and draws nothing more

    Point at(double a, double b, double up = 0) const {
        return {foot.x + 20 * (b - a), foot.y - 10 * (a + b) - up};
    }
    double chance(double from, double to) { return std::uniform_real_distribution<>(from, to)(random); }
};

// Draws one line of a description. The functions of the parts take the line's words and options from it, one after
// the other.
class Pen {
public:
    Pen(const Book& book, const Line& line, const Values& values, Stage& stage, cairo_t* cr)
        : Pen(book, line, line.inside, values, stage, cr) {}
    void draw();

    cairo_t* const cr;
    Stage& stage;

    // The next word. A missing one is a complaint, unless `more` was asked before.
    double number();
    std::string word();
    Colour colour();
    bool more() const { return next_ < words_.size(); }

    // An option, as in size=3.
    double number(std::string_view option, double otherwise);
    std::string word(std::string_view option, std::string_view otherwise);
    Colour colour(std::string_view option, Colour otherwise);
    bool is(std::string_view option, bool otherwise = false);  // "no" and 0 are false

    // Draws what follows in the line, as `star 5 red` in `at 10 20 star 5 red`, or the lines inside.
    void drawInside(const Values& more = {});
    Surface picture();  // the inside on a surface of its own, in the same place
    void put(const Surface& surface, double right = 0, double down = 0, double opacity = 1);  // in points

    // Fills the present path like a toy: lit from the upper left, with a soft rim in its own colour. Options:
    // line = width of the rim, plain = one flat colour, gleam = strength of the light.
    void fill(Colour colour);
    void complain(const std::string& what) const;

private:
    Pen(const Book& book, const Line& line, const std::vector<Line>& inside, const Values& values, Stage& stage,
        cairo_t* cr);
    void drawDefinition(const Line& definition);
    void drawLines(const std::vector<Line>& lines, const Values& values);
    void drawInside(const Values& values, cairo_t* onto);
    void warnOfUnused() const;
    void warnOfBreak();
    void addGleam(cairo_path_t* path, Colour colour, double strength, double rim);
    Colour parse(const std::string& text) const;

    const Book& book_;
    const Line& line_;
    const std::vector<Line>& inside_;
    Values values_;
    std::string name_;
    std::vector<std::string> words_;
    Values options_;
    std::set<std::string, std::less<>> used_;
    Line nested_;  // the part that stands behind this one's own words in the same line: it gets the lines inside
    size_t next_ = 0;
};

struct Part {
    void (*draw)(Pen&);
    int wordsBeforeNested = -1;  // for parts that place another one: at X Y PART ...
};
using Parts = std::unordered_map<std::string_view, Part>;

// Each file in parts/ adds its own parts.
void addBasicParts(Parts& parts);
void addWallParts(Parts& parts);
void addRoofParts(Parts& parts);
void addGardenParts(Parts& parts);
void addSceneParts(Parts& parts);
const Parts& allParts();
