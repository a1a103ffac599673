#include <algorithm>
#include <bit>
#include <set>

#include "tools/records/Lexer.h"
#include "tools/records/Model.h"

namespace {

constexpr uint32_t beingMeasured = ~0u;

uint32_t roundedUp(uint32_t size, uint32_t step) {
    return (size + step - 1) / step * step;
}

template <class Declared>
Declared* find(const std::map<std::string, Declared*>& byName, const std::string& space, const std::string& name) {
    auto found = byName.find(space + "::" + name);
    if (found == byName.end()) found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
}

class Resolver {
public:
    explicit Resolver(Model& model) : model_(model) {}

    void resolve() {
        for (Union& oneOf : model_.unions) {
            for (Arm& arm : oneOf.arms) findType(arm.field, oneOf.space, *oneOf.file);
        }
        for (File& file : model_.files) extendUnions(file);
        for (Union& oneOf : model_.unions) sortArms(oneOf);
        for (Record& record : model_.records) {
            for (Field& field : record.fields) findType(field, record.space, *record.file);
            findGovernors(record);
        }
        for (Union& oneOf : model_.unions) measure(oneOf);
        for (Record& record : model_.records) measure(record);
        for (File& file : model_.files) findUses(file);
        for (const File& file : model_.files) {
            std::set<const File*> seen;
            refuseCircle(file, file, seen);
        }
    }

private:
    void findType(Field& field, const std::string& space, const File& file) {
        if (field.type == "string" || numberNamed(field.type)) return;
        field.record = find(model_.recordsByName, space, field.type);
        field.oneOf = find(model_.unionsByName, space, field.type);
        if (!field.record && !field.oneOf) fail(file.path, field.line, "nobody declares " + field.type);
    }

    void extendUnions(File& file) {
        for (Extension& extension : file.extensions) {
            Union* oneOf = find(model_.unionsByName, extension.space, extension.name);
            if (!oneOf) fail(file.path, extension.line, "nobody declares the union " + extension.name);
            extension.oneOf = oneOf;
            for (Arm& arm : extension.arms) {
                findType(arm.field, extension.space, file);
                if (oneOf->name == "CSMSGBODY") nameMessage(arm, file);
                arm.isOwn = false;
                oneOf->arms.push_back(arm);
                oneOf->isOpen = true;
            }
        }
    }

    void nameMessage(const Arm& arm, const File& file) {
        if (!arm.field.record) fail(file.path, arm.field.line, "the body of a message is a record");
        Record* body = model_.recordsByName.at(arm.field.record->fullName());
        if (body->messageId) fail(file.path, arm.field.line, body->name + " is the body of another message too");
        // For older versions a message travels without its body. A record that is newer than its message would
        // fail to be packed instead.
        if (arm.field.since < body->since) {
            fail(file.path, arm.field.line,
                 "message " + std::to_string(arm.selector) + " is older than its " + body->name);
        }
        body->messageId = arm.selector;
    }

    void sortArms(Union& oneOf) {
        std::ranges::stable_sort(oneOf.arms, {}, &Arm::selector);
        const auto twin = std::ranges::adjacent_find(oneOf.arms, {}, &Arm::selector);
        if (twin == oneOf.arms.end()) return;
        const Arm& second = *std::next(twin);
        if (oneOf.name == "CSMSGBODY") {
            fail(second.file->path, second.field.line,
                 "message " + std::to_string(twin->selector) + " is taken by " + twin->field.type + "; " +
                     std::to_string(freePairAfter(oneOf, twin->selector)) + " is free");
        }
        fail(second.file->path, second.field.line,
             oneOf.name + " has two arms " + std::to_string(twin->selector) + ": " + twin->field.name + " and " +
                 second.field.name);
    }

    // The next two free numbers in a row, for a request and its answer.
    static int64_t freePairAfter(const Union& oneOf, int64_t number) {
        const auto isTaken = [&](int64_t wanted) {
            return std::ranges::find(oneOf.arms, wanted, &Arm::selector) != oneOf.arms.end();
        };
        do ++number;
        while (isTaken(number) || isTaken(number + 1));
        return number;
    }

    void findGovernors(Record& record) {
        for (Field& field : record.fields) {
            const std::string& name = field.oneOf           ? field.oneOf->selector
                                      : field.count.empty() ? field.presence
                                                            : field.count;
            if (name.empty()) continue;
            const auto governor = std::ranges::find(record.fields, name, &Field::name);
            field.governor = governor - record.fields.begin();
            if (governor >= record.fields.begin() + (&field - record.fields.data())) {
                fail(record.file->path, field.line, "no " + name + " stands before " + field.name);
            }
            if (field.oneOf) continue;
            if (governor->since > field.since) {
                fail(record.file->path, field.line, field.name + " is older than its " + name);
            }
            governor->limit = governor->limit ? std::min(governor->limit, field.capacity) : field.capacity;
        }
    }

