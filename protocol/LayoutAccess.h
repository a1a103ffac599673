#pragma once

#include <algorithm>

#include "protocol/Record.h"

// How the interpreter and the printer find their way in a record's memory.
namespace records {

inline uint32_t elementSize(const Field& field) {
    return field.record ? field.record->size : field.size;
}

template <class Number>
Number load(const char* place) {
    Number value;
    std::memcpy(&value, place, sizeof value);
    return value;
}

inline int64_t loadNumber(Type type, const char* place) {
    switch (type) {
        case Type::u8:
            return load<uint8_t>(place);
        case Type::i8:
            return load<int8_t>(place);
        case Type::u16:
            return load<uint16_t>(place);
        case Type::i16:
            return load<int16_t>(place);
        case Type::u32:
            return load<uint32_t>(place);
        case Type::i32:
            return load<int32_t>(place);
        default:
            return load<int64_t>(place);
    }
}

inline int64_t numberAt(const Field& field, const char* record) {
    return loadNumber(field.type, record + field.offset);
}

inline int64_t governorOf(const Layout& layout, const Field& field, const char* record) {
    return numberAt(layout.fields[field.governor], record);
}

// Never more than there is room for: the count itself is refused where it travels.
inline size_t elementsOf(const Layout& layout, const Field& field, const char* record) {
    if (field.governor < 0) return field.capacity;
    return std::clamp<int64_t>(governorOf(layout, field, record), 0, field.capacity);
}

inline const Arm* findArm(const Union& layout, int64_t selector) {
    const auto found = std::ranges::lower_bound(layout.arms, selector, {}, &Arm::selector);
    return found != layout.arms.end() && found->selector == selector ? &*found : nullptr;
}

// Puts a field, or an arm, into its default state.
int setDefault(const Field& field, char* value);

}  // namespace records
