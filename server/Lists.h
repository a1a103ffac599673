#pragma once

#include <algorithm>
#include <iterator>

namespace server {

// Adds an element, unless the list has it already or is full.
template <class Element, size_t room, class Number>
void addOnce(Element (&list)[room], Number& number, Element added) {
    if (number == room || std::count(list, list + number, added)) return;
    list[number++] = added;
}

// Of sentences that take turns, the next one that can't be read there yet.
template <size_t count>
const char* nextOf(const char* const (&texts)[count], size_t turn, auto canBeRead) {
    for (size_t i = 0; i < count; ++i) {
        if (!canBeRead(texts[(turn + i) % count])) return texts[(turn + i) % count];
    }
    return texts[turn % count];
}

}  // namespace server
