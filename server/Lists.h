#pragma once

#include <algorithm>
#include <iterator>

namespace server {

// One more in a list that holds each only once, and no more than there is room for.
template <class Element, size_t room, class Number>
void addOnce(Element (&list)[room], Number& number, Element added) {
    if (number == room || std::count(list, list + number, added)) return;
    list[number++] = added;
}

}  // namespace server
