#pragma once

#include <utility>
#include <vector>

// A message with one entry in every list and empty texts, and its body's bytes on the wire by version. A field
// that is missing, too wide or of another age shows in them.
struct MessageSizes {
    uint16_t id;
    int command;
    std::vector<std::pair<uint32_t, size_t>> bytesAtVersion;
    int innerCommand = 0;  // selects inside the arm of the command
};

// Checks the sizes, and that the message comes back as it was sent.
void expectSizes(const std::vector<MessageSizes>& messages);