    // Sizes follow the usual rules of C++ for plain structs.
    void measure(Type& type, const std::vector<const Field*>& fields, bool overlaid) {
        type.size = beingMeasured;
        uint32_t end = 0;
        for (const Field* field : fields) {
            const auto [size, alignment] = extentOf(*field, type);
            const uint32_t begin = overlaid ? 0 : roundedUp(end, alignment);
            end = std::max(end, begin + size);
            type.alignment = std::max(type.alignment, alignment);
        }
        type.size = std::max(1u, roundedUp(end, type.alignment));
    }

    std::pair<uint32_t, uint32_t> extentOf(const Field& field, const Type& owner) {
        if (const Number* number = numberNamed(field.type)) return {number->size * field.capacity, number->size};
        if (field.type == "string") return {field.capacity, 1};
        Type* type = field.record ? static_cast<Type*>(model_.recordsByName.at(field.record->fullName()))
                                  : model_.unionsByName.at(field.oneOf->fullName());
        if (type->size == beingMeasured) fail(owner.file->path, field.line, type->name + " would hold itself");
        if (type->file == owner.file && type->line > field.line) {
            fail(owner.file->path, field.line, type->name + " is declared further down");
        }
        if (!type->size) field.record ? measure(static_cast<Record&>(*type)) : measure(static_cast<Union&>(*type));
        return {type->size * field.capacity, type->alignment};
    }

    void measure(Record& record) {
        if (record.size) return;
        std::vector<const Field*> fields;
        for (const Field& field : record.fields) fields.push_back(&field);
        measure(record, fields, false);
        record.complete = record.since;
        bool onlyNumbers = true;
        for (const Field& field : record.fields) {
            const bool single = !field.isArray && field.presence.empty() && !field.oneOf && field.type != "string";
            const Number* number = numberNamed(field.type);
            const uint32_t packedSize = number ? number->size : field.record ? field.record->packedSize : 0;
            onlyNumbers = onlyNumbers && single && packedSize;
            record.packedSize += packedSize;
            record.complete = std::max({record.complete, field.since, field.record ? field.record->complete : 1});
            record.hasDefaults =
                record.hasDefaults || !field.defaultValue.empty() || (field.record && field.record->hasDefaults);
        }
        if (!onlyNumbers) record.packedSize = 0;
    }

    void measure(Union& oneOf) {
        if (oneOf.size) return;
        std::vector<const Field*> fields;
        for (const Arm& arm : oneOf.arms) fields.push_back(&arm.field);
        measure(oneOf, fields, true);
        if (!oneOf.isOpen) return;
        // A little more room than needed, so that the union's header seldom changes when another feature's arm
        // grows.
        oneOf.alignment = 8;
        oneOf.size = std::bit_ceil(std::max(8u, oneOf.size));
    }

    void findUses(File& file) {
        std::set<const File*> uses;
        auto use = [&](const Field& field) {
            if (field.record) uses.insert(field.record->file);
            if (field.oneOf) uses.insert(field.oneOf->file);
        };
        for (const Record& record : model_.records) {
            if (record.file == &file) std::ranges::for_each(record.fields, use);
        }
        for (const Union& oneOf : model_.unions) {
            for (const Arm& arm : oneOf.arms) {
                if (arm.file == &file) use(arm.field);
            }
        }
        uses.erase(&file);
        file.uses.assign(uses.begin(), uses.end());
        std::ranges::sort(file.uses, {}, &File::path);
    }

    void refuseCircle(const File& start, const File& at, std::set<const File*>& seen) {
        for (const File* used : at.uses) {
            if (used == &start) fail(start.path, 0, "uses " + at.path + ", which uses it in turn");
            if (seen.insert(used).second) refuseCircle(start, *used, seen);
        }
    }

    Model& model_;
};

}  // namespace

const Number* numberNamed(const std::string& type) {
    static const std::map<std::string, Number> numbers = {
        {"uint8", {"uint8_t", "u8", 1}},    {"int8", {"int8_t", "i8", 1}},      {"bytes", {"uint8_t", "u8", 1}},
        {"uint16", {"uint16_t", "u16", 2}}, {"int16", {"int16_t", "i16", 2}},   {"uint32", {"uint32_t", "u32", 4}},
        {"int32", {"int32_t", "i32", 4}},   {"uint64", {"uint64_t", "u64", 8}}, {"int64", {"int64_t", "i64", 8}},
        {"float", {"float", "f32", 4}},
    };
    const auto found = numbers.find(type);
    return found == numbers.end() ? nullptr : &found->second;
}

void resolve(Model& model) {
    Resolver(model).resolve();
}
