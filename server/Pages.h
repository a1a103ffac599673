#pragma once

#include <string_view>

namespace server {

// The game's own web pages by name, such as "help", as plain text: a title, then paragraphs with empty lines
// between them. Empty for an unknown one.
std::string_view pageText(std::string_view name);

}  // namespace server
