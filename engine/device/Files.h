#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

// Files by name, looked for in the search paths. Inside every search path the sub-directories are tried in their
// order, then the path itself.
class Files {
public:
    static Files& get();

    const std::vector<std::string>& searchPaths() const;
    void setSearchPaths(std::vector<std::string> paths);
    const std::vector<std::string>& subDirectories() const;
    void setSubDirectories(std::vector<std::string> names);
    const std::string& writablePath() const;  // ends with "/"
    void setWritablePath(std::string path);

    std::string fullPath(std::string_view name) const;  // empty when missing
    bool exists(std::string_view name) const { return !fullPath(name).empty(); }
    std::optional<std::string> read(std::string_view name) const;  // the whole file; nothing when it is missing
    long long size(std::string_view name) const;                   // -1 when missing
    // To be called when files came or went without this class: all names are then looked for anew.
    void forgetPaths();

    // These take absolute paths. When `write` or `copy` fails, the old file stays as it was.
    bool write(const std::string& path, std::string_view bytes);
    bool append(const std::string& path, std::string_view bytes);
    bool copy(const std::string& from, const std::string& to);
    bool remove(const std::string& path);
    bool makeFolder(const std::string& path);

private:
    struct State;
    Files();
    State& state_;
};

// A property list's value: text, number, bool, list or dictionary.
struct Property;
using PropertyList = std::vector<Property>;
using PropertyDictionary = std::map<std::string, Property, std::less<>>;
struct Property {
    std::variant<std::monostate, std::string, double, bool, PropertyList, PropertyDictionary> value;

    const Property& operator[](std::string_view key) const;  // an empty property when there is none
    const PropertyDictionary& dictionary() const;
    const PropertyList& list() const;
    std::string text() const;
    double number(double otherwise = 0) const;
    bool truth() const;
    explicit operator bool() const { return value.index() != 0; }
};
Property readPropertyList(std::string_view name);  // empty, with one log line, when missing or broken

}  // namespace engine
