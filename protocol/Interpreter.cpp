/*
 * Packs and unpacks records by walking their constant layouts, and puts records and unions into
 * their default state. Walk holds the route through fields, versions, unions and nested records,
 * while Packer and Unpacker supply what happens at each stop: numbers, columns, text and skip.
 * Because both follow one route, the reader meets the fields in the order in which the writer left
 * them, given the same layout and version. A non-zero code ends the walk and goes straight up to
 * the caller.
 */
#include "protocol/LayoutAccess.h"
#include "protocol/Record.h"

namespace records {
namespace {

constexpr uint32_t newestVersion = ~0u;

// Runs after the number itself has travelled, so a refused count is already on the wire or in the
// record. The walk still ends before the array that it governs, since a governor stands earlier in
// the layout.
int checkCount(const Field& field, const char* record) {
    if (!field.limit) return 0;
    const int64_t count = numberAt(field, record);
    if (count < 0) return -6;
    return count > field.limit ? -7 : 0;
}

template <class Number>
void moveColumn(const char* from, size_t fromStride, char* to, size_t toStride, size_t count) {
    for (; count; --count, from += fromStride, to += toStride) {
        // Goes through a local value because a place on the wire need not be aligned for Number.
        Number value;
        std::memcpy(&value, from, sizeof value);
        value = halvic_brex_rename::swapToBigEndian(value);
        std::memcpy(to, &value, sizeof value);
    }
}

// Copies numbers of one size between memory and wire, in either direction.
void moveNumbers(uint32_t size, const char* from, size_t fromStride, char* to, size_t toStride, size_t count) {
    switch (size) {
        case 1:
            // Adjacent single bytes need no swapping and go as one block.
            if (fromStride == 1 && toStride == 1) return void(std::memcpy(to, from, count));
            return moveColumn<uint8_t>(from, fromStride, to, toStride, count);
        case 2:
            return moveColumn<uint16_t>(from, fromStride, to, toStride, count);
        case 4:
            return moveColumn<uint32_t>(from, fromStride, to, toStride, count);
        default:
            // Takes every size other than 1, 2 and 4 as eight bytes, so a layout must give no
            // other size.
            return moveColumn<uint64_t>(from, fromStride, to, toStride, count);
    }
}

// Calls move(size, offset in memory, offset on the wire) for each number of a record that is nothing but single
// numbers. An array of such records travels column by column, so that the layout is read once for all of them.
template <class Move>
void eachNumber(const Layout& layout, uint32_t inMemory, uint32_t& onWire, const Move& move) {
    // onWire runs on through nested records, while inMemory gets each one's offset added. A u16 at
    // 0 and a u32 at 4 in memory land at 0 and 2 on the wire, and onWire ends at 6, without the
    // padding.
    for (const Field& field : layout.fields) {
        if (field.record) {
            eachNumber(*field.record, inMemory + field.offset, onWire, move);
        } else {
            move(field.size, inMemory + field.offset, onWire);
            onWire += field.size;
        }
    }
}

// How many of `count` numbers a buffer can still take or give. Bytes go as one block or not at all.
size_t fitting(const Field& field, size_t count, uint32_t room) {
    // Divides instead of multiplying, so a large count cannot overflow. With room for 10 bytes,
    // three numbers of 4 bytes give 10 / 4 = 2: two are moved, then the caller reports the
    // shortage.
    if (count <= room / field.size) return count;
    return field.size == 1 ? 0 : room / field.size;
}

// The way through a record, the same in both directions. `Bytes` points into the record: a packer only reads it.
template <class Direction, class Bytes>
class Walk {
public:
    // Version 0 means no limit: each `since` is a 16-bit number, so none lies above the largest
    // uint32_t.
    explicit Walk(uint32_t cutVer) : cutVer_(cutVer ? cutVer : newestVersion) {}

    int record(const Layout& layout, Bytes record) {
        if (cutVer_ < layout.since) return -9;
        for (const Field& field : layout.fields) {
            if (const int result = this->field(layout, field, record)) return result;
        }
        return 0;
    }

