#include <map>

#include "engine/core/Log.h"
#include "engine/device/Native.h"

namespace engine {
namespace {

std::map<std::string, JavaMethod, std::less<>>& methods() {
    static auto& table = *new std::map<std::string, JavaMethod, std::less<>>;
    return table;
}

std::string keyOf(std::string_view method, std::string_view signature) {
    return std::string(method) + std::string(signature);
}

}  // namespace

JavaValue callJava(std::string_view javaClass, std::string_view method, std::string_view signature,
                   std::initializer_list<JavaValue> arguments) {
    const auto entry = methods().find(keyOf(method, signature));
    if (entry == methods().end()) {
        log("Java has no %s.%s", std::string(javaClass).c_str(), keyOf(method, signature).c_str());
        return {};
    }
    const JavaMethod function = entry->second;  // it may replace itself
    return function(arguments);
}

int callJavaInt(std::string_view javaClass, std::string_view method, std::string_view signature,
                std::initializer_list<JavaValue> arguments) {
    const JavaValue value = callJava(javaClass, method, signature, arguments);
    const int* number = std::get_if<int>(&value);
    return number ? *number : 0;
}

std::string callJavaString(std::string_view javaClass, std::string_view method, std::string_view signature,
                           std::initializer_list<JavaValue> arguments) {
    const JavaValue value = callJava(javaClass, method, signature, arguments);
    const std::string* text = std::get_if<std::string>(&value);
    return text ? *text : "";
}

void setJavaMethod(std::string_view method, std::string_view signature, JavaMethod function) {
    methods().insert_or_assign(keyOf(method, signature), std::move(function));
}

void removeJavaMethod(std::string_view method, std::string_view signature) {
    methods().erase(keyOf(method, signature));
}

}  // namespace engine
