/*
 * Reads the text form of a .fnt file line by line into a picture and a table of glyphs, and shares
 * the result between callers. `load` first looks for a living font under the file's full path;
 * only without one does it call `readFont`, which takes each line apart with `FontLine`. The table
 * in `load` holds weak pointers, so a font lives only as long as someone outside holds it.
 */
#include "engine/draw/BitmapFont.h"

#include <cstdlib>

#include "engine/core/Log.h"
#include "engine/device/Files.h"

namespace engine {
namespace {

// One line of the file: a word, then key=value pairs. A value with blanks stands in quotes.
class FontLine {
public:
    explicit FontLine(std::string_view line) : line_(line) {}

    std::string_view word() const { return line_.substr(0, line_.find(' ')); }
    // A hit counts only with a blank before it and `=` right after it. In `char id=65 xoffset=2
    // x=10`, the key `x` first meets `xoffset`, refuses it for the `o`, and goes on to 10. A
    // missing key gives an empty text, which becomes 0 as a number.
    std::string_view text(std::string_view key) const {
        for (size_t at = line_.find(key); at != line_.npos; at = line_.find(key, at + 1)) {
            const size_t equals = at + key.size();
            if (at == 0 || line_[at - 1] != ' ' || equals >= line_.size() || line_[equals] != '=') continue;
            const std::string_view value = line_.substr(equals + 1);
            return value.starts_with('"') ? value.substr(1, value.find('"', 1) - 1)
                                          : value.substr(0, value.find(' '));
        }
        return {};
    }
    char32_t character(std::string_view key) const {
        return static_cast<char32_t>(std::strtol(std::string(text(key)).c_str(), nullptr, 10));
    }
    float number(std::string_view key) const { return std::strtof(std::string(text(key)).c_str(), nullptr); }

private:
    std::string_view line_;
};

std::shared_ptr<BitmapFont> readFont(const std::string& path) {
    const auto bytes = Files::get().read(path);
    auto font = std::make_shared<BitmapFont>();
    std::string_view rest = bytes ? std::string_view(*bytes) : std::string_view();
    while (!rest.empty()) {
        const size_t end = std::min(rest.find_first_of("\r\n"), rest.size());
        const FontLine line(rest.substr(0, end));
        // With `\r\n` the cut falls between the two, and the empty line that follows matches no
        // word. The last line may lack its end, hence both limits.
        rest.remove_prefix(std::min(end + 1, rest.size()));
        if (line.word() == "common") {
            font->lineHeight = line.number("lineHeight");
        } else if (line.word() == "page") {
            font->picture = TextureCache::get().add(besideFile(path, line.text("file")));
            if (!font->picture) return nullptr;
        } else if (line.word() == "char") {
            font->glyphs[line.character("id")] = {
                {line.number("x"), line.number("y"), line.number("width"), line.number("height")},
                {line.number("xoffset"), line.number("yoffset")},
                line.number("xadvance")};
        }
    }
    if (font->picture && !font->glyphs.empty()) return font;
    bytes ? log("Broken bitmap font: %s", path.c_str()) : logMissing("bitmap font", path);
    return nullptr;
}

}  // namespace

std::shared_ptr<const BitmapFont> BitmapFont::load(std::string_view file) {
    static auto& fonts = *new std::map<std::string, std::weak_ptr<const BitmapFont>>;
    const std::string path = Files::get().fullPath(file);
    auto& known = fonts[path.empty() ? std::string(file) : path];
    if (auto font = known.lock()) return font;
    const std::shared_ptr<const BitmapFont> font = readFont(path.empty() ? std::string(file) : path);
    // After a failed load this pointer is empty, so the next call reads the file again.
    known = font;
    return font;
}

}  // namespace engine
