#pragma once

#include "data/Table.h"
#include "data/tables/Social.records.h"

// What the mails of each kind say.
class MailConfigData {
public:
    int Load() { return tables::load(mails_); }
    const tagMail_Client* getMailCfgByType(int type) const { return mails_.find(type); }

private:
    tables::Table<tagMail_Client> mails_;
};
