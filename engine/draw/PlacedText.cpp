/*
 * Breaks a text into lines and gives each character its place. Characters are stored in the order
 * of reading, while the pen walks through each line from left to right in the order that
 * `ReadingOrder` finds. Lines are cut to the height first, then missing dimensions are filled in
 * from the lines that are left, and only then can they be aligned.
 */
#include "engine/draw/PlacedText.h"

#include "engine/draw/ReadingOrder.h"
#include "engine/draw/TextLayout.h"

namespace engine {

PlacedText::PlacedText(std::string_view text, float fontSize, Size dimensions, Align align) : size(dimensions) {
    std::u32string order = charactersOf(text);
    // May replace characters in `order` by joined forms, so it has to run before letters and
    // advances are looked up.
    const ReadingOrder reading(order);
    std::vector<float> advances;
    characters.reserve(order.size() + 1);
    for (char32_t c : order) {
        characters.push_back({.letter = letterOf(c)});
        advances.push_back(characters.back().letter.advance * fontSize);
    }
    characters.emplace_back();

    auto lines = breakLines(order, advances, dimensions.width);
    const float height = std::max(1.f, std::ceil(lineHeight * fontSize));
    if (dimensions.height > 0) {
        // Rounds to the nearest number of lines, but keeps room for one: a height of 50 with lines
        // of 20 gives 2.5, so three lines stay.
        const auto fitting = static_cast<size_t>(std::max(1.f, std::round(dimensions.height / height)));
        lines.resize(std::min(lines.size(), fitting));
    }
    if (size.height <= 0) size.height = height * static_cast<float>(lines.size());
    if (size.width <= 0) {
        for (const TextLine& line : lines) size.width = std::max(size.width, line.width);
    }

    // y grows upwards: the first line hangs from the top, and each further one lies `height`
    // lower.
    float top = size.height;
    for (size_t number = 0; number < lines.size(); ++number, top -= height) {
        const TextLine& line = lines[number];
        const float room = size.width - line.width, place = top - baseline * fontSize;
        float pen = align == Align::left ? 0 : align == Align::centre ? room / 2 : room;
        float end = pen;
        for (size_t i : reading.fromLeft(line.begin, line.end)) {
            const float left = std::exchange(pen, pen + advances[i]);
            const bool isFromRight = reading.isFromRight(i);
            // `pen` has already moved on to the right edge, so a character read from the right
            // begins there and ends at `left`.
            characters[i] = {characters[i].letter, isFromRight ? pen : left, isFromRight ? left : pen, place};
        }
        // The end of the last character read, which in Hebrew is its left side. An empty line
        // keeps the pen's starting point.
        if (line.end > line.begin) end = characters[line.end - 1].end;
        // Line feeds, blanks at which a line is broken, and what has no room: none of them is drawn.
        const size_t next = number + 1 < lines.size() ? lines[number + 1].begin : characters.size();
        // They get no letter and no width. If one line covers places 0 and 1 and the next begins
        // at 3, place 2 stands where character 1 ends. After the last line this reaches to the
        // additional character at the text's end.
        std::fill(characters.begin() + static_cast<ptrdiff_t>(line.end),
                  characters.begin() + static_cast<ptrdiff_t>(next), Character{{}, end, end, place});
    }
}

}  // namespace engine
