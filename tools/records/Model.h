#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <string>
#include <vector>

// What the .records files declare. The parser fills it, `resolve` checks it and adds what follows from all files
// together, the writers only read.

struct File;
struct Record;
struct Union;

struct Field {
    std::string type;  // as written
    std::string name;
    uint32_t capacity = 1;
    bool isArray = false;  // declared with brackets; texts aren't arrays
    std::string count;     // the field that holds the number of elements
    std::string presence;  // the field that tells whether it is there at all
    int since = 1;
    std::string defaultValue;  // a number, or a text with its quotes
    std::string print = "usual";
    int line = 0;

    const Record* record = nullptr;  // resolved from the type, when it names one
    const Union* oneOf = nullptr;
    int governor = -1;   // index of the field that holds its count, presence or selector
    uint32_t limit = 0;  // of a count: the most that it may say
};

struct Arm {
    int64_t selector;
    Field field;
    const File* file;
    bool isOwn = true;  // else `extend union` or `message` has added it
};

// What records and unions share.
struct Type {
    std::string space;
    std::string name;
    const File* file;
    int line;
    // In memory. Exact or, on machines with a weaker alignment, too large.
    uint32_t size = 0;
    uint32_t alignment = 1;

    std::string fullName() const { return space + "::" + name; }
};

struct Record : Type {
    int since = 1;
    int messageId = 0;
    std::vector<Field> fields{};

    int complete = 1;         // the version from which on all of its fields travel
    uint32_t packedSize = 0;  // on the wire, when it is nothing but single numbers; else 0
    bool hasDefaults = false;
};

struct Union : Type {
    std::string selector{};
    std::vector<Arm> arms{};
    bool isOpen = false;  // has arms that it doesn't declare itself
};

struct Enum {
    std::string space;
    std::string name;
    std::vector<std::pair<std::string, std::string>> values;
};

// The arms that a file adds to a union, which may be declared anywhere.
struct Extension {
    std::string space;
    std::string name;
    std::vector<Arm> arms;
    int line;
    const Union* oneOf = nullptr;  // resolved from the name
};

struct TableRow;

// A column lies in the file where its declaration says.
struct Column {
    uint32_t offset;
    Field field;            // of a text, the capacity is its width
    uint32_t elements = 1;  // of an array
    uint32_t width = 0;     // of one element in the file
    const TableRow* part = nullptr;
};

// The records of one or more table files, or a part of such records.
struct TableRow {
    std::string name{};  // of the struct
    const File* file;
    int line;
    uint32_t size = 0;  // in the file
    std::vector<Column> columns{};

    std::vector<std::string> tables{};  // the files with such records; none for a part
    std::vector<std::string> key{};
    std::string version{};    // the column that tells from which version of the game on a record counts
    std::string deciding{};   // the column that decides whether a record counts
    std::string condition{};  // what it has to be: "> 0" or "!= 0"
    int first = 1;            // the first record that counts; the ones before are headings
    bool isReversed = false;  // the last record comes first
};

struct File {
    std::string path;  // from the root of the sources, as in "protocol/Town.records"
    std::vector<Enum> enums;
    std::vector<const Type*> types;  // in the order in which they were declared
    std::vector<Extension> extensions;
    std::vector<const File*> uses;  // files whose records stand inside this one's
    std::vector<const TableRow*> rows;
};

struct Model {
    std::deque<File> files;
    std::deque<Record> records;
    std::deque<Union> unions;
    std::map<std::string, Record*> recordsByName;  // with their namespace
    std::map<std::string, Union*> unionsByName;
    std::deque<TableRow> rows;
};

struct Number {
    const char* cppType;
    const char* layoutType;
    uint32_t size;
};
// Null for a type that is no number. "bytes" is one: an array of them travels as one block.
const Number* numberNamed(const std::string& type);

// Finds types, counts and selectors by their names, and works out sizes, limits and includes.
void resolve(Model& model);
// Finds the types in tables and their parts, and works out sizes and places.
void resolveTables(Model& model);
