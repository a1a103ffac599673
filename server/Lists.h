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

}  // namespace server
