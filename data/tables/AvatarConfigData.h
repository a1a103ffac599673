#pragma once

#include "data/Table.h"
#include "data/tables/Social.records.h"

// What players can wear.
class AvatarConfigData {
public:
    int Load() { return tables::load(avatars_); }
    const tagAvatarAttr_Client* GetAvatarConfigRefByID(int id) const { return avatars_.find(id); }
    // All 0 when there is none.
    tagAvatarAttr_Client GetAvatarConfigByID(int id) const {
        const tagAvatarAttr_Client* avatar = avatars_.find(id);
        return avatar ? *avatar : tagAvatarAttr_Client();
    }

private:
    tables::Table<tagAvatarAttr_Client> avatars_;
};
