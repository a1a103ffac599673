#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Node.h"
#include "engine/draw/Renderer.h"

namespace engine {

struct BitmapFont;

enum class Align { left, centre, right };

// What text labels and bitmap-font labels share. The content size is right at once after each change, off stage
// and without a window too.
class Label : public Node {
public:
    const std::string& text() const { return text_; }  // exactly as set
    void setText(std::string_view text);
    Align align() const { return align_; }
    void setAlign(Align align);
    // As wide as this at most: a longer text gets smaller letters. 0 = as wide as it is.
    void setRoom(float width);

protected:
    Label();
    float scaleInto(float textWidth) const { return room_ > 0 && textWidth > room_ ? room_ / textWidth : 1; }
    virtual void layOut() = 0;  // measures, sets the content size and places the letters anew
    float startOf(float lineWidth, float width) const;  // where the alignment lets a line begin

private:
    std::string text_;
    Align align_ = Align::left;
    float room_ = 0;
};

// Text in the scalable fonts of engine/draw/Fonts.h; the font's name makes no difference. Width 0 = as wide as
// the text; height 0 = as high as its lines.
class TextLabel : public Label {
public:
    static TextLabel* create(std::string_view text, std::string_view font, float size);
    static TextLabel* create(std::string_view text, std::string_view font, float size, Size dimensions,
                             Align align = Align::left);
    TextLabel();

    const std::string& fontName() const { return font_; }
    float fontSize() const { return fontSize_; }
    void setFont(std::string_view font, float size);
    Size dimensions() const { return dimensions_; }
    void setDimensions(Size dimensions);
    void setOutline(float points, Colour colour);  // 0 = none

    void draw() override;

private:
    void layOut() override;
    struct Glyphs;
    std::shared_ptr<Glyphs> glyphs_;
    std::string font_;
    float fontSize_ = 20, outline_ = 0;
    Colour outlineColour_;
    Size dimensions_;
};

// Text in a bitmap font (.fnt). A glyph that the font lacks is skipped.
class FontLabel : public Label {
public:
    static FontLabel* create(std::string_view text, std::string_view fontFile);

    const std::string& fontFile() const { return fontFile_; }
    bool setFontFile(std::string_view fontFile);  // false when it is missing; the old one stays
    void setKerning(float extra);
    void setWidth(float width);  // wraps there; 0 = one line

    void draw() override;

private:
    void layOut() override;
    std::shared_ptr<const BitmapFont> font_;
    std::vector<Quad> quads_;
    std::string fontFile_;
    float kerning_ = 0, width_ = 0;
};

}  // namespace engine
