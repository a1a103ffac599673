/*
 * Keeps the mails loaded so far and their total number, and brings the list in page by page.
 * `fetchFrom()` asks for a page, `UpdateMailData()` merges it and asks for the next, and
 * `showAnew()` passes the result to the open window and the red dot. A single deletion is taken
 * out of the list when its answer comes, while a deletion of many discards the list and starts
 * over.
 */
#include "Classes/funcmodules/MailModule/MailMgr.h"

#include <algorithm>
#include <span>

#include "Classes/framework/Answers.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/IncomeModule/IncomeMgr.h"
#include "Classes/funcmodules/MailModule/UI/MailDialog.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

DelMailReq deletionOf(const Mail& mail) {
    DelMailReq deletion{.dwIndex = mail.dwIndex, .bNumber = mail.bNumber};
    std::ranges::copy(mail.astItem, deletion.astItem);
    return deletion;
}

const Answers<Mail_Response> answers{
    {{MAIL_COUNT,
      [](auto& answer) { mails()->SetMailNum(answer.stResponseParam.stFetchMailNewRsp.wTotalNumber); }},
     {MAIL_FETCH, [](auto& answer) { mails()->UpdateMailData(answer.stResponseParam.stFetchMailRsp); }},
     {MAIL_DELETE, [](auto& answer) { mails()->DelMailRsp(answer.stResponseParam.stDelMailRsp.dwIndex); }},
     {MAIL_DELETE_MANY, [](auto&) { mails()->reFetchAllMailData(); }}}};

}  // namespace

MailMgr* MailMgr::GetInstance() {
    return singleton<MailMgr>();
}

MailMgr::MailMgr() = default;
MailMgr::~MailMgr() = default;

bool MailMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &MailMgr::SendFetchHasNew, "firstLoginSuccess");
    return IModuleMgr::Init();
}

bool MailMgr::ResetModuleData() {
    ClearData();
    count_ = 0;
    return true;
}

void MailMgr::showMailDialog(bool show) {
    madeOnce(dialog_)->show(show);
}

// Any number but 0 lights the red dot.
void MailMgr::SetMailNum(int count) {
    count_ = count;
    MainUIMgr::getInstance()->SetMailNewVisible(count_);
}

void MailMgr::showAnew() {
    if (MailDialog* dialog = whileOpen(dialog_)) dialog->setData(mails_, count_);
    SetMailNum(count_);
}

// --- Requests.

void MailMgr::SendFetchHasNew(engine::Object*) {
    ask<Mail_Request>(MAIL_COUNT);  // without the spinner: this is only for the red dot
}

void MailMgr::FetchNewMail() {
    // A count of 0 may just mean that it isn't known yet, so it is asked in any case. Otherwise it
    // goes on while mails are missing: with 20 loaded of 45 it asks from offset 20.
    if (!count_ || (!hasLast_ && std::ssize(mails_) < count_)) fetchFrom(mails_.size());
}

void MailMgr::ClearData() {
    mails_.clear();
    hasLast_ = false;
}

void MailMgr::fetchFrom(size_t offset) {
    askAndWait<Mail_Request>(MAIL_FETCH, [offset](Mail_Request& request) {
        request.stRequestParam.stFetchMailReq.wOffset = static_cast<uint16_t>(offset);
    });
}

void MailMgr::SendDelMailReq(const Mail& mail) {
    askAndWait<Mail_Request>(
        MAIL_DELETE, [&](Mail_Request& request) { request.stRequestParam.stDelMailReq = deletionOf(mail); });
}

void MailMgr::SendDelMutiMailReq() {
    constexpr int kinds = 664, none = 653;
    // The text holds the list of mail types that may be deleted together.
    const std::vector<int> types = PelkoUtil::subStringToVecInt(gameText(kinds));
    DelMutiMailReq deletions;
    for (const Mail& mail : mails_) {
        // Once the request is full, further mails of these types stay in the list.
        const bool hasRoom = deletions.wNumber < std::size(deletions.astMails);
        if (hasRoom && std::ranges::count(types, mail.wType))
            deletions.astMails[deletions.wNumber++] = deletionOf(mail);
    }
    if (!deletions.wNumber) return tell(none);
    askAndWait<Mail_Request>(MAIL_DELETE_MANY,
                             [&](Mail_Request& request) { request.stRequestParam.stDelMutiMailReq = deletions; });
}

// --- Answers.

void MailMgr::UpdateMailData(const FetchMailRsp& page) {
    constexpr int pageSize = 20;
    count_ = page.wTotalNumber;
    // This page can't be used when the window has closed, or when earlier mails were deleted so that it would
    // leave a gap.
    if (!whileOpen(dialog_) || page.wOffset > mails_.size()) return SetMailNum(count_);

    const std::span mails(page.stMailList.astMail, page.stMailList.bNumber);
    // Taken before the loop, as `mails_` grows in it. With 20 known, a page from offset 10
    // overwrites places 10 to 19 and appends the rest.
    const size_t known = mails_.size();
    for (size_t place = page.wOffset; const Mail& mail : mails) {
        if (place < known) {
            mails_[place] = mail;
        } else if (!std::ranges::count(mails_, mail.dwIndex, &Mail::dwIndex)) {  // known ones may come again
            mails_.push_back(mail);
        }
        ++place;
    }
    // A page asked from the very end that added nothing shows that there is no more to get,
    // whatever the total says. This keeps `FetchNewMail()` from asking for it again.
    hasLast_ = page.wOffset == known && mails_.size() == known;
    if (mails_.size() > page.wTotalNumber) mails_.resize(page.wTotalNumber);  // others have been deleted
    showAnew();
    // Of 45 mails, the page at 0 leads to one at 20 and that to one at 40, where 5 remain and it
    // stops. An empty page ends the chain too, as the offset would not advance.
    if (!mails.empty() && page.wTotalNumber - page.wOffset > pageSize) fetchFrom(page.wOffset + mails.size());
}

// An answer for a mail no longer in the list is ignored, so its income isn't added twice. The
// income must be taken before erasing, which invalidates the iterator.
void MailMgr::DelMailRsp(uint32_t index) {
    const auto mail = std::ranges::find(mails_, index, &Mail::dwIndex);
    if (mail == mails_.end()) return;
    IncomeMgr::GetInstance()->AddMailIncome(*mail);
    const auto next = mails_.erase(mail);
    // One beside it moves to where he has just tapped. If that is only to be read, a second tap would delete it.
    const bool isText = next != mails_.end() && !next->bNumber;
    if (isText || (next != mails_.begin() && !std::prev(next)->bNumber)) DeafSpot::underFinger();
    hasLast_ = false;
    count_ = std::max(count_ - 1, 0);
    showAnew();
    // The loaded part is used up, but later mails may remain to be fetched.
    if (mails_.empty()) FetchNewMail();
}

// The count is cleared too, since `FetchNewMail()` asks without further conditions when it is 0.
void MailMgr::reFetchAllMailData() {
    count_ = 0;
    ClearData();
    FetchNewMail();
}
