#pragma once

#include "Classes/funcmodules/MapItemModule/BaseDancerItem.h"

class GuildPeopleItemImage;
struct tagAvartarActionInfo;

// A member or guest of a guild, in its scene.
class GuildPeopleItem : public BaseDancerItem {
public:
    static GuildPeopleItem* create();

    void setData(int id, engine::Point tile, ROLE_STATE state, uint64_t userUid, int userType);
    int getUserType() const { return userType_; }
    void FreshFashion(int avatarId, int gender);
    engine::Point getPosByHead();
    void updateTitle();  // shows his title in the guild over his head

    // An action that he plays together with the player whom `setInviteID` names.
    void startSpecAction(const tagAvartarActionInfo& action);
    void stopSpecAction();
    void showStarEffect(int kind);  // the best man (1) or woman (0) of the guild
    void stopStarEffect();

    void initController(int viewType) override;
    void passivate() override;
    void reset() override;

protected:
    MapMgr* map() const override;
    int actionCount() const override { return 3; }
    int stepsOf(ROLE_ACT_STATE state) const override;

private:
    GuildPeopleItemImage* guildImage() const;

    int userType_ = 0;
    bool shines_ = false;
};
