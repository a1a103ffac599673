#pragma once

#include <cstddef>
#include <span>

#include "protocol/BrexBuf.h"

// What the generated records stand on: each has a constant layout, and one interpreter works from it.
namespace records {

using halvic_brex_rename::BrexReadBuf;
using halvic_brex_rename::BrexWriteBuf;

struct Layout;
struct Union;

enum class Type : uint8_t { u8, i8, u16, i16, u32, i32, u64, i64, f32, text, record, oneOf };
enum class Print : uint8_t { usual, decimal, hex, secret };

struct Field {
    const char* name;
    Type type;
    Print print = Print::usual;
    bool isArray = false;
    uint16_t since = 1;          // the first version in which it travels
    int16_t governor = -1;       // index of the earlier field that holds its count or selector
    uint32_t offset = 0;         // in the record in memory
    uint32_t size = 0;           // of one number or text in memory
    uint32_t capacity = 1;       // elements
    uint32_t limit = 0;          // of a count: the most that it may say
    int64_t number = 0;          // default
    const char* text = nullptr;  // default
    const Layout* record = nullptr;
    const Union* oneOf = nullptr;
};

struct Layout {
    const char* name;
    uint32_t size;             // in memory
    uint16_t since = 1;        // below this version the record refuses to travel
    uint16_t complete = 1;     // from this version on, all of its fields travel
    uint32_t packedSize = 0;   // of a record that is nothing but single numbers, else 0
    bool hasDefaults = false;  // other than zero
    std::span<const Field> fields;
};

struct Arm {
    int64_t selector;
    Field field;
};

struct Union {
    const char* name;
    uint32_t size;
    std::span<const Arm> arms;  // by selector
};

int construct(const Layout& layout, void* record);
int pack(const Layout& layout, const void* record, BrexWriteBuf& buf, uint32_t cutVer);
int unpack(const Layout& layout, void* record, BrexReadBuf& buf, uint32_t cutVer);
int visualize(const Layout& layout, const void* record, BrexWriteBuf& buf, int indent, char separator);

// A selector that names no arm does nothing and is no error.
int construct(const Union& layout, int64_t selector, void* value);
int pack(const Union& layout, int64_t selector, const void* value, BrexWriteBuf& buf, uint32_t cutVer);
int unpack(const Union& layout, int64_t selector, void* value, BrexReadBuf& buf, uint32_t cutVer);
int visualize(const Union& layout, int64_t selector, const void* value, BrexWriteBuf& buf, int indent,
              char separator);
// Bytes in memory that an arm takes.
uint32_t sizeOf(const Union& layout, int64_t selector);

// All records and unions of all files.
std::span<const Layout* const> allRecords();
std::span<const Union* const> allUnions();

// For everything that can be packed into buffers: the same functions over plain memory. Those of a union take its
// selector first.
template <class Self, class... Selector>
struct MemoryForms {
    int pack(Selector... selector, char* data, uint32_t size, uint32_t* used = nullptr,
             uint32_t cutVer = 0) const {
        if (!data) return -19;
        BrexWriteBuf buf(data, size);
        const int result = self().pack(selector..., buf, cutVer);
        if (used) *used = buf.position();
        return result;
    }

    int unpack(Selector... selector, const char* data, uint32_t size, uint32_t* used = nullptr,
               uint32_t cutVer = 0) {
        if (!data) return -19;
        BrexReadBuf buf{data, 0, size};
        const int result = static_cast<Self*>(this)->unpack(selector..., buf, cutVer);
        if (used) *used = buf.position;
        return result;
    }

    int visualize(Selector... selector, char* text, uint32_t size, uint32_t* used = nullptr, int indent = 0,
                  char separator = '\n') const {
        if (!text) return -19;
        BrexWriteBuf buf(text, size);
        const int result = self().visualize(selector..., buf, indent, separator);
        if (used) *used = buf.position();
        return result;
    }

    // Always gives a text that ends, however much of it fits.
    const char* visualize_ex(Selector... selector, char* text, uint32_t size, uint32_t* used = nullptr,
                             int indent = 0, char separator = '\n') const {
        BrexWriteBuf buf(text, size);
        const char* result = visualize_ex(selector..., buf, indent, separator);
        if (used) *used = buf.position();
        return result;
    }

    const char* visualize_ex(Selector... selector, BrexWriteBuf& buf, int indent = 0,
                             char separator = '\n') const {
        if (!buf.length()) return "";
        self().visualize(selector..., buf, indent, separator);
        buf.writeChar('\0', buf.position() < buf.length() ? buf.position() : buf.length() - 1);
        return buf.start();
    }

private:
    const Self& self() const { return *static_cast<const Self*>(this); }
};

// What every generated record and union can do.
template <class Self, class... Selector>
struct Operations : MemoryForms<Self, Selector...> {
    using Memory = MemoryForms<Self, Selector...>;
    using Memory::pack;
    using Memory::unpack;
    using Memory::visualize;

    int construct(Selector... selector) {
        return records::construct(Self::layout, selector..., static_cast<Self*>(this));
    }
    int pack(Selector... selector, BrexWriteBuf& buf, uint32_t cutVer = 0) const {
        return records::pack(Self::layout, selector..., static_cast<const Self*>(this), buf, cutVer);
    }
    int unpack(Selector... selector, BrexReadBuf& buf, uint32_t cutVer = 0) {
        return records::unpack(Self::layout, selector..., static_cast<Self*>(this), buf, cutVer);
    }
    int visualize(Selector... selector, BrexWriteBuf& buf, int indent = 0, char separator = '\n') const {
        return records::visualize(Self::layout, selector..., static_cast<const Self*>(this), buf, indent,
                                  separator);
    }
};

template <class Self>
struct UnionOperations : Operations<Self, int64_t> {
    // An arm that another file has added. Which one is live, the selector beside the union tells.
    template <class Arm>
    Arm& arm() {
        return *reinterpret_cast<Arm*>(roomFor<Arm>(*static_cast<Self*>(this)));
    }
    template <class Arm>
    const Arm& arm() const {
        return *reinterpret_cast<const Arm*>(roomFor<Arm>(*static_cast<const Self*>(this)));
    }

private:
    template <class Arm>
    static auto* roomFor(auto& self) {
        static_assert(
            requires { armOf(&self, static_cast<Arm*>(nullptr)); }, "this union has no such arm");
        static_assert(sizeof(Arm) <= sizeof(Self));
        return self.room;
    }
};

}  // namespace records
