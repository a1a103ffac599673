#include "tools/records/Writer.h"

#include <algorithm>
#include <set>

namespace {

// Puts what is written into the namespace that it belongs to.
class Spaces {
public:
    explicit Spaces(std::string& out) : out_(out) {}
    ~Spaces() { enter(""); }

    void enter(const std::string& space) {
        if (space == space_) return;
        if (!space_.empty()) out_ += "\n}  // namespace " + space_ + "\n";
        if (!space.empty()) out_ += "\nnamespace " + space + " {\n";
        space_ = space;
    }

private:
    std::string& out_;
    std::string space_;
};

const Type* typeOf(const Field& field) {
    return field.record ? static_cast<const Type*>(field.record) : field.oneOf;
}

// The type's name, as code in the namespace `space` writes it.
std::string nameIn(const std::string& space, const Type& type, const std::string& suffix = "") {
    return (type.space == space ? "" : type.space + "::") + type.name + suffix;
}

std::string cppType(const Field& field, const std::string& space) {
    if (field.type == "string") return "char";
    const Number* number = numberNamed(field.type);
    return number ? number->cppType : nameIn(space, *typeOf(field));
}

std::string member(const Field& field, const std::string& space, bool initialised) {
    std::string text = "    " + cppType(field, space) + " " + field.name;
    const bool isText = field.type == "string";
    const bool isArray = field.isArray || isText;
    if (isArray) text += "[" + std::to_string(field.capacity) + "]";
    if (initialised && !typeOf(field)) {
        text += !field.defaultValue.empty() ? " = " + field.defaultValue : isArray ? " = {}" : " = 0";
    }
    return text + ";\n";
}

std::string enumText(const Enum& declared) {
    std::string text = "\nenum " + declared.name + " {\n";
    for (const auto& [name, value] : declared.values) text += "    " + name + " = " + value + ",\n";
    return text + "};\n";
}

std::string recordText(const Record& record) {
    std::string text = "\nstruct " + record.name + " : records::Operations<" + record.name + "> {\n";
    text += "    static constexpr const records::Layout& layout = " + record.name + "Layout;\n";
    if (record.messageId) {
        text += "    static constexpr uint16_t messageId = " + std::to_string(record.messageId) + ";\n";
    }
    for (const Field& field : record.fields) text += member(field, record.space, true);
    return text + "};\n";
}

std::string unionText(const Union& oneOf) {
    std::string text = "\nstruct " + oneOf.name + " : records::UnionOperations<" + oneOf.name + "> {\n";
    text += "    static constexpr const records::Union& layout = " + oneOf.name + "Layout;\n";
    text += "    " + oneOf.name + "() : room{} {}\n";
    text += "    union {\n";
    text += "        alignas(" + std::to_string(oneOf.alignment) + ") unsigned char room[" +
            std::to_string(oneOf.size) + "];\n";
    for (const Arm& arm : oneOf.arms) {
        if (arm.isOwn) text += "    " + member(arm.field, oneOf.space, false);
    }
    return text + "    };\n};\n";
}

std::string layoutOf(const Field& field, const std::string& space, const std::string& offset) {
    std::string text = "{.name = \"[" + field.name + "]\"";
    auto add = [&](const char* name, const std::string& value) {
        text += std::string(", .") + name + " = " + value;
    };
    const Number* number = numberNamed(field.type);
    const bool isText = field.type == "string";
    add("type", std::string("records::Type::") + (number         ? number->layoutType
                                                  : isText       ? "text"
                                                  : field.record ? "record"
                                                                 : "oneOf"));
    if (field.print != "usual") add("print", "records::Print::" + field.print);
    if (field.isArray) add("isArray", "true");
    if (field.since > 1) add("since", std::to_string(field.since));
    if (field.governor >= 0) add("governor", std::to_string(field.governor));
    if (!offset.empty()) add("offset", offset);
    if (number) add("size", std::to_string(number->size));
    if (isText) add("size", std::to_string(field.capacity));
    if (field.isArray) add("capacity", std::to_string(field.capacity));
    if (field.limit) add("limit", std::to_string(field.limit));
    if (!field.defaultValue.empty()) add(isText ? "text" : "number", field.defaultValue);
    if (field.record) add("record", "&" + nameIn(space, *field.record, "Layout"));
    if (field.oneOf) add("oneOf", "&" + nameIn(space, *field.oneOf, "Layout"));
    return text + "}";
}

std::string layoutOf(const Record& record) {
    std::string text;
    if (!record.fields.empty()) {
        text += "\nstatic constexpr records::Field fieldsOf" + record.name + "[] = {\n";
        for (const Field& field : record.fields) {
            text += "    " + layoutOf(field, record.space, "offsetof(" + record.name + ", " + field.name + ")") +
                    ",\n";
        }
        text += "};\n";
    }
    text += "constinit const records::Layout " + record.name + "Layout = {.name = \"" + record.name +
            "\", .size = sizeof(" + record.name + ")";
    if (record.since > 1) text += ", .since = " + std::to_string(record.since);
    if (record.complete > 1) text += ", .complete = " + std::to_string(record.complete);
    if (record.packedSize) text += ", .packedSize = " + std::to_string(record.packedSize);
    if (record.hasDefaults) text += ", .hasDefaults = true";
    if (!record.fields.empty()) text += ", .fields = fieldsOf" + record.name;
    return text + "};\n";
}

std::string layoutOf(const Union& oneOf) {
    std::string text;
    if (!oneOf.arms.empty()) {
        text += "\nstatic constexpr records::Arm armsOf" + oneOf.name + "[] = {\n";
        for (const Arm& arm : oneOf.arms) {
            text += "    {" + std::to_string(arm.selector) + ", " + layoutOf(arm.field, oneOf.space, "") + "},\n";
        }
        text += "};\n";
    }
    text += "constinit const records::Union " + oneOf.name + "Layout = {.name = \"" + oneOf.name +
            "\", .size = sizeof(" + oneOf.name + ")";
    if (!oneOf.arms.empty()) text += ", .arms = armsOf" + oneOf.name;
    return text + "};\n";
}

std::string declarationOf(const Type& type, bool isRecord) {
    return std::string("extern const records::") + (isRecord ? "Layout " : "Union ") + type.name + "Layout;\n";
}

const Record* asRecord(const Type* type, const Model& model) {
    const auto found = model.recordsByName.find(type->fullName());
    return found == model.recordsByName.end() ? nullptr : found->second;
}

}  // namespace

