/*
 * Lays out a text in the glyphs of a bitmap font and draws one quad for each letter that has
 * pixels. A change of font, kerning or width runs `layOut`, which builds the quads anew in the
 * label's own coordinates; `draw` adds colour, opacity and the matrix. Until a font is loaded
 * there are no quads.
 */
#include "engine/draw/BitmapFont.h"
#include "engine/draw/Label.h"
#include "engine/draw/TextLayout.h"

namespace engine {

FontLabel* FontLabel::create(std::string_view text, std::string_view fontFile) {
    auto* label = make<FontLabel>();
    label->setFontFile(fontFile);
    label->setText(text);
    return label;
}

bool FontLabel::setFontFile(std::string_view fontFile) {
    if (font_ && fontFile == fontFile_) return true;
    auto font = BitmapFont::load(fontFile);
    // After a failed load, the old font, its name and its layout stay as they are.
    if (!font) return false;
    font_ = std::move(font);
    fontFile_ = fontFile;
    layOut();
    return true;
}

void FontLabel::setKerning(float extra) {
    if (extra == kerning_) return;
    kerning_ = extra;
    layOut();
}

void FontLabel::setWidth(float width) {
    if (width == width_) return;
    width_ = width;
    layOut();
}

void FontLabel::layOut() {
    quads_.clear();
    if (!font_) return;
    std::u32string characters = charactersOf(text());
    // The calls of `at` below rely on this: what is left has a glyph or is a line break.
    std::erase_if(characters, [this](char32_t c) { return c != '\n' && !font_->glyphs.contains(c); });
    std::vector<float> advances;
    for (char32_t c : characters) advances.push_back(c == '\n' ? 0 : font_->glyphs.at(c).advance + kerning_);
    // The kerning stands between letters, not after the last one.
    auto lines = breakLines(characters, advances, width_ > 0 ? width_ + kerning_ : 0);
    Size size{width_, font_->lineHeight * static_cast<float>(lines.size())};
    for (auto& line : lines) {
        // Three letters that advance by 10 with kerning 2 sum up to 36 but fill only 34. That is
        // why `breakLines` got the kerning on top of the width.
        if (line.end > line.begin) line.width -= kerning_;
        if (width_ <= 0) size.width = std::max(size.width, line.width);
    }
    const float scale = scaleInto(size.width);
    setContentSize(size * scale);

    float top = size.height;
    for (auto& line : lines) {
        float x = startOf(line.width, size.width);
        // The pen moves in the loop's head, so that a blank, which is skipped below, still takes
        // its room.
        for (size_t i = line.begin; i < line.end; x += advances[i++]) {
            const BitmapFont::Glyph& glyph = font_->glyphs.at(characters[i]);
            const Size part = glyph.part.size();
            if (glyph.part.empty()) continue;
            Quad& quad = quads_.emplace_back();
            // y goes up here, but the glyph's offset goes down: with top 40, offset 5 and height
            // 20, the lower edge is at 15.
            const Point corner = Point{x + glyph.offset.x, top - glyph.offset.y - part.height} * scale;
            quad.setPlace({corner, part * scale});
            quad.setPart(glyph.part, font_->picture->size());
        }
        top -= font_->lineHeight;
    }
}

void FontLabel::draw() {
    if (quads_.empty() || shownOpacity() == 0) return;
    const Transform modelView = onWholePixels(this->modelView());
    for (Quad& quad : quads_) {
        quad.setColour(shownColour(), shownOpacity());
        Renderer::get().take(quad, font_->picture, Blend::normal(), modelView);
    }
}

}  // namespace engine
