#pragma once

#include <map>
#include <string>
#include <string_view>

// The form of the file store's requests and answers: for each pair the key's length, the key, the value's length
// and the value.
void encode_http_body_buf(std::string& body, std::string_view key, std::string_view value);

// 0, or -1 for a malformed body; then the map has what came before the damage. An empty value at the very end
// counts as damage.
int decode_http_body_buf(std::string_view body, std::map<std::string, std::string>& values);
