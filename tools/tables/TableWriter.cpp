/*
 * Builds a table's file in memory from its sheets, folder by folder. The records lie one behind
 * another in a single string, and rows_ leads from a key to the offset of its record, which is how
 * a later folder changes an earlier row. Rows are read before array elements, because elements are
 * put into rows that must already exist. file then puts a head before the finished records.
 */
#include "tools/tables/TableWriter.h"

#include <algorithm>
#include <cstring>

#include "tools/records/Lexer.h"

// The places stand in the order of the sheet's names and so of the cells. An empty cell leaves the
// record as it is, with its default or the value of an earlier folder.
static void writeLine(const Sheet& sheet, const Sheet::Line& line, const std::vector<Place>& places, char* to) {
    for (size_t i = 0; i < places.size(); ++i) {
        if (!places[i].column || line.cells[i].empty()) continue;
        const std::string complaint = writeCell(*places[i].column, line.cells[i], to + places[i].offset);
        if (!complaint.empty()) fail(sheet.path, line.number, sheet.names[i] + ": " + complaint);
    }
}

// What stands before the first row that counts is a heading that nobody reads.
TableWriter::TableWriter(const TableRow& table, const std::string& name)
    : table_(table), name_(name), records_(table.first * table.size, '\0') {}

void TableWriter::read(const std::filesystem::path& folder) {
    if (const auto sheet = readSheet(folder / (name_ + ".csv"))) readRows(*sheet);
    for (const Column& column : table_.columns) {
        if (!column.part || !column.field.isArray) continue;
        const auto sheet = readSheet(folder / (name_ + "." + column.field.name + ".csv"));
        if (sheet) readElements(*sheet, column);
    }
}

std::string TableWriter::file() const {
    // The head has 14 numbers of 4 bytes, 56 bytes in all, and those not given are zero. The row
    // count includes the heading: with first at 2 and three rows from the sheets it is 5.
    const int32_t head[14] = {0x5345534D, 3, static_cast<int32_t>(table_.size),
                              static_cast<int32_t>(records_.size() / table_.size)};
    return std::string(reinterpret_cast<const char*>(head), sizeof head) + records_;
}

void TableWriter::readRows(const Sheet& sheet) {
    std::vector<Place> places;
    for (const std::string& name : sheet.names) {
        places.push_back(placeOf(table_, name));
        if (!places.back().column) fail(sheet.path, 1, "there is no column " + name);
    }
    // Holds the keys of this sheet only: the same key twice in one sheet is a mistake, but in a
    // later folder it means a change.
    std::map<Key, int> lines;
    for (const Sheet::Line& line : sheet.lines) {
        const Key key = keyOf(sheet, line);
        const auto [twin, isNew] = lines.emplace(key, line.number);
        if (!isNew && !key.empty()) {
            fail(sheet.path, line.number, "has the key of line " + std::to_string(twin->second));
        }
        // A table without key columns has an empty key for every line, so each line adds a row.
        if (key.empty() || !rows_.contains(key)) {
            // The old end of the records is where the new row begins. Offsets are kept, not
            // pointers, because growing the string may move it.
            rows_[key] = records_.size();
            records_.resize(records_.size() + table_.size);
            writeDefaults(table_, &records_[rows_[key]]);
        }
        char* record = &records_[rows_[key]];
        writeLine(sheet, line, places, record);
        // This comes after the cells are written, so that a count given in the sheet is raised
        // when it is too small. A filled "aiCost.2" needs a count of at least 3.
        for (size_t i = 0; i < places.size(); ++i) {
            if (places[i].array && !line.cells[i].empty()) raiseCount(*places[i].array, places[i].number, record);
        }
    }
}

void TableWriter::readElements(const Sheet& sheet, const Column& array) {
    std::vector<Place> places;
    for (const std::string& name : sheet.names) {
        const bool isKey = std::ranges::count(table_.key, name);
        // Key columns only tell which row an element belongs to; their empty place makes writeLine
        // pass over them.
        places.push_back(isKey ? Place{} : placeOf(*array.part, name));
        if (!isKey && !places.back().column) fail(sheet.path, 1, "there is no column " + name);
    }
    // Counts the lines of each key in this sheet, so a later folder begins again at the first
    // element.
    std::map<Key, uint32_t> numbers;
    for (const Sheet::Line& line : sheet.lines) {
        const Key key = keyOf(sheet, line);
        const auto row = rows_.find(key);
        if (row == rows_.end()) fail(sheet.path, line.number, name_ + " has no row with this key");
        const uint32_t number = numbers[key]++;
        // With room for 4 elements the lines of a key get 0 to 3, and a fifth ends here.
        if (number == array.elements) {
            fail(sheet.path, line.number, "there is room for " + std::to_string(number) + " elements");
        }
        char* record = &records_[row->second];
        raiseCount(array, number + 1, record);
        // The line's values also hold for all elements after this one, until another line gives theirs.
        for (uint32_t i = number; i < array.elements; ++i) {
            char* element = record + array.offset + i * array.width;
            // Columns without a default are not touched by writeDefaults, so values from the line
            // before would stay without this.
            std::memset(element, 0, array.width);
            writeDefaults(*array.part, element);
            writeLine(sheet, line, places, element);
        }
    }
}

TableWriter::Key TableWriter::keyOf(const Sheet& sheet, const Sheet::Line& line) const {
    Key key;
    for (const std::string& name : table_.key) {
        const auto cell = sheet.find(name);
        if (!cell) fail(sheet.path, 1, "the column " + name + " is missing");
        // Keys are compared as text: "1" and "01" are different rows.
        key.push_back(line.cells[*cell]);
    }
    return key;
}

// An array's count is never less than the elements that the sheets give it.
void TableWriter::raiseCount(const Column& array, uint32_t number, char* record) const {
    const auto count = std::ranges::find(table_.columns, array.field.count, [](auto& c) { return c.field.name; });
    if (count == table_.columns.end()) return;
    // Must start at zero, because a count narrower than 4 bytes fills only some of it.
    uint32_t given = 0;
    std::memcpy(&given, record + count->offset, count->width);
    given = std::max(given, number);
    std::memcpy(record + count->offset, &given, count->width);
}
