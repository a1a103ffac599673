/*
 * Defines each record twice: with standard strings and vectors for the game, and with
 * `KondelString` and `KondelVector` for the SDK. The `To…` methods and `KondelCovertTypeUtils`
 * copy between the two forms. The two containers own their memory and are copied in full, never
 * shared. A field added to one form needs its counterpart in the other and a place in the
 * conversion.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The records of the platform SDK. Game and SDK have a C++ library of their own each, so texts and lists cross the
// border as `KondelString` and `KondelVector`. Open ids and tokens are among them: nothing here is for a log.

struct TokenRet {
    enum Type { lumoAccess = 1, lumoPay = 2, sorelAccess = 3, sorelRefresh = 5 };
    // A plain int, so it can also hold a type that the enum doesn't list.
    int type = 0;
    std::string value;
    int64_t expiration = 0;
};
struct sLoginRet {
    enum Flag {
        success = 0,
        lumoTokenExpired = 1006,
        lumoPayTokenExpired = 1007,
        sorelRefreshed = 2005,
        sorelTokenExpired = 2007,
        sorelRefreshTokenExpired = 2008,
    };
    // Starts as none of the listed flags, so a record that nobody has filled in doesn't pass for a
    // success.
    int flag = -1;
    std::string desc;
    int platform = 0;  // 0 none, 1 Sorel, 2 Lumo
    std::string openId;
    std::vector<TokenRet> tokens;
    std::string userId, pf, pfKey, more;
};
// A platform's app has started the game with an account of its own.
struct wakeupRet_ {
    int flag = -1;
    int platform = 0;
    std::string mediaTag, openId;
};
struct ShareRet_ {
    int platform = 0;
    int flag = -1;
    std::string desc, more;
};
struct PicInfo {
    int direction = 0;
    std::string url, hash;
};
struct NoticeInfo {
    std::string id, openId, url;
    int type = 0;
    std::string scene, startTime, endTime, contentUrl;
    int contentType = 0;
    std::string title, content;
    std::vector<PicInfo> pictures;
};

// A text with its length, so a NUL inside it survives. Because the copy constructor is declared,
// there is no move constructor: `std::move` copies, and the source keeps its text.
class KondelString {
public:
    KondelString(std::string_view text = {});
    KondelString(const KondelString& other) : KondelString(other.view()) {}
    KondelString& operator=(KondelString other) noexcept;

    // Valid until the string is assigned to or destroyed.
    std::string_view view() const { return {text_.get(), length_}; }
    std::string text() const { return std::string(view()); }

private:
    size_t length_;
    std::unique_ptr<char[]> text_;  // ends with a NUL
};

// A growing array. `T` needs a default constructor, because `new T[capacity_]` makes all the
// elements at once, including those beyond `count_`.
template <class T>
class KondelVector {
public:
    KondelVector() = default;
    // Starts with the default room of 16 and grows as needed, so the copy's capacity can differ
    // from the original's.
    KondelVector(const KondelVector& other) {
        for (const T& element : other) push_back(element);
    }
    KondelVector& operator=(KondelVector other) noexcept {
        std::swap(count_, other.count_);
        std::swap(capacity_, other.capacity_);
        std::swap(elements_, other.elements_);
        return *this;
    }

    // Takes the element by value, so adding one of the vector's own elements works: the copy
    // exists before `grow` replaces the array.
    void push_back(T element) {
        if (count_ == capacity_) grow();
        elements_[count_++] = std::move(element);
    }
    size_t size() const { return count_; }
    // Pointers from `begin` and `end` become invalid when `push_back` has to grow.
    const T* begin() const { return elements_.get(); }
    const T* end() const { return elements_.get() + count_; }

private:
    // Doubles the room, so it must never start at 0. The 17th element finds count and capacity
    // both at 16: 32 places are made, the 16 elements move over, and the new one goes to index 16.
    void grow() {
        capacity_ *= 2;
        std::unique_ptr<T[]> larger(new T[capacity_]);
        std::move(elements_.get(), elements_.get() + count_, larger.get());
        elements_ = std::move(larger);
    }

    // Has to stay above `elements_`: members are initialized in the order of their declaration,
    // and the first array takes its size from `capacity_`.
    size_t count_ = 0, capacity_ = 16;
    std::unique_ptr<T[]> elements_{new T[capacity_]};
};

struct ConvertTokenRet {
    int type = 0;
    KondelString value;
    int64_t expiration = 0;
};
// The fields stand in the same order as in `sLoginRet`, and both conversions rely on it.
struct ConvertLoginRet {
    int flag = -1;
    KondelString desc;
    int platform = 0;
    KondelString openId;
    KondelVector<ConvertTokenRet> tokens;
    KondelString userId, pf, pfKey, more;

    sLoginRet ToLoginRet() const;
};
struct ConvertWakeupRet {
    int flag = -1;
    int platform = 0;
    KondelString mediaTag, openId;

    wakeupRet_ ToWakeupRet() const;
};
struct ConvertShareRet {
    int platform = 0;
    int flag = -1;
    KondelString desc, more;

    ShareRet_ ToShareRet() const;
};
struct KondelPicInfo {
    int direction = 0;
    KondelString url, hash;
};
// Has the order of `NoticeInfo`. Many neighbouring fields share a type, so a swap in one of the
// two would still compile and mix up the texts.
struct KondelNoticeInfo {
    KondelString id, openId, url;
    int type = 0;
    KondelString scene, startTime, endTime, contentUrl;
    int contentType = 0;
    KondelString title, content;
    KondelVector<KondelPicInfo> pictures;

    NoticeInfo ToNoticeInfo() const;
};

namespace KondelCovertTypeUtils {

ConvertLoginRet LoginRetToKondelLoginRet(const sLoginRet& record);
std::vector<NoticeInfo> KondelVNoticeInfoToVNoticeInfo(const KondelVector<KondelNoticeInfo>& notices);

}  // namespace KondelCovertTypeUtils
