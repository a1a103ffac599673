#pragma once

#include <span>

#include "Classes/funcmodules/MailModule/Mail.records.h"
#include "net/MsgHander.h"

// The mailbox's requests out, its answers in.
class MailHandler : public GamePlay::MsgHander {
public:
    MailHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchMailNumReq();
    void SendFetchMailReq(uint16_t offset);
    void SendDelMailIndexReq(const PelkoProtocol::DelMailReq& mail);
    void SendDelMutiMailReq(std::span<const PelkoProtocol::DelMailReq> mails);  // as many as one request holds
};
