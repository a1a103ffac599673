/*
 * Lays out a text and draws its letters as quads from shared glyph pages. `layOut` keeps the
 * letters with their pens in points; the first draw after it makes the pieces, which last until
 * the view's scale or the version of the pages changes. Setting `Glyphs::scale` to 0 marks them as
 * outdated. Colours aren't part of that and are set at each draw.
 */
#include "engine/device/View.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Label.h"
#include "engine/draw/PlacedText.h"

namespace engine {

struct TextLabel::Glyphs {
    struct Placed {
        Letter letter;
        Point pen;
    };
    struct Piece {
        Quad quad;
        Texture* page;
        bool outline;
    };
    std::vector<Placed> letters;
    float fontSize = 0;

    // What is drawn, made at the first draw.
    std::vector<Piece> pieces;
    float scale = 0;  // pixels a point
    unsigned pagesVersion = 0;

    void addPieces(float outline) {
        for (auto& [letter, pen] : letters) {
            // Across, a letter may begin at a quarter of a pixel; upwards, on whole ones. A pen at
            // 10.3 with a scale of 2 is at 20.6, which becomes 20.5: whole pixel 20 and quarter 2.
            const float x = std::floor(pen.x * scale * 4 + 0.5f) / 4, y = std::round(pen.y * scale);
            const float whole = std::floor(x);
            const auto quarters = [this](float points) {
                return static_cast<uint16_t>(points * scale * 4 + 0.5f);
            };
            const GlyphImage image = imageOf({letter.glyph, letter.face, static_cast<uint8_t>((x - whole) * 4),
                                              quarters(fontSize), quarters(outline)});
            if (!image.page) continue;
            const Size size = image.part.size();
            const Point corner = Point{whole, y} + image.corner;
            Piece& piece = pieces.emplace_back(Piece{{}, image.page, outline > 0});
            // Back from pixels to points. `corner` is the upper left one, while a place starts at
            // its lower edge.
            piece.quad.setPlace(
                {corner.x / scale, (corner.y - size.height) / scale, size.width / scale, size.height / scale});
            piece.quad.setPart(image.part, image.page->size());
        }
    }

    void makePieces(float outline) {
        if (scale == View::get().scale() && pagesVersion == glyphPagesVersion()) return;
        scale = View::get().scale();
        do {
            pagesVersion = glyphPagesVersion();
            pieces.clear();
            if (outline > 0) addPieces(outline);  // the outlines of all letters lie below all letters
            addPieces(0);
            // The pages were emptied meanwhile, so the letters found before are gone.
        } while (pagesVersion != glyphPagesVersion());
    }
};

TextLabel* TextLabel::create(std::string_view text, std::string_view font, float size) {
    return create(text, font, size, {});
}

TextLabel* TextLabel::create(std::string_view text, std::string_view font, float size, Size dimensions,
                             Align align) {
    auto* label = make<TextLabel>();
    // Set directly, because `setFont` and `setDimensions` would each lay out the label at once.
    label->font_ = font;
    label->fontSize_ = size;
    label->dimensions_ = dimensions;
    label->setAlign(align);
    label->setText(text);
    return label;
}

TextLabel::TextLabel() : glyphs_(std::make_shared<Glyphs>()) {}

void TextLabel::setFont(std::string_view font, float size) {
    font_ = font;
    // The layout depends on the size but not on the font's name, so a new name alone changes
    // nothing here.
    if (size == fontSize_) return;
    fontSize_ = size;
    layOut();
}

void TextLabel::setDimensions(Size dimensions) {
    if (dimensions == dimensions_) return;
    dimensions_ = dimensions;
    layOut();
}

void TextLabel::setOutline(float points, Colour colour) {
    outlineColour_ = colour;
    // The width is part of the glyph images, the colour is not, so a new colour keeps the pieces.
    if (points == outline_) return;
    outline_ = points;
    glyphs_->scale = 0;
}

void TextLabel::layOut() {
    const PlacedText placed(text(), fontSize_, dimensions_, align());
    const float scale = scaleInto(placed.size.width);
    setContentSize(placed.size * scale);

    glyphs_->letters.clear();
    // The text was placed at its full size, so font size and pens shrink or grow together: with a
    // factor of 0.5, size 20 becomes 10 and a pen at 40 moves to 20.
    glyphs_->fontSize = fontSize_ * scale;
    glyphs_->scale = 0;
    for (const PlacedText::Character& character : placed.characters) {
        const Point pen{character.left(), character.baseline};
        // Pens come from the layout, so leaving out a character without a glyph doesn't move the
        // others.
        if (character.letter.glyph) glyphs_->letters.push_back({character.letter, pen * scale});
    }
}

void TextLabel::draw() {
    if (shownOpacity() == 0 || glyphs_->letters.empty() || !Renderer::get().ready()) return;
    glyphs_->makePieces(outline_);
    // The pieces fit the pixels as seen from the label's origin, so that has to lie on a whole
    // pixel too.
    const Transform modelView = onWholePixels(this->modelView());
    for (auto& piece : glyphs_->pieces) {
        piece.quad.setColour(piece.outline ? outlineColour_ : shownColour(), shownOpacity());
        Renderer::get().take(piece.quad, piece.page, Blend::normal(), modelView);
    }
}

}  // namespace engine
