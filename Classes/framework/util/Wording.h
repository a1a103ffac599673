#pragma once

#include <cctype>
#include <string>

// Names in tables begin with a capital; within a sentence they don't.
inline std::string inSentence(std::string name) {
    if (!name.empty()) name[0] = static_cast<char>(std::tolower(static_cast<unsigned char>(name[0])));
    return name;
}

// The count, with commas, and the name: "12,500 gold".
inline std::string countedName(int count, const std::string& name) {
    std::string text = std::to_string(count);
    for (int at = static_cast<int>(text.size()) - 3; at > (count < 0); at -= 3) {
        text.insert(static_cast<size_t>(at), ",");
    }
    return text + " " + inSentence(name);
}
