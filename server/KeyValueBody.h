#pragma once

#include <map>
#include <string>
#include <string_view>

// The form of the file store's requests and answers: for each pair the key's length, the key, the value's length
// and the value. The players' files have the same form.
namespace server {

using KeyValues = std::map<std::string, std::string>;

std::string encode(const KeyValues& values);
// A damaged body gives what comes before the damage.
KeyValues decode(std::string_view body);

}  // namespace server
