#pragma once

#include "Classes/funcmodules/MapItemModule/BaseRoleItem.h"

class BaseDancerMapitemImage;

// A figure that wears a player's outfit.
class BaseDancerItem : public BaseRoleItem {
public:
    void setData(int id, engine::Point place, ROLE_STATE state, uint64_t userUid);
    uint64_t getUserId() const { return getOwnerUid(); }
    // With whom he acts together, 0 = alone.
    void setInviteID(uint64_t uid) { inviteId_ = uid; }
    uint64_t getInviteID() const { return inviteId_; }

    void reset() override;

protected:
    BaseDancerMapitemImage* dancerImage() const;

private:
    uint64_t inviteId_ = 0;
};
