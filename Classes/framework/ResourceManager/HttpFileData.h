#pragma once

#include <string>
#include <string_view>

// What is sent to the file store.
class HttpBody {
public:
    const std::string& getBody() const { return body_; }
    unsigned getBodyLen() const { return static_cast<unsigned>(body_.size()); }

protected:
    std::string body_;
};

// A file, or the part of it from `rangeStart` to `rangeEnd`, both included.
class HttpPostFileData : public HttpBody {
public:
    void setData(int ver, int seq, std::string_view openId, std::string_view authKey, unsigned rangeStart,
                 unsigned rangeEnd, int fileType, std::string_view fileKey, std::string_view fileData,
                 unsigned totalSize, int bid, std::string_view toUser);
};

// Asks for a whole file of a known size.
class HttpGetFileData : public HttpBody {
public:
    void setData(int ver, int seq, std::string_view openId, std::string_view authKey, int fileType,
                 std::string_view fileId, int size, int bid);
};
