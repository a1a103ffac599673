#pragma once

#include <string>

// Opens the window that a page's link names: "ui:shop:512", "ui:lottery:3". An unknown name opens nothing.
void openGameLink(const std::string& link);
