/*
 * Turns a whole file into a list of tokens in one pass from left to right. The first character of
 * a token settles its kind and how far it reaches. Errors end the program through `fail`, so a
 * caller gets a complete list or none.
 */
#include "tools/records/Lexer.h"

#include <cctype>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <sstream>

namespace {

bool isWord(char letter) {
    return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_' || letter == ':';
}

bool isDigit(char letter) {
    return std::isdigit(static_cast<unsigned char>(letter));
}

// The end of the token that begins at `at`.
size_t endOf(const std::string& text, size_t at, const std::string& path, int line) {
    size_t end = at + 1;
    if (text[at] == '"') {
        // There are no escapes: the next quote ends the text. As it can't cross a line break,
        // `tokensOf` counts lines in white space alone.
        end = text.find_first_of("\"\n", end);
        if (end == std::string::npos || text[end] == '\n') fail(path, line, "the text does not end");
        return end + 1;
    }
    // Digits take letters along, so "0x1F" is one token; "3-4" gives 3 and -4.
    if (isWord(text[at]) || text[at] == '-') {
        while (end < text.size() && isWord(text[end])) ++end;
    }
    return end;
}

Token::Kind kindOf(char first) {
    if (first == '"') return Token::text;
    if (isDigit(first) || first == '-') return Token::number;
    return isWord(first) ? Token::word : Token::sign;
}

}  // namespace

std::vector<Token> tokensOf(const std::string& path) {
    std::ifstream file(path);
    if (!file) fail(path, 0, "cannot be read");
    std::stringstream content;
    content << file.rdbuf();
    const std::string text = content.str();

    std::vector<Token> tokens;
    int line = 1;
    for (size_t at = 0; at < text.size();) {
        // Stops at the line break, not behind it, so that the line still gets counted below.
        if (text[at] == '#') at = std::min(text.find('\n', at), text.size());
        if (at == text.size()) break;
        if (std::isspace(static_cast<unsigned char>(text[at]))) {
            line += text[at++] == '\n';
            continue;
        }
        const size_t end = endOf(text, at, path, line);
        tokens.push_back({kindOf(text[at]), text.substr(at, end - at), line});
        at = end;
    }
    tokens.push_back({Token::end, "end of file", line});
    return tokens;
}

void fail(const std::string& path, int line, const std::string& message) {
    std::fprintf(stderr, "%s:%d: %s\n", path.c_str(), line, message.c_str());
    std::exit(1);
}
