#pragma once

#include <cctype>
#include <string>

// Names in tables begin with a capital; within a sentence they don't.
inline std::string inSentence(std::string name) {
    if (!name.empty()) name[0] = static_cast<char>(std::tolower(static_cast<unsigned char>(name[0])));
    return name;
}

// The count and the name: "12500 gold".
inline std::string countedName(int count, const std::string& name) {
    return std::to_string(count) + " " + inSentence(name);
}
