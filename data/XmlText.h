#pragma once

#include <tinyxml2.h>

// Empty without the element or its text.
inline const char* textOf(const tinyxml2::XMLElement* element) {
    const char* text = element ? element->GetText() : nullptr;
    return text ? text : "";
}