    int oneOf(const Union& layout, int64_t selector, Bytes value, uint16_t since = 1) {
        const Arm* arm = findArm(layout, selector);
        if (!arm) return 0;
        // The later of the two versions counts: a union since 3 with an arm since 5 is skipped at
        // version 4.
        if (std::max(since, arm->field.since) > cutVer_) return self().skip(arm->field, value);
        return values(arm->field, value, arm->field.capacity);
    }

private:
    int field(const Layout& layout, const Field& field, Bytes record) {
        Bytes value = record + field.offset;
        // When unpacking, the selector is read from the record being filled, which works only
        // because the governor has been unpacked before.
        if (field.oneOf) return oneOf(*field.oneOf, governorOf(layout, field, record), value, field.since);
        if (field.since > cutVer_) return self().skip(field, value);
        const int result = values(field, value, elementsOf(layout, field, record));
        return result ? result : checkCount(field, record);
    }

    int values(const Field& field, Bytes first, size_t count) {
        if (field.record) return records(*field.record, first, count);
        if (field.type == Type::text) return self().text(field, first);
        return self().numbers(field, first, count);
    }

    int records(const Layout& layout, Bytes first, size_t count) {
        const bool inColumns = layout.packedSize && cutVer_ >= layout.complete;
        // Columns check no room themselves, so all records must fit: 100 bytes and a packed size
        // of 12 allow 8. With 9 the loop below goes record by record and returns the code of the
        // one that fails.
        if (inColumns && count <= self().room() / layout.packedSize) {
            self().columns(layout, first, count);
            return 0;
        }
        for (; count; --count, first += layout.size) {
            if (const int result = record(layout, first)) return result;
        }
        return 0;
    }

    Direction& self() { return *static_cast<Direction*>(this); }

    uint32_t cutVer_;
};

class Packer : public Walk<Packer, const char*> {
public:
    Packer(BrexWriteBuf& buf, uint32_t cutVer) : Walk(cutVer), buf_(buf) {}

    uint32_t room() const { return buf_.room(); }
    int skip(const Field&, const char*) { return 0; }

    int numbers(const Field& field, const char* first, size_t count) {
        const size_t fits = fitting(field, count, buf_.room());
        // The numbers are written at the current position first; reserve then moves the position
        // past them.
        if (fits) moveNumbers(field.size, first, field.size, wire(), field.size, fits);
        buf_.reserve(fits * field.size);
        return fits == count ? 0 : -1;
    }

    void columns(const Layout& layout, const char* first, size_t count) {
        uint32_t packed = 0;
        eachNumber(layout, 0, packed, [&](uint32_t size, uint32_t inMemory, uint32_t onWire) {
            // Neighbours in a column lie one packed record apart: with a packed size of 6, the
            // number at offset 2 goes to 2, 8 and 14.
            moveNumbers(size, first + inMemory, layout.size, wire() + onWire, layout.packedSize, count);
        });
        buf_.reserve(count * packed);
    }

    int text(const Field& field, const char* text) {
        const uint32_t place = buf_.position();
        // Holds four bytes open for the length, which is filled in at `place` once the text is
        // written.
        if (const int result = buf_.reserve(4)) return result;
        // Stops one short of the field's size, so a text without a closing zero is cut and still
        // gets one. The length counts that zero: "abc" travels as 4 and then four bytes.
        const uint32_t length = strnlen(text, field.size - 1);
        if (const int result = buf_.writeBytes(text, length)) return result;
        if (const int result = buf_.writeUInt8(0)) return result;
        return buf_.writeUInt32(length + 1, place);
    }

private:
    char* wire() const { return buf_.start() + buf_.position(); }

    BrexWriteBuf& buf_;
};

class Unpacker : public Walk<Unpacker, char*> {
public:
    Unpacker(BrexReadBuf& buf, uint32_t cutVer) : Walk(cutVer), buf_(buf) {}

