/*
 * Builds the mailbox's requests and leads the answers to `mails()`, which keeps the list. Apart
 * from the count, requests are sent with `askAndWait`.
 */
#include "Classes/funcmodules/MailModule/MailHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"

using namespace PelkoProtocol;

namespace {

// Picks the handler by the kind of answer. After deleting many mails, the list is fetched anew
// instead of being corrected mail by mail.
const Answers<Mail_Response> answers{
    {{MAIL_COUNT,
      [](auto& answer) { mails()->SetMailNum(answer.stResponseParam.stFetchMailNewRsp.wTotalNumber); }},
     {MAIL_FETCH, [](auto& answer) { mails()->UpdateMailData(answer.stResponseParam.stFetchMailRsp); }},
     {MAIL_DELETE, [](auto& answer) { mails()->DelMailRsp(answer.stResponseParam.stDelMailRsp.dwIndex); }},
     {MAIL_DELETE_MANY, [](auto&) { mails()->reFetchAllMailData(); }}}};

}  // namespace

void MailHandler::SendFetchMailNumReq() {
    ask<Mail_Request>(MAIL_COUNT);  // without the spinner: this is only for the red dot
}

void MailHandler::SendFetchMailReq(uint16_t offset) {
    askAndWait<Mail_Request>(
        MAIL_FETCH, [offset](Mail_Request& request) { request.stRequestParam.stFetchMailReq.wOffset = offset; });
}

void MailHandler::SendDelMailIndexReq(const DelMailReq& mail) {
    askAndWait<Mail_Request>(MAIL_DELETE,
                             [&mail](Mail_Request& request) { request.stRequestParam.stDelMailReq = mail; });
}

void MailHandler::SendDelMutiMailReq(std::span<const DelMailReq> mails) {
    askAndWait<Mail_Request>(MAIL_DELETE_MANY, [mails](Mail_Request& request) {
        DelMutiMailReq& list = request.stRequestParam.stDelMutiMailReq;
        // Limited to the size of the array before the narrowing cast and the copy, so neither can
        // overflow. Mails beyond that are left out of the request.
        list.wNumber = static_cast<uint16_t>(std::min(mails.size(), std::size(list.astMails)));
        std::copy_n(mails.begin(), list.wNumber, list.astMails);
    });
}
