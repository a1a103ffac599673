#pragma once

#include "tools/records/Lexer.h"
#include "tools/records/Model.h"

// Reads one file into the model. README.md beside it describes the language.
class Parser {
public:
    Parser(Model& model, File& file);
    void parse();

private:
    void declaration();
    void enumeration();
    void record();
    void oneOf();
    void extension();
    void message();

    // Tables and their parts, in TableParser.cpp.
    void part();
    void table();
    void rule(TableRow& declared);
    void add(TableRow& declared);
    Column column();

    // The part between braces.
    std::vector<Field> fields();
    std::vector<Arm> arms();
    Field field();
    void brackets(Field& field);
    bool modifier(Field& field);

    const Token& next() { return tokens_[at_]; }
    bool accept(const std::string& value);
    void expect(const std::string& value);
    std::string word(const char* what);
    int64_t number(const char* what);
    [[noreturn]] void refuse(const std::string& expected);

    template <class Declared>
    void add(std::deque<Declared>& all, std::map<std::string, Declared*>& byName, Declared declared);

    Model& model_;
    File& file_;
    std::vector<Token> tokens_;
    size_t at_ = 0;
    std::string space_ = "PelkoProtocol";
};
