/*
 * Reads the declarations of one file by recursive descent and puts them into the shared model.
 * Control goes from `declaration` to one method for each kind, and these take tokens through
 * `accept`, `expect`, `word` and `number`, which move `at_` on only when the token fits. Names of
 * types, counts and unions stay plain text here, to be looked up once all files are read. The
 * first error ends the program.
 */
#include "tools/records/Parser.h"

#include <cstdlib>

Parser::Parser(Model& model, File& file) : model_(model), file_(file), tokens_(tokensOf(file.path)) {}

void Parser::parse() {
    while (next().kind != Token::end) declaration();
}

void Parser::declaration() {
    if (accept("namespace")) {
        // Holds for the declarations that follow, until the next "namespace".
        space_ = word("a namespace");
    } else if (accept("enum")) {
        enumeration();
    } else if (accept("record")) {
        record();
    } else if (accept("union")) {
        oneOf();
    } else if (accept("extend")) {
        extension();
    } else if (accept("message")) {
        message();
    } else if (accept("part")) {
        part();
    } else if (accept("table")) {
        table();
    } else {
        refuse("a declaration");
    }
}

void Parser::enumeration() {
    Enum declared{space_, word("the name of the enum"), {}};
    expect("{");
    while (!accept("}")) {
        const std::string name = word("a name");
        expect("=");
        // Kept in decimal, however it was written: 0x10 becomes "16".
        declared.values.emplace_back(name, std::to_string(number("a value")));
    }
    file_.enums.push_back(declared);
}

void Parser::record() {
    // The line is taken before the name is read, since `next` moves on with each token.
    Record declared{{space_, "", &file_, next().line}};
    declared.name = word("the name of the record");
    if (accept("since")) declared.since = number("a version");
    declared.fields = fields();
    add(model_.records, model_.recordsByName, declared);
}

void Parser::oneOf() {
    Union declared{{space_, "", &file_, next().line}};
    declared.name = word("the name of the union");
    expect("select");
    declared.selector = word("the field that selects");
    declared.arms = arms();
    add(model_.unions, model_.unionsByName, declared);
}

void Parser::extension() {
    expect("union");
    const int line = next().line;
    const std::string name = word("the name of the union");
    // The union isn't looked up, as it may stand in a file that is read later.
    file_.extensions.push_back({space_, name, arms(), line});
}

// A message is an arm of the envelope's body, named after its record.
void Parser::message() {
    const int line = next().line;
    // "message 7 Login since 3" becomes an arm with selector 7 and a field `stLogin` of type
    // Login, since version 3.
    Arm arm{number("the id of the message"), {}, &file_};
    arm.field.line = line;
    arm.field.type = word("the record of its body");
    arm.field.name = "st" + arm.field.type;
    if (accept("since")) arm.field.since = number("a version");
    file_.extensions.push_back({space_, "CSMSGBODY", {arm}, line});
}

std::vector<Field> Parser::fields() {
    std::vector<Field> fields;
    expect("{");
    while (!accept("}")) fields.push_back(field());
    return fields;
}

std::vector<Arm> Parser::arms() {
    std::vector<Arm> arms;
    expect("{");
    // An unclosed brace can't loop forever: at the end of the file `number` refuses the token.
    while (!accept("}")) {
        const int64_t selector = number("the selector of an arm");
        arms.push_back({selector, field(), &file_});
    }
    return arms;
}

Field Parser::field() {
    Field field;
    field.line = next().line;
    field.type = word("a type");
    field.name = word("the name of a field");
    if (accept("[")) brackets(field);
    while (modifier(field)) continue;
    return field;
}

void Parser::brackets(Field& field) {
    field.capacity = number("a capacity");
    // For a string the brackets give its capacity, not a number of elements.
    field.isArray = field.type != "string";
    expect("]");
}

// Takes one modifier, or returns false and leaves the token alone. Nothing separates fields, so a
// type named like a modifier would be taken as part of the field before it.
bool Parser::modifier(Field& field) {
    if (accept("count")) {
        field.count = word("the field that counts");
    } else if (accept("if")) {
        field.presence = word("the field that tells whether it is there");
    } else if (accept("since")) {
        field.since = number("a version");
    } else if (accept("default")) {
        field.defaultValue = next().value;
        if (next().kind != Token::number && next().kind != Token::text) refuse("a number or a text");
        ++at_;
    } else if (next().value == "decimal" || next().value == "hex" || next().value == "secret") {
        field.print = word("");
    } else {
        return false;
    }
    return true;
}

bool Parser::accept(const std::string& value) {
    // Compares the value alone. A text can't pass for a keyword, because its value includes the
    // quotes.
    if (next().value != value) return false;
    ++at_;
    return true;
}

void Parser::expect(const std::string& value) {
    if (!accept(value)) refuse("\"" + value + "\"");
}

std::string Parser::word(const char* what) {
    if (next().kind != Token::word) refuse(what);
    return tokens_[at_++].value;
}

int64_t Parser::number(const char* what) {
    char* end = nullptr;
    const int64_t value = std::strtoll(next().value.c_str(), &end, 0);
    // The whole token has to be used up, so "12ab" and a lone "-" are refused. Base 0 reads "0x10"
    // as 16 and "010" as 8.
    if (next().kind != Token::number || *end) refuse(what);
    ++at_;
    return value;
}

void Parser::refuse(const std::string& expected) {
    fail(file_.path, next().line, "expected " + expected + ", found \"" + next().value + "\"");
}

template <class Declared>
void Parser::add(std::deque<Declared>& all, std::map<std::string, Declared*>& byName, Declared declared) {
    // A deque leaves its elements in place when it grows at the end, so the pointers kept in
    // `byName` and `types_` stay valid. A vector would break them.
    all.push_back(std::move(declared));
    Declared& added = all.back();
    if (!byName.emplace(added.fullName(), &added).second) {
        fail(file_.path, added.line, added.fullName() + " is declared twice");
    }
    file_.types.push_back(&added);
}
