#include "tools/records/Writer.h"

namespace {

bool isText(const Column& column) {
    return column.field.type == "string";
}

std::string memberOf(const Column& column) {
    const Field& field = column.field;
    const Number* number = numberNamed(field.type);
    std::string text = "    " + std::string(number ? number->cppType : isText(column) ? "char" : field.type);
    text += " " + field.name;
    if (field.isArray) text += "[" + std::to_string(column.elements) + "]";
    // One byte more than in the file, so that a text of the full width ends too.
    if (isText(column)) text += "[" + std::to_string(column.width + 1) + "]";
    if (!field.defaultValue.empty()) {
        text += " = " + field.defaultValue;
    } else if (!column.part) {
        text += field.isArray || isText(column) ? " = {}" : " = 0";
    }
    return text + ";\n";
}

std::string keyOf(const TableRow& row) {
    std::string columns;
    for (const std::string& name : row.key) columns += (columns.empty() ? "" : ", ") + name;
    return "    tables::Key<" + std::to_string(row.key.size()) + "> key() const { return {" + columns + "}; }\n";
}

std::string conditionOf(const TableRow& row) {
    std::string text = row.version.empty() ? "" : std::string("row.") + row.version + " <= tables::newestVersion";
    if (!row.deciding.empty())
        text += std::string(text.empty() ? "row." : " && row.") + row.deciding + " " + row.condition;
    return text.empty() ? "true" : text;
}

std::string structOf(const TableRow& row) {
    std::string text = "\nstruct " + row.name + " {\n";
    text += "    static constexpr const tables::Layout& layout = " + row.name + "Layout;\n";
    for (const Column& column : row.columns) text += memberOf(column);
    if (!row.tables.empty()) {
        text += "\n    static constexpr const char* file = \"Table/" + row.tables.front() + ".bin\";\n";
        text += "    static constexpr const tables::Kind& kind = " + row.name + "Kind;\n";
        if (!row.key.empty()) text += keyOf(row);
    }
    return text + "};\n";
}

// How all rows of a table are chosen and ordered.
std::string kindOf(const TableRow& row) {
    const std::string self = "    const auto& row = *static_cast<const " + row.name + "*>(self);\n";
    std::string key, text;
    for (size_t i = 0; i < row.key.size(); ++i)
        key += "    key[" + std::to_string(i) + "] = row." + row.key[i] + ";\n";
    const std::string keyName = row.key.empty() ? "nullptr" : "keyOf" + row.name;
    if (!key.empty())
        text += "static void " + keyName + "(const void* self, int64_t* key) {\n" + self + key + "}\n";
    const std::string condition = conditionOf(row);
    text += "static bool counts" + row.name + "(const void*" + (condition == "true" ? "" : " self") + ") {\n";
    if (condition != "true") text += self;
    text += "    return " + condition + ";\n}\n";
    return text + "constinit const tables::Kind " + row.name + "Kind = {.layout = &" + row.name +
           "Layout, .firstRecord = " + std::to_string(row.first) +
           ", .isReversed = " + (row.isReversed ? "true" : "false") +
           ", .keyColumns = " + std::to_string(row.key.size()) + ", .key = " + keyName + ", .counts = counts" +
           row.name + "};\n";
}

std::string layoutOf(const TableRow& row, const Column& column) {
    std::string text = "    {.place = " + std::to_string(column.offset);
    auto add = [&](const char* name, const std::string& value) {
        text += std::string(", .") + name + " = " + value;
    };
    add("offset", "offsetof(" + row.name + ", " + column.field.name + ")");
    add("width", std::to_string(column.width));
    if (column.elements != 1) add("elements", std::to_string(column.elements));
    if (isText(column)) add("isText", "true");
    if (column.part) add("part", "&" + column.part->name + "Layout");
    if (column.field.limit) {
        add("limit", std::to_string(column.field.limit));
        if (column.field.type[0] == 'i') add("isSigned", "true");
    }
    return text + "},\n";
}

}  // namespace

std::string tableHeaderOf(const File& file) {
    std::string text = "// Written from " + file.path + ", which is the place for changes.\n#pragma once\n\n";
    text += "#include \"data/TableRow.h\"\n";
    for (const File* used : file.uses) text += "#include \"" + used->path + ".h\"\n";
    text += "\n";
    for (const TableRow* row : file.rows) {
        text += "extern const tables::Layout " + row->name + "Layout;\n";
        if (!row->tables.empty()) text += "extern const tables::Kind " + row->name + "Kind;\n";
    }
    for (const TableRow* row : file.rows) text += structOf(*row);
    return text;
}

std::string tableSourceOf(const File& file) {
    std::string text = "// Written from " + file.path + ".\n#include \"" + file.path + ".h\"\n";
    for (const TableRow* row : file.rows) {
        text += "\nstatic constexpr tables::Column columnsOf" + row->name + "[] = {\n";
        for (const Column& column : row->columns) text += layoutOf(*row, column);
        text += "};\nconstinit const tables::Layout " + row->name +
                "Layout = {.size = " + std::to_string(row->size) + ", .memory = sizeof(" + row->name +
                "), .columns = columnsOf" + row->name + "};\n";
        if (!row->tables.empty()) text += kindOf(*row);
    }
    return text;
}
