/*
 * Finds where a named column lies in a record of fixed layout and writes text there as bytes.
 * placeOf takes a dotted name apart word by word and calls itself for nested rows, adding up the
 * offsets. writeCell chooses a writer by the column's type and writes at the pointer that its
 * caller made from such an offset. The writers return a complaint or an empty string, so the
 * caller can add the sheet and the line.
 */
#include "tools/tables/Cell.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>

namespace {

// Cuts the part before the first dot off.
std::string cutWord(std::string& name) {
    // "aiCost.2" gives "aiCost" and leaves "2". Without a dot the whole name is returned and
    // nothing is left.
    const size_t dot = std::min(name.find('.'), name.size());
    const std::string word = name.substr(0, dot);
    name.erase(0, dot + 1);
    return word;
}

std::string writeText(const Column& column, const std::string& text, char* to) {
    // The width includes the ending zero: a column of 8 bytes holds a text of 7.
    if (text.size() >= column.width) {
        return "the text takes " + std::to_string(text.size()) + " bytes, there is room for " +
               std::to_string(column.width - 1);
    }
    std::memcpy(to, text.c_str(), text.size() + 1);
    return "";
}

std::string writeReal(const std::string& text, char* to) {
    char* end = nullptr;
    const float value = std::strtof(text.c_str(), &end);
    if (*end) return "\"" + text + "\" is no number";
    std::memcpy(to, &value, sizeof value);
    return "";
}

std::string writeNumber(const Column& column, const std::string& text, char* to) {
    char* end = nullptr;
    const long long value = std::strtoll(text.c_str(), &end, 10);
    if (*end) return "\"" + text + "\" is no whole number";
    // With a width of 1, a type that begins with "i" goes from -128 to 127, another from 0 to 255.
    // The cap at 63 keeps the shifts within a long long.
    const int bits = std::min(column.width * 8, 63u);
    const bool isSigned = column.field.type[0] == 'i';
    const long long lowest = isSigned ? -(1ll << (bits - 1)) : 0;
    const long long highest = (1ull << (isSigned ? bits - 1 : bits)) - 1;
    if (value < lowest || value > highest) {
        return text + " is not between " + std::to_string(lowest) + " and " + std::to_string(highest);
    }
    std::memcpy(to, &value, column.width);
    return "";
}

}  // namespace

Place placeOf(const TableRow& row, const std::string& name) {
    std::string rest = name;
    const auto column =
        std::ranges::find(row.columns, cutWord(rest), [](const Column& c) { return c.field.name; });
    if (column == row.columns.end()) return {};
    Place place{&*column, column->offset};
    if (column->field.isArray) {
        char* end = nullptr;
        const std::string index = cutWord(rest);
        place.array = place.column;
        // Names count elements from 0, while number tells how many there are up to this one:
        // "aiCost.2" gives 3 and moves the offset by two widths.
        place.number = std::strtoul(index.c_str(), &end, 10) + 1;
        if (index.empty() || *end || place.number > column->elements) return {};
        place.offset += (place.number - 1) * column->width;
    }
    // A plain column must end the name; words left over lead nowhere.
    if (!column->part) return rest.empty() ? place : Place{};
    const Place inner = placeOf(*column->part, rest);
    // When the inner name is not found this becomes null, which marks the whole place as not
    // found. The array stays that of the outer row.
    place.column = inner.column;
    place.offset += inner.offset;
    return place;
}

std::string writeCell(const Column& column, const std::string& text, char* to) {
    if (column.field.type == "string") return writeText(column, text, to);
    if (column.field.type == "float") return writeReal(text, to);
    return writeNumber(column, text, to);
}

void writeDefaults(const TableRow& row, char* record) {
    for (const Column& column : row.columns) {
        std::string value = column.field.defaultValue;
        std::erase(value, '"');
        for (uint32_t i = 0; i < column.elements; ++i) {
            char* to = record + column.offset + i * column.width;
            // The nested row's defaults come first, so a default of the column itself is written
            // over them.
            if (column.part) writeDefaults(*column.part, to);
            if (!value.empty()) writeCell(column, value, to);
        }
    }
}
