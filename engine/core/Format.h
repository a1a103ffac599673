#pragma once

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

// One value for a placeholder of `formatText`.
class FormatValue {
public:
    template <std::signed_integral T>
    FormatValue(T value) : value_(static_cast<long long>(value)) {}
    template <std::unsigned_integral T>
    FormatValue(T value) : value_(static_cast<unsigned long long>(value)) {}
    FormatValue(double value) : value_(value) {}
    FormatValue(const char* text) : value_(std::string_view(text ? text : "")) {}
    FormatValue(std::string_view text) : value_(text) {}
    FormatValue(const std::string& text) : value_(std::string_view(text)) {}

    const auto& get() const { return value_; }

private:
    std::variant<long long, unsigned long long, double, std::string_view> value_;
};

// printf for formats that come from tables, layouts or the server. Knows %d %i %u %x %lld %llu %c %s %f and %%,
// with zero flag, width and precision. Each placeholder takes the next value; one whose value is missing or of
// another kind prints nothing. Everything else is copied as it stands.
// "%d {diamond|diamonds}" takes the first word after a 1, and the second after any other number; `before` is the
// number that stands before the whole text.
std::string formatText(std::string_view format, std::initializer_list<FormatValue> values, int before = 0);

}  // namespace engine
