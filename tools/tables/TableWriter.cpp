#include "tools/tables/TableWriter.h"

#include <algorithm>
#include <cstring>

#include "tools/records/Lexer.h"

TableWriter::TableWriter(const TableRow& table, const std::string& name, const std::filesystem::path& folder)
    : table_(table), name_(name), sheet_(readSheet(folder / (name + ".csv"))) {
    for (const Column& column : table.columns) {
        if (!column.part || !column.field.isArray) continue;
        auto sheet = readSheet(folder / (name + "." + column.field.name + ".csv"));
        if (!sheet) continue;
        PartSheet& parts = parts_.emplace_back(PartSheet{&column, std::move(*sheet), {}});
        for (const auto& line : parts.sheet.lines) parts.lines[keyOf(parts.sheet, line)].push_back(&line);
    }
}

std::string TableWriter::write() {
    std::string records(table_.first * table_.size, '\0');
    if (sheet_) {
        for (const auto& line : sheet_->lines) {
            records.resize(records.size() + table_.size);
            writeRecord(line, &records[records.size() - table_.size]);
        }
    }
    for (const PartSheet& parts : parts_) {
        for (const auto& [key, lines] : parts.lines) {
            if (!keys_.contains(key))
                fail(parts.sheet.path, lines[0]->number, name_ + " has no row with this key");
        }
    }
    const int32_t head[14] = {0x5345534D, 3, static_cast<int32_t>(table_.size),
                              static_cast<int32_t>(records.size() / table_.size)};
    return std::string(reinterpret_cast<const char*>(head), sizeof head) + records;
}

TableWriter::Key TableWriter::keyOf(const Sheet& sheet, const Sheet::Line& line) const {
    Key key;
    for (const std::string& name : table_.key) {
        const auto cell = sheet.find(name);
        if (!cell) fail(sheet.path, 1, "the column " + name + " is missing");
        key.push_back(line.cells[*cell]);
    }
    return key;
}

void TableWriter::writeRecord(const Sheet::Line& line, char* record) {
    const Key key = keyOf(*sheet_, line);
    const auto [twin, isNew] = keys_.emplace(key, line.number);
    if (!isNew && !key.empty()) {
        fail(sheet_->path, line.number, "has the key of line " + std::to_string(twin->second));
    }
    writeDefaults(table_, record);
    for (size_t i = 0; i < sheet_->names.size(); ++i) {
        const Place place = placeOf(table_, sheet_->names[i]);
        writeCell(*sheet_, line, i, place, record);
        if (place.array && !line.cells[i].empty()) raiseCount(*place.array, place.number, record);
    }
    for (const PartSheet& parts : parts_) writeElements(parts, key, record);
}

void TableWriter::writeCell(const Sheet& sheet, const Sheet::Line& line, size_t cell, const Place& place,
                            char* record) {
    const std::string& name = sheet.names[cell];
    if (!place.column) fail(sheet.path, 1, "there is no column " + name);
    if (line.cells[cell].empty()) return;
    const std::string complaint = ::writeCell(*place.column, line.cells[cell], record + place.offset);
    if (!complaint.empty()) fail(sheet.path, line.number, name + ": " + complaint);
}

void TableWriter::writeElements(const PartSheet& parts, const Key& key, char* record) {
    const auto found = parts.lines.find(key);
    if (found == parts.lines.end()) return;
    const auto& lines = found->second;
    const Column& array = *parts.array;
    if (lines.size() > array.elements) {
        fail(parts.sheet.path, lines[array.elements]->number,
             "there is room for " + std::to_string(array.elements) + " elements");
    }
    raiseCount(array, lines.size(), record);
    uint32_t number = array.elements;
    if (const Column* count = countOf(array)) {
        number = 0;
        std::memcpy(&number, record + count->offset, count->width);
    }
    for (uint32_t i = 0; i < std::min(number, array.elements); ++i) {
        const Sheet::Line& line = *lines[std::min<size_t>(i, lines.size() - 1)];
        char* element = record + array.offset + i * array.width;
        for (size_t cell = 0; cell < parts.sheet.names.size(); ++cell) {
            const std::string& name = parts.sheet.names[cell];
            if (std::ranges::find(table_.key, name) != table_.key.end()) continue;
            writeCell(parts.sheet, line, cell, placeOf(*array.part, name), element);
        }
    }
}

const Column* TableWriter::countOf(const Column& array) const {
    const auto count =
        std::ranges::find(table_.columns, array.field.count, [](const Column& c) { return c.field.name; });
    return count == table_.columns.end() ? nullptr : &*count;
}

// A count that the sheet doesn't name follows from the elements that are there.
void TableWriter::raiseCount(const Column& array, uint32_t number, char* record) {
    const Column* count = countOf(array);
    if (!count || sheet_->find(count->field.name)) return;
    uint32_t before = 0;
    std::memcpy(&before, record + count->offset, count->width);
    number = std::max(before, number);
    std::memcpy(record + count->offset, &number, count->width);
}
