#pragma once

#include <string>

#include "tools/records/Model.h"

// Where a sheet's column goes in a record.
struct Place {
    const Column* column = nullptr;
    uint32_t offset = 0;
    // For a column inside an array of the record: the array, and how many elements it has up to this one.
    const Column* array = nullptr;
    uint32_t number = 0;
};

// Finds "dwID", "aiCost.2" and "astInput.0.dwItemID" in a row. The place has no column when the name leads
// nowhere.
Place placeOf(const TableRow& row, const std::string& name);

// Writes a cell's text as the column's type says. Returns what is wrong with it, or nothing.
std::string writeCell(const Column& column, const std::string& text, char* to);

// Fills a record with its columns' default values.
void writeDefaults(const TableRow& row, char* record);
