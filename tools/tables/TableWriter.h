#pragma once

#include <filesystem>
#include <map>

#include "tools/tables/Cell.h"
#include "tools/tables/Sheet.h"

// Turns a table's sheets into the bytes of its file. A mistake in a sheet ends the program with its place.
class TableWriter {
public:
    // Reads NAME.csv, and NAME.ARRAY.csv for its arrays of parts.
    TableWriter(const TableRow& table, const std::string& name, const std::filesystem::path& folder);
    std::string write();

private:
    using Key = std::vector<std::string>;
    // Its lines belong to the table's row with the same key, one for each element.
    struct PartSheet {
        const Column* array;
        Sheet sheet;
        std::map<Key, std::vector<const Sheet::Line*>> lines;
    };

    Key keyOf(const Sheet& sheet, const Sheet::Line& line) const;
    void writeRecord(const Sheet::Line& line, char* record);
    void writeCell(const Sheet& sheet, const Sheet::Line& line, size_t cell, const Place& place, char* record);
    void writeElements(const PartSheet& parts, const Key& key, char* record);
    const Column* countOf(const Column& array) const;
    void raiseCount(const Column& array, uint32_t number, char* record);

    const TableRow& table_;
    const std::string name_;
    std::optional<Sheet> sheet_;
    std::vector<PartSheet> parts_;
    std::map<Key, int> keys_;  // and the line where each stands
};
