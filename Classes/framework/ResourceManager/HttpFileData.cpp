/*
 * Turns the details of an upload or a download into the body that the file store gets. Each
 * `setData` pairs its values with keys, numbers as decimal text, and puts the encoded list into
 * `body_`, where `getBody` finds it; another call replaces the earlier body.
 */
#include "Classes/framework/ResourceManager/HttpFileData.h"

#include <initializer_list>
#include <utility>

#include "Classes/framework/ResourceManager/tlv_encode_decode.h"

namespace {

// The pairs only point at their text. The strings from `std::to_string` live until the statement
// that calls this has ended, so the list has to be used up here and not kept.
std::string encode(std::initializer_list<std::pair<std::string_view, std::string_view>> values) {
    std::string body;
    for (const auto& [key, value] : values) encode_http_body_buf(body, key, value);
    return body;
}

}  // namespace

void HttpPostFileData::setData(int ver, int seq, std::string_view openId, std::string_view authKey,
                               unsigned rangeStart, unsigned rangeEnd, int fileType, std::string_view fileKey,
                               std::string_view fileData, unsigned totalSize, int bid, std::string_view toUser) {
    body_ = encode({{"ver", std::to_string(ver)},
                    {"bid", std::to_string(bid)},
                    {"seq", std::to_string(seq)},
                    {"authkey", authKey},
                    {"openid", openId},
                    {"touser", toUser},
                    {"filetype", std::to_string(fileType)},
                    {"filekey", fileKey},
                    {"totalsize", std::to_string(totalSize)},
                    {"rangestart", std::to_string(rangeStart)},
                    {"rangeend", std::to_string(rangeEnd)},
                    {"filedata", fileData}});
}

void HttpGetFileData::setData(int ver, int seq, std::string_view openId, std::string_view authKey, int fileType,
                              std::string_view fileId, int size, int bid) {
    // Both ends of the range count: a `size` of 1000 asks for 0 to 999. So `size` has to be at
    // least 1.
    body_ = encode({{"ver", std::to_string(ver)},
                    {"bid", std::to_string(bid)},
                    {"seq", std::to_string(seq)},
                    {"authkey", authKey},
                    {"openid", openId},
                    {"filetype", std::to_string(fileType)},
                    {"fileid", fileId},
                    {"rangestart", "0"},
                    {"rangeend", std::to_string(size - 1)}});
}