    uint32_t room() const { return buf_.left(); }
    // A field that the version lacks gets its default, not whatever the memory held.
    int skip(const Field& field, char* value) { return setDefault(field, value); }

    int numbers(const Field& field, char* first, size_t count) {
        const size_t fits = fitting(field, count, buf_.left());
        if (fits) moveNumbers(field.size, wire(), field.size, first, field.size, fits);
        buf_.position += fits * field.size;
        return fits == count ? 0 : -2;
    }

    void columns(const Layout& layout, char* first, size_t count) {
        uint32_t packed = 0;
        eachNumber(layout, 0, packed, [&](uint32_t size, uint32_t inMemory, uint32_t onWire) {
            moveNumbers(size, wire() + onWire, layout.packedSize, first + inMemory, layout.size, count);
        });
        buf_.position += count * packed;
    }

    int text(const Field& field, char* text) {
        uint32_t length = 0;
        if (const int result = buf_.readUInt32(length)) return result;
        // All three refusals come before the copy, so a false length can neither read past the
        // buffer nor write past the field. Length 0 is refused because even an empty text carries
        // its zero.
        if (length > buf_.left()) return -2;
        if (length > field.size) return -3;
        if (length == 0) return -4;
        buf_.readBytes(text, length);
        // The first zero must be the last byte: "abc" with length 4 gives 3 == 4 - 1. An earlier
        // zero, or none, gives -5, with the bytes already copied.
        return strnlen(text, length) == length - 1 ? 0 : -5;
    }

private:
    const char* wire() const { return buf_.start + buf_.position; }

    BrexReadBuf& buf_;
};

}  // namespace

int setDefault(const Field& field, char* value) {
    if (field.oneOf) {
        // Without a selector no arm can be chosen, so the whole union becomes zero.
        std::memset(value, 0, field.oneOf->size);
    } else if (field.record) {
        const uint32_t size = field.record->size;
        for (uint32_t i = 0; i < field.capacity; ++i) construct(*field.record, value + i * size);
    } else {
        std::memset(value, 0, size_t{field.capacity} * field.size);
        // Copies no closing zero; the memset has left one, provided the default is shorter than
        // the field.
        if (field.text) std::memcpy(value, field.text, strlen(field.text));
        if (field.number) std::memcpy(value, &field.number, field.size);  // phones and PCs are little-endian
    }
    return 0;
}

int construct(const Layout& layout, void* record) {
    std::memset(record, 0, layout.size);
    // Zero is already the default of such a record, so the fields need no visit.
    if (!layout.hasDefaults) return 0;
    for (const Field& field : layout.fields) setDefault(field, static_cast<char*>(record) + field.offset);
    return 0;
}

int pack(const Layout& layout, const void* record, BrexWriteBuf& buf, uint32_t cutVer) {
    return Packer(buf, cutVer).record(layout, static_cast<const char*>(record));
}

int unpack(const Layout& layout, void* record, BrexReadBuf& buf, uint32_t cutVer) {
    return Unpacker(buf, cutVer).record(layout, static_cast<char*>(record));
}

uint32_t sizeOf(const Union& layout, int64_t selector) {
    const Arm* arm = findArm(layout, selector);
    return arm ? arm->field.capacity * elementSize(arm->field) : 0;
}

int construct(const Union& layout, int64_t selector, void* value) {
    const Arm* arm = findArm(layout, selector);
    return arm ? setDefault(arm->field, static_cast<char*>(value)) : 0;
}

int pack(const Union& layout, int64_t selector, const void* value, BrexWriteBuf& buf, uint32_t cutVer) {
    // No enclosing field is involved here, so only the arm's own version can cause a skip.
    return Packer(buf, cutVer).oneOf(layout, selector, static_cast<const char*>(value));
}

int unpack(const Union& layout, int64_t selector, void* value, BrexReadBuf& buf, uint32_t cutVer) {
    return Unpacker(buf, cutVer).oneOf(layout, selector, static_cast<char*>(value));
}

}  // namespace records
