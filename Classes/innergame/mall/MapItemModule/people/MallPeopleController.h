#pragma once

#include "Classes/innergame/mall/MapItemModule/item/MallRoleItem.h"

namespace PelkoProtocol {
struct ServiceMallRsp;
}

// Plays a service as the server has decided it. Only `MallMapItemMgr` calls it.
class MallPeopleController : public engine::Object {
public:
    static MallPeopleController* create() { return engine::make<MallPeopleController>(); }
    bool init() { return true; }

    void initAllEvents();
    void removeAllEvents();

    void enter();  // all things stand: the clerk comes
    void onServiceCustonerResponse(const PelkoProtocol::ServiceMallRsp& answer);
    void removeAllItems();  // the mall is left: all people are gone, and a service ends without a word

    bool isInService() const { return false; }
    void setGameSpeed(bool fast);
    bool is2X() const { return true; }
    engine::Point getHeartEffectEndPosition();  // in the world: the star that lights up next
    void setFlat(bool flat);                    // the clerk hides meanwhile

private:
    void addStaff();
    void removeStaff();

    engine::Ref<MallStaffItem> staff_;
};
