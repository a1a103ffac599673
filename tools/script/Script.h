#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// The language of the description files: lines of words, families, definitions, values and sums. What the lines
// mean is up to the program that reads them. resources/pictures/README.md tells it by example.

struct Line {
    std::vector<std::string> words;
    std::vector<Line> inside;  // the lines that stand further in below it
    std::string place;         // file:line, for complaints
};

using Values = std::map<std::string, std::string, std::less<>>;

// One of a family: its name with one choice for each brace. The choices are $1, $2 ...; $n counts those of the
// first.
struct Member {
    std::string name;
    Values values;
};

// "a_{1..3}_{x,y}" gives a_1_x, a_1_y, a_2_x and so on. $1 and the rest count on from those that are in `outer`.
std::vector<Member> familyOf(std::string_view name, const Values& outer = {});

// Puts in the values of $name and ${name}, chooses of [a|b|c] by $n, and works out what stands in ( ).
std::string fill(std::string_view text, const Values& values);

// The words of the form key=value, before the first that is not, filled in.
Values optionsOf(const Line& line, size_t firstWord, const Values& values);

double numberIn(const Values& values, std::string_view name, double otherwise);

class Book {
public:
    bool read(const std::string& folder, const std::string& ending);  // all such files below it

    const std::vector<Line>& lines() const { return lines_; }  // those that define nothing
    const Line* definition(std::string_view name) const;
    // A number that changes with the line's text, and with any definition that it leads to.
    uint64_t fingerprint(const Line& line) const;

private:
    void readFile(const std::string& path);
    uint64_t fingerprintOfWord(std::string_view word) const;

    std::vector<Line> lines_;
    std::map<std::string, Line, std::less<>> definitions_;
    mutable std::map<std::string, uint64_t, std::less<>> fingerprints_;
};

uint64_t hashOf(std::string_view text, uint64_t start = 0xcbf29ce484222325);

// Says what is wrong and where. The program goes on and ends with an error.
void complain(const std::string& place, const std::string& what);
bool complained();
