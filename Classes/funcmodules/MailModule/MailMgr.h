#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/MailModule/Mail.records.h"

class MailDialog;

// The mailbox. Its mails are known only while its window is open, their number always.
class MailMgr : public IModuleMgr {
public:
    static MailMgr* GetInstance();
    MailMgr();
    ~MailMgr() override;
    bool Init() override;
    int GetModuleType() override { return MailModule; }
    bool ResetModuleData() override;

    void showMailDialog(bool show);
    int GetMailNum() const { return count_; }
    void SetMailNum(int count);

    // --- Requests.
    void SendFetchHasNew(engine::Object*);
    void FetchNewMail();  // the mails that come after those known, if there are any
    void SendDelMailReq(const PelkoProtocol::Mail& mail);  // deletes a mail, and takes what it brings
    void SendDelMutiMailReq();  // deletes all mails of the kinds that may be cleared away together
    void ClearData();

    // --- Answers.
    void UpdateMailData(const PelkoProtocol::FetchMailRsp& page);
    void DelMailRsp(uint32_t index);
    void reFetchAllMailData();

private:
    void fetchFrom(size_t offset);
    void showAnew();

    std::vector<PelkoProtocol::Mail> mails_;  // as the server orders them, from its first one on
    int count_ = 0;                           // how many mails the server has
    bool hasLast_ = false;                    // after the known ones come no others
    engine::Ref<MailDialog> dialog_;
};

inline MailMgr* mails() {
    return MailMgr::GetInstance();
}
