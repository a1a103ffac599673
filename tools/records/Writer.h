#pragma once

#include <string>

#include "tools/records/Model.h"

// The C++ of one file: structs for its users, and the constant layouts that the interpreter reads.
std::string headerOf(const File& file, const Model& model);
std::string sourceOf(const File& file, const Model& model);
// The C++ header of a file of tables.
std::string tableHeaderOf(const File& file);
std::string tableSourceOf(const File& file);
// Lists all records and unions.
std::string registryOf(const Model& model);
