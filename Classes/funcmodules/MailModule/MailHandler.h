#pragma once

#include <span>

#include "Classes/funcmodules/MailModule/Mail.records.h"

// Sends the mailbox's requests, and receives the answers.
struct MailHandler {
    static void SendFetchMailNumReq();
    static void SendFetchMailReq(uint16_t offset);
    static void SendDelMailIndexReq(const PelkoProtocol::DelMailReq& mail);
    // Deletes as many of these mails as one request holds.
    static void SendDelMutiMailReq(std::span<const PelkoProtocol::DelMailReq> mails);
};
