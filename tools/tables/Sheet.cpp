/*
 * Reads a csv file whole and splits it into names and lines of cells. readSheet asks a Reader for
 * one line after another: the first gives the names, and the others are filled up to the same
 * number of cells, so a position from find fits every line. The Reader moves one position through
 * the text and counts the lines beside it, which lets a mistake be reported with its place.
 */
#include "tools/tables/Sheet.h"

#include <algorithm>
#include <fstream>
#include <sstream>

#include "tools/records/Lexer.h"

namespace {

class Reader {
public:
    Reader(const std::string& path, std::string text) : path_(path), text_(std::move(text)) {}

    // The next line; nothing at the end of the file.
    std::optional<Sheet::Line> line() {
        skipComments();
        if (at_ == text_.size()) return {};
        // The number is taken before the cell is read, since braces evaluate from left to right. A
        // quoted cell with line breaks would otherwise move it on.
        Sheet::Line line{number_, {cell()}};
        while (accept(',')) line.cells.push_back(cell());
        accept('\r');
        if (!accept('\n') && at_ < text_.size()) fail(path_, number_, "a comma is missing after a quoted cell");
        ++number_;
        return line;
    }

private:
    void skipComments() {
        // Empty lines are skipped like comments, but still counted.
        while (at_ < text_.size() && std::string("#\r\n").find(text_[at_]) != std::string::npos) {
            // When the last line has no line break, the minimum puts the position exactly at the
            // end of the text.
            at_ = std::min(text_.find('\n', at_), text_.size() - 1) + 1;
            ++number_;
        }
    }

    std::string cell() {
        if (accept('"')) return quoted();
        const size_t end = std::min(text_.find_first_of(",\r\n", at_), text_.size());
        const std::string cell = text_.substr(at_, end - at_);
        at_ = end;
        return cell;
    }

    // Two quotes inside stand for one.
    std::string quoted() {
        const int begin = number_;
        std::string cell;
        while (true) {
            const size_t end = text_.find('"', at_);
            if (end == std::string::npos) fail(path_, begin, "a quoted cell does not end");
            cell += text_.substr(at_, end - at_);
            at_ = end + 1;
            // A second quote right behind the first continues the cell: "say ""hi""" is read as
            // say "hi".
            if (!accept('"')) break;
            cell += '"';
        }
        // Line breaks inside the quotes belong to the cell, but must be counted for the numbers of
        // later lines to be right.
        number_ += std::ranges::count(cell, '\n');
        return cell;
    }

    bool accept(char letter) {
        if (at_ == text_.size() || text_[at_] != letter) return false;
        ++at_;
        return true;
    }

    const std::string path_;
    const std::string text_;
    size_t at_ = 0;
    int number_ = 1;
};

}  // namespace

std::optional<size_t> Sheet::find(const std::string& name) const {
    const auto found = std::ranges::find(names, name);
    if (found == names.end()) return {};
    return found - names.begin();
}

std::optional<Sheet> readSheet(const std::filesystem::path& path) {
    std::ifstream file(path);
    if (!file) return {};
    std::stringstream text;
    text << file.rdbuf();
    Reader reader(path, text.str());
    Sheet sheet{path, {}, {}};
    auto names = reader.line();
    if (!names) fail(path, 1, "the line with the columns' names is missing");
    sheet.names = std::move(names->cells);
    while (auto line = reader.line()) {
        if (line->cells.size() > sheet.names.size()) fail(path, line->number, "more cells than columns");
        // A short line gets empty cells at its end, so code that goes through the names can index
        // the cells without a check.
        line->cells.resize(sheet.names.size());
        sheet.lines.push_back(std::move(*line));
    }
    return sheet;
}
