#pragma once

#include <filesystem>
#include <map>

#include "tools/tables/Cell.h"
#include "tools/tables/Sheet.h"

// Turns a table's sheets into the bytes of its file. A mistake in a sheet ends the program with its place.
class TableWriter {
public:
    TableWriter(const TableRow& table, const std::string& name);

    // Takes the rows of NAME.csv and the elements of their arrays from NAME.ARRAY.csv. Where an earlier folder had
    // a row with the same key, the cells that are filled here replace its own.
    void read(const std::filesystem::path& folder);
    std::string file() const;

private:
    using Key = std::vector<std::string>;

    void readRows(const Sheet& sheet);
    void readElements(const Sheet& sheet, const Column& array);
    Key keyOf(const Sheet& sheet, const Sheet::Line& line) const;
    void raiseCount(const Column& array, uint32_t number, char* record) const;

    const TableRow& table_;
    const std::string name_;
    std::string records_;
    std::map<Key, size_t> rows_;  // where each begins in the records
};
