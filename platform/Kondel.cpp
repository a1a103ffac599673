/*
 * Converts the SDK's records into the game's own and, for logins, back again. Each conversion
 * copies every text and list, so the result shares no memory with its source. The records are
 * filled by position: the values in the braces have to follow the order in which the fields are
 * declared.
 */
#include "platform/Kondel.h"

KondelString::KondelString(const std::string& text) : length_(text.size()), text_(new char[text.size() + 1]) {
    text.copy(text_.get(), length_);
    text_[length_] = '\0';
}

// `other` is already a copy, so after the swap it frees the old text. Assigning a string to itself
// works too.
KondelString& KondelString::operator=(KondelString other) noexcept {
    std::swap(length_, other.length_);
    std::swap(text_, other.text_);
    return *this;
}

sLoginRet ConvertLoginRet::ToLoginRet() const {
    // The empty braces stand for the tokens, which the loop adds one by one because their texts
    // need converting as well.
    sLoginRet record{flag,          desc.text(), platform,     openId.text(), {},
                     userId.text(), pf.text(),   pfKey.text(), more.text()};
    for (const ConvertTokenRet& token : tokens) {
        record.tokens.push_back({token.type, token.value.text(), token.expiration});
    }
    return record;
}

wakeupRet_ ConvertWakeupRet::ToWakeupRet() const {
    return {flag, platform, mediaTag.text(), openId.text()};
}

// Here the platform comes before the flag, the reverse of the wakeup record. Both are ints, so the
// compiler wouldn't notice a swap.
ShareRet_ ConvertShareRet::ToShareRet() const {
    return {platform, flag, desc.text(), more.text()};
}

NoticeInfo KondelNoticeInfo::ToNoticeInfo() const {
    NoticeInfo notice{id.text(),    openId.text(),    url.text(),     type,
                      scene.text(), startTime.text(), endTime.text(), contentUrl.text(),
                      contentType,  title.text(),     content.text(), {}};
    for (const KondelPicInfo& picture : pictures) {
        notice.pictures.push_back({picture.direction, picture.url.text(), picture.hash.text()});
    }
    return notice;
}

namespace KondelCovertTypeUtils {

ConvertLoginRet LoginRetToKondelLoginRet(const sLoginRet& record) {
    ConvertLoginRet converted{record.flag,   record.desc, record.platform, record.openId, {},
                              record.userId, record.pf,   record.pfKey,    record.more};
    for (const TokenRet& token : record.tokens) {
        converted.tokens.push_back({token.type, token.value, token.expiration});
    }
    return converted;
}

// Keeps the order; an empty list gives an empty vector.
std::vector<NoticeInfo> KondelVNoticeInfoToVNoticeInfo(const KondelVector<KondelNoticeInfo>& notices) {
    std::vector<NoticeInfo> result;
    for (const KondelNoticeInfo& notice : notices) result.push_back(notice.ToNoticeInfo());
    return result;
}

}  // namespace KondelCovertTypeUtils
