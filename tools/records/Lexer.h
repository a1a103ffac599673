#pragma once

#include <string>
#include <vector>

// A text is kept with its quotes. A word may hold "::". Everything else is a sign of one character.
struct Token {
    enum Kind { word, number, text, sign, end } kind;
    std::string value;
    int line;
};

// Splits one file. From "#" to the end of a line is comment.
std::vector<Token> tokensOf(const std::string& path);

// Prints "path:line: message" and ends the program.
[[noreturn]] void fail(const std::string& path, int line, const std::string& message);