std::string headerOf(const File& file, const Model& model) {
    std::string text = "// Written from " + file.path + ", which is the place for changes.\n#pragma once\n\n";
    text += "#include \"protocol/Record.h\"\n";
    for (const File* used : file.uses) text += "#include \"" + used->path + ".h\"\n";

    Spaces spaces(text);
    for (const Type* type : file.types) {
        spaces.enter(type->space);
        text += declarationOf(*type, asRecord(type, model));
    }
    for (const Enum& declared : file.enums) {
        spaces.enter(declared.space);
        text += enumText(declared);
    }
    for (const Type* type : file.types) {
        spaces.enter(type->space);
        const Record* record = asRecord(type, model);
        text += record ? recordText(*record) : unionText(static_cast<const Union&>(*type));
    }
    std::set<const Type*> declared;
    for (const Extension& extension : file.extensions) {
        const Union& oneOf = *extension.oneOf;
        spaces.enter(oneOf.space);
        if (declared.insert(&oneOf).second) text += "\nstruct " + oneOf.name + ";\n";
        for (const Arm& arm : extension.arms) {
            text += "void armOf(const " + oneOf.name + "*, " + cppType(arm.field, oneOf.space) + "*);\n";
        }
    }
    return text;
}

std::string sourceOf(const File& file, const Model& model) {
    std::string text = "// Written from " + file.path + ".\n#include \"" + file.path + ".h\"\n";
    Spaces spaces(text);
    std::set<const Type*> declared;
    for (const Type* type : file.types) {
        if (asRecord(type, model)) continue;
        for (const Arm& arm : static_cast<const Union&>(*type).arms) {
            const Type* foreign = typeOf(arm.field);
            if (arm.isOwn || !foreign || !declared.insert(foreign).second) continue;
            spaces.enter(foreign->space);
            text += declarationOf(*foreign, arm.field.record);
        }
    }
    for (const Type* type : file.types) {
        spaces.enter(type->space);
        const Record* record = asRecord(type, model);
        text += record ? layoutOf(*record) : layoutOf(static_cast<const Union&>(*type));
    }
    return text;
}

template <class Declared>
static std::string listOf(const std::deque<Declared>& types, const char* kind, const char* name) {
    std::string text = "\nstd::span<const records::" + std::string(kind) + "* const> records::" + name + "() {\n";
    text += "    static const " + std::string(kind) + "* const all[] = {\n";
    for (const Type& type : types) text += "        &" + nameIn("", type, "Layout") + ",\n";
    return text + "    };\n    return all;\n}\n";
}

std::string registryOf(const Model& model) {
    std::string text = "#include \"protocol/Record.h\"\n";
    {
        Spaces spaces(text);
        for (const Record& record : model.records) {
            spaces.enter(record.space);
            text += declarationOf(record, true);
        }
        for (const Union& oneOf : model.unions) {
            spaces.enter(oneOf.space);
            text += declarationOf(oneOf, false);
        }
    }
    return text + listOf(model.records, "Layout", "allRecords") + listOf(model.unions, "Union", "allUnions");
}
