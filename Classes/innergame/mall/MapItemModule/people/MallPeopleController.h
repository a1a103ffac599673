#pragma once

#include <deque>

#include "Classes/framework/Timer.h"
#include "Classes/innergame/mall/MallService.records.h"
#include "Classes/innergame/mall/MapItemModule/item/MallRoleItem.h"
#include "rules/MallRules.h"

class CustomerUnsatisfiedDialog;
class MallStarItem;
class ServiceCompleteDialog;

// Plays a service as the server has decided it: customers come in, walk past the shelves, buy, pay and leave; then
// the result shows. Only `MallMapItemMgr` calls it.
class MallPeopleController : public engine::Object {
public:
    static MallPeopleController* create() { return engine::make<MallPeopleController>(); }
    MallPeopleController();
    ~MallPeopleController() override;
    bool init() { return true; }

    void initAllEvents();
    void removeAllEvents();

    void enter();  // all things stand: the clerk comes
    void onServiceCustonerResponse(const PelkoProtocol::ServiceMallRsp& answer);
    using Guest = PelkoProtocol::ServiceCustomer;
    void startWeclome(std::span<const Guest> guests);
    void removeAllItems();  // the mall is left: all people are gone, and a service ends without a word

    bool isInService() const { return isInService_; }
    void setGameSpeed(bool fast);
    bool is2X() const { return is2X_; }
    int getSatisfiedCustomerNum() const;
    engine::Point getHeartEffectEndPosition();  // in the world: the star that lights up next
    void setFlat(bool flat);                    // the clerk hides meanwhile

private:
    void tick();
    void letIn(const Guest& guest);
    void move(MallCustomerItem& customer);
    void arrived(MallCustomerItem& customer, engine::Point tile);
    void finishService();
    void removeCustomers();

    void addStaff();
    void removeStaff();

    void buildStars(int count);
    MallStarItem* star(int number) const;  // from 1 on; null when there is none
    void heartArrived(engine::Object*);
    void scaleChanged(engine::Object* payload);
    void showUnsatisfied(engine::Object*);

    std::deque<Guest> queue_;  // still to come in
    std::vector<engine::Ref<MallCustomerItem>> customers_;
    std::vector<engine::Point> way_;  // tiles
    engine::Ref<MallStaffItem> staff_;
    engine::Weak<engine::Node> starHolder_;
    engine::Ref<ServiceCompleteDialog> result_;
    engine::Ref<CustomerUnsatisfiedDialog> unsatisfied_;
    Timer timer_;
    int ticks_ = 0, nextSeq_ = 0;
    bool allSatisfied_ = false, isInService_ = false, is2X_ = true;
};
