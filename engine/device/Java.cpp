/*
 * Passes calls to Java through the caller given to setJavaCaller or, while there is none, to C++
 * functions in a table that setJavaMethod fills. callJava makes that choice and logs a call that
 * nobody answers; callJavaInt and callJavaString build on it and unwrap the answer.
 */
#include <map>

#include "engine/core/Log.h"
#include "engine/device/Native.h"

namespace engine {
namespace {

std::map<std::string, JavaMethod, std::less<>>& methods() {
    static auto& table = *new std::map<std::string, JavaMethod, std::less<>>;
    return table;
}

JavaCaller javaCaller = nullptr;

// The class is no part of the key: two classes with the same method and signature share an entry.
// The signature keeps overloads apart, as in "show(I)V" and "show()V".
std::string keyOf(std::string_view method, std::string_view signature) {
    return std::string(method) + std::string(signature);
}

bool callStandIn(const std::string&, const std::string& method, const std::string& signature,
                 const std::vector<JavaValue>& arguments, JavaValue& answer) {
    const auto entry = methods().find(keyOf(method, signature));
    if (entry == methods().end()) return false;
    const JavaMethod function = entry->second;  // a copy, since the function may replace itself in the table
    answer = function(arguments);
    return true;
}

}  // namespace

JavaValue callJava(std::string_view javaClass, std::string_view method, std::string_view signature,
                   std::initializer_list<JavaValue> arguments) {
    const JavaCaller call = javaCaller ? javaCaller : callStandIn;
    JavaValue answer;
    if (!call(std::string(javaClass), std::string(method), std::string(signature), arguments, answer)) {
        log("no such function %s", std::string(method).c_str());
    }
    return answer;
}

// An answer of another type gives 0, just like a number 0, so the caller can't tell them apart.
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

// A function already set for the same key is replaced.
void setJavaMethod(std::string_view method, std::string_view signature, JavaMethod function) {
    methods().insert_or_assign(keyOf(method, signature), std::move(function));
}

void removeJavaMethod(std::string_view method, std::string_view signature) {
    methods().erase(keyOf(method, signature));
}

// Null brings the table back into use.
void setJavaCaller(JavaCaller caller) {
    javaCaller = caller;
}

}  // namespace engine
