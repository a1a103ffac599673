#include "tools/records/Parser.h"

void Parser::part() {
    TableRow declared{"", &file_, next().line};
    declared.name = word("the name of the part");
    expect("size");
    declared.size = number("its size in the file");
    add(declared);
}

void Parser::table() {
    TableRow declared{"", &file_, next().line};
    do {
        declared.tables.push_back(word("the name of a table"));
    } while (!accept("size"));
    declared.name = "tag" + declared.tables.front() + "_Client";
    declared.size = number("the size of a record in the file");
    while (next().value != "{") rule(declared);
    add(declared);
}

void Parser::rule(TableRow& declared) {
    if (accept("as")) {
        declared.name = word("the name of the struct");
    } else if (accept("first")) {
        declared.first = number("the first record that counts");
    } else if (accept("reversed")) {
        declared.first = 0;
        declared.isReversed = true;
    } else if (accept("version")) {
        declared.version = word("the column with the version");
    } else if (accept("keep")) {
        declared.deciding = word("the column that decides");
        declared.condition = accept(">") ? "> 0" : "!= 0";
        if (declared.condition == "!= 0") {
            expect("!");
            expect("=");
        }
        expect("0");
    } else {
        expect("key");
        while (next().value != "{") declared.key.push_back(word("a column of the key"));
    }
}

void Parser::add(TableRow& declared) {
    expect("{");
    while (!accept("}")) declared.columns.push_back(column());
    model_.rows.push_back(declared);
    file_.rows.push_back(&model_.rows.back());
}

Column Parser::column() {
    Column column{static_cast<uint32_t>(number("the place of a column"))};
    column.field = field();
    if (accept("[")) {  // several texts: how many of them stands first
        column.elements = column.field.capacity;
        brackets(column.field);
        column.field.isArray = true;
        while (modifier(column.field)) continue;
    }
    if (column.field.type != "string") column.elements = column.field.capacity;
    return column;
}
