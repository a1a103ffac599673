#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// What the phone around the game offers: its message box, and the static methods of its Java side.
namespace engine {

// Shown over everything, without stopping the frames; a tap closes it.
void showMessageBox(std::string_view text, std::string_view title = "");
// Headless: the texts shown since the last call. Closes those that are still open.
std::vector<std::string> takeMessageBoxes();

using JavaValue = std::variant<std::monostate, int, bool, std::string>;
using JavaMethod = std::function<JavaValue(const std::vector<JavaValue>& arguments)>;

// Calls a static method, which is looked up each time by class, method and signature. If there is none, the log
// gets a line, and the answer is empty.
JavaValue callJava(std::string_view javaClass, std::string_view method, std::string_view signature,
                   std::initializer_list<JavaValue> arguments = {});
int callJavaInt(std::string_view javaClass, std::string_view method, std::string_view signature,
                std::initializer_list<JavaValue> arguments = {});
std::string callJavaString(std::string_view javaClass, std::string_view method, std::string_view signature,
                           std::initializer_list<JavaValue> arguments = {});

// Without a Java side, functions of the same names stand in.
void setJavaMethod(std::string_view method, std::string_view signature, JavaMethod function);
void removeJavaMethod(std::string_view method, std::string_view signature);

// With a Java VM, this calls its methods in place of the stand-ins; false when there is no such method.
using JavaCaller = bool (*)(const std::string& javaClass, const std::string& method, const std::string& signature,
                            const std::vector<JavaValue>& arguments, JavaValue& answer);
void setJavaCaller(JavaCaller caller);

}  // namespace engine
