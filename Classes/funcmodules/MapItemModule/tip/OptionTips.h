#pragma once

#include <functional>

#include "Classes/framework/util/Countdown.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MapItemModule/ItemTip.h"
#include "data/tables/AcceCostConfigData.h"
#include "engine/core/Touch.h"
#include "engine/ui/Button.h"

struct MoorDataStruct;
struct PortData;

namespace PelkoProtocol {
struct Apron;
struct Parkinglot;
struct SimpleMall;
}  // namespace PelkoProtocol

// A tip over something beside the land that can't be used yet. The player can open it for gold, and then have it
// finished at once for diamonds.
class OptionTip : public ItemTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void close() override;

protected:
    // How long it is open, unless he taps elsewhere or the place is finished before. With `untilPaid` it is still
    // there for who declines to pay.
    enum Stay { twoSeconds, untilBuilt, untilPaid };
    struct Offer {
        Stay stay = twoSeconds;
        std::string title;
        int gold = 0;
        int buildTime = 0;  // in seconds; the question tells it
        int question = 0;   // the number of a text; 0: it opens without a question
        std::function<void()> open;

        int secondsLeft = 0;  // until it is built; 0 or less: nobody builds it yet
        int (AcceCostConfigData::*diamonds)(int) const = &AcceCostConfigData::GetPortCostByTime;
        bool asksBeforeFinishing = true;
        std::function<void()> finish;
    };
    void offer(Offer offer);

private:
    void askThenClose(std::string_view question, Price price, const std::function<void()>& pay);
    int diamonds() const;
    void countDown(float);
    void _onPressOpen();
    void _onPressAccelerate();

    Offer offer_;
    Countdown left_;
    engine::Weak<engine::Label> tfTitle, tfMoney, tfDiamond, tfLeftTime;
    engine::Weak<engine::Node> unlock, acc;
    engine::Weak<engine::Button> btnUnlock;
};

// One tip for each kind of place. `show` takes the place's number: parking lots count from 0, the others from 1.
// Without a record nothing is being built there.

class ParkingItemBtnTip : public OptionTip {
public:
    static ParkingItemBtnTip* getInstance();
    void show(int lot, const PelkoProtocol::Parkinglot* record);
    using ItemTip::show;
};

class PlaneItemBtnTip : public OptionTip {
public:
    static PlaneItemBtnTip* getInstance();
    void show(int apron, const PelkoProtocol::Apron* record);
    using ItemTip::show;
};

class TourItemBtnTip : public OptionTip {
public:
    static TourItemBtnTip* getInstance();
    void show(uint32_t flight);
    using ItemTip::show;
};

class PortItemBtnTip : public OptionTip {
public:
    static PortItemBtnTip* getInstance();
    void show(uint32_t port, const PortData* record);
    using ItemTip::show;
};

class MoorItemBtnTip : public OptionTip {
public:
    static MoorItemBtnTip* getInstance();
    void show(uint32_t berth, const MoorDataStruct* record);
    using ItemTip::show;
};

// Takes the next touch that lands beside its button, and closes. The map doesn't hear of it.
class GateTip : public OptionTip, public engine::TouchReceiver {
public:
    void _beforeShow() override;
    void close() override;
    bool touchBegan(engine::Touch*) override;
};

class MallEntryItemBtnTip : public GateTip {
public:
    static MallEntryItemBtnTip* getInstance();
    void show(const PelkoProtocol::SimpleMall& mall);
    using ItemTip::show;
};

class DisplayStandEntryTipBtn : public GateTip {
public:
    static DisplayStandEntryTipBtn* getInstance();
    void showOpenTip();
};
