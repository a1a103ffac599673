/*
 * Turns an XML property list into a tree of `Property` values and reads values out of it
 * leniently. `readPropertyList` gets the bytes, checks the outer elements and lets `parse` build
 * the tree by recursion. The accessors don't fail on a wrong kind or a missing key but give an
 * empty or default value, so callers can reach through several levels without checks.
 */
#include <tinyxml2.h>

#include <charconv>

#include "engine/core/Log.h"
#include "engine/device/Files.h"

namespace engine {
namespace {

using Element = tinyxml2::XMLElement;

// An element without text gives null, from which no string may be built.
const char* textOf(const Element& element) {
    const char* text = element.GetText();
    return text ? text : "";
}

// Integers and reals both become doubles, so whole numbers are exact up to 2^53. A kind that isn't
// named here, such as a date, is kept as its text.
Property parse(const Element& element) {
    const std::string_view kind = element.Name();
    if (kind == "true" || kind == "false") return {kind == "true"};
    if (kind == "integer" || kind == "real") return {std::strtod(textOf(element), nullptr)};
    if (kind == "array") {
        PropertyList list;
        for (auto* item = element.FirstChildElement(); item; item = item->NextSiblingElement()) {
            list.push_back(parse(*item));
        }
        return {std::move(list)};
    }
    if (kind == "dict") {
        PropertyDictionary dictionary;
        // Keys and values are siblings, so the value is the element after its key. A key at the
        // very end has none and is left out; of equal keys the last one wins.
        for (auto* key = element.FirstChildElement("key"); key; key = key->NextSiblingElement("key")) {
            const Element* value = key->NextSiblingElement();
            if (value) dictionary.insert_or_assign(textOf(*key), parse(*value));
        }
        return {std::move(dictionary)};
    }
    return {std::string(textOf(element))};
}

}  // namespace

// The shared empty property lets `list["a"]["b"]` work when "a" is missing. Found entries are
// references into this property and live no longer than it does.
const Property& Property::operator[](std::string_view key) const {
    static const Property none;
    const auto& entries = dictionary();
    const auto entry = entries.find(key);
    return entry == entries.end() ? none : entry->second;
}

const PropertyDictionary& Property::dictionary() const {
    static const PropertyDictionary none;
    const auto* dictionary = std::get_if<PropertyDictionary>(&value);
    return dictionary ? *dictionary : none;
}

const PropertyList& Property::list() const {
    static const PropertyList none;
    const auto* list = std::get_if<PropertyList>(&value);
    return list ? *list : none;
}

std::string Property::text() const {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* truth = std::get_if<bool>(&value)) return *truth ? "true" : "false";
    const auto* number = std::get_if<double>(&value);
    if (!number) return {};
    // The shortest text that reads back as the same double: 3.0 gives "3" and 0.5 gives "0.5".
    // That fits well into 32 characters.
    char digits[32];
    return {digits, std::to_chars(digits, digits + sizeof digits, *number).ptr};
}

double Property::number(double otherwise) const {
    if (const auto* number = std::get_if<double>(&value)) return *number;
    if (const auto* truth = std::get_if<bool>(&value)) return *truth;
    const auto* text = std::get_if<std::string>(&value);
    if (!text) return otherwise;
    char* end = nullptr;
    const double number = std::strtod(text->c_str(), &end);
    // Text counts up to where its number ends: "12px" gives 12, while "px" moves `end` nowhere and
    // gives `otherwise`.
    return end == text->c_str() ? otherwise : number;
}

bool Property::truth() const {
    const auto* text = std::get_if<std::string>(&value);
    return text ? *text == "true" || number() != 0 : number() != 0;
}

Property readPropertyList(std::string_view name) {
    const auto bytes = Files::get().read(name);
    tinyxml2::XMLDocument document;
    // The elements belong to `document`, so `parse` copies what it needs before this function
    // ends.
    const bool parsed = bytes && document.Parse(bytes->data(), bytes->size()) == tinyxml2::XML_SUCCESS;
    const Element* root = parsed ? document.FirstChildElement("plist") : nullptr;
    const Element* content = root ? root->FirstChildElement() : nullptr;
    if (content) return parse(*content);
    if (bytes) {
        log("Broken property list: %.*s", static_cast<int>(name.size()), name.data());
    } else {
        logMissing("property list", name);
    }
    return {};
}

}  // namespace engine
