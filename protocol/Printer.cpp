/*
 * Writes records and unions as readable text by the same layouts that packing uses, but without
 * regard to versions. Each field goes to values, which sorts it into secret, nested record, text
 * or number; a nested record leads back to record, one level deeper. One buffer and one separator
 * serve the whole run, and the first non-zero code ends it.
 */
#include "protocol/BrexBufUtil.h"
#include "protocol/LayoutAccess.h"

namespace records {
namespace {

using halvic_brex_rename::BrexBufUtil;

class Printer {
public:
    Printer(BrexWriteBuf& buf, char separator) : buf_(buf), separator_(separator) {}

    int record(const Layout& layout, const char* record, int indent) {
        for (const Field& field : layout.fields) {
            if (const int result = this->field(layout, field, record, indent)) return result;
        }
        return 0;
    }

    int oneOf(const Union& layout, int64_t selector, const char* value, int indent) {
        const Arm* arm = findArm(layout, selector);
        return arm ? values(arm->field, value, arm->field.capacity, indent) : 0;
    }

private:
    int field(const Layout& layout, const Field& field, const char* record, int indent) {
        const char* value = record + field.offset;
        // elementsOf keeps the count within the capacity, so a wrong count in the record cannot
        // lead the printer past the array.
        if (!field.oneOf) return values(field, value, elementsOf(layout, field, record), indent);
        if (const int result = BrexBufUtil::printVariable(buf_, indent, separator_, field.name, true))
            return result;
        return oneOf(*field.oneOf, governorOf(layout, field, record), value, deeper(indent));
    }

    int values(const Field& field, const char* first, size_t count, int indent) {
        // Must come before the other kinds: a secret record, text or array then shows neither its
        // content nor its count.
        if (field.print == Print::secret) {
            return BrexBufUtil::printString(buf_, indent, separator_, field.name, "(secret)");
        }
        if (field.record) return records(field, first, count, indent);
        if (field.type == Type::text) {
            // The precision stops at the field's size, so a text without a closing zero is not
            // read beyond it.
            return BrexBufUtil::printVariable(buf_, indent, separator_, field.name, "%.*s",
                                              static_cast<int>(field.size), first);
        }
        return numbers(field, first, count, indent);
    }

    int records(const Field& field, const char* first, size_t count, int indent) {
        int result = 0;
        for (size_t i = 0; i < count && !result; ++i, first += field.record->size) {
            // Each element of an array gets a heading with its own index; a lone record gets just
            // the name.
            result = field.isArray
                         ? BrexBufUtil::printVariable(buf_, indent, separator_, field.name, uint32_t(i), true)
                         : BrexBufUtil::printVariable(buf_, indent, separator_, field.name, true);
            if (!result) result = record(*field.record, first, deeper(indent));
        }
        return result;
    }

    int numbers(const Field& field, const char* first, size_t count, int indent) {
        int result = field.isArray ? BrexBufUtil::printArray(buf_, indent, separator_, field.name, count)
                                   : BrexBufUtil::printVariable(buf_, indent, separator_, field.name, false);
        for (size_t i = 0; i < count && !result; ++i) {
            if (field.isArray) result = buf_.writeCharWithNull(' ');
            if (!result) result = number(field, first + i * field.size);
        }
        // One separator closes the whole line, for an empty array too.
        return result ? result : buf_.writeCharWithNull(separator_);
    }

    int number(const Field& field, const char* place) {
        // loadNumber has no case for f32 and would read eight bytes as an integer.
        if (field.type == Type::f32) return buf_.textize("%f", load<float>(place));
        const long long value = loadNumber(field.type, place);
        // Plain bytes show as hex unless the layout asks for decimal: 10 gives 0x0a.
        const bool hex = field.print == Print::hex || (field.print == Print::usual && field.type == Type::u8);
        if (hex) return buf_.textize("0x%02llx", value);
        // A u64 above the signed range arrives here as a negative number; %llu shows the same bits
        // unsigned.
        return field.type == Type::u64 ? buf_.textize("%llu", value) : buf_.textize("%lld", value);
    }

    // A negative indent is handed down unchanged, since adding one would turn -1 into the real
    // level 0.
    static int deeper(int indent) { return indent < 0 ? indent : indent + 1; }

    BrexWriteBuf& buf_;
    char separator_;
};

}  // namespace

int visualize(const Layout& layout, const void* record, BrexWriteBuf& buf, int indent, char separator) {
    return Printer(buf, separator).record(layout, static_cast<const char*>(record), indent);
}

int visualize(const Union& layout, int64_t selector, const void* value, BrexWriteBuf& buf, int indent,
              char separator) {
    return Printer(buf, separator).oneOf(layout, selector, static_cast<const char*>(value), indent);
}

}  // namespace records
