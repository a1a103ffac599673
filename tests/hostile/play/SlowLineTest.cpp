#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <sstream>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "engine/device/Find.h"
#include "server/Attributes.h"
#include "server/Mall.h"
#include "server/Parking.h"
#include "server/Possessions.h"
#include "server/Warehouse.h"
#include "tests/hostile/play/Monkey.h"

namespace {

// So slow that he even waits for longer than the game, which takes the same wish again after five seconds.
constexpr int onItsWay = 3500;  // ms, there and back again
constexpr int patience = 160;   // frames
constexpr int untilAllIsDone = 600;

enum class Way { sound, slow, broken };  // broken: after the request, before its answer

// Somebody far from the server, who does all again when nothing has happened for a while, and when he had to
// connect anew while the window was open in which he did it.
struct SlowLine : Monkey {
    SlowLine() : Monkey(true) {}

    void playAll(const std::string& steps) {
        std::istringstream all(steps);
        for (std::string step; std::getline(all, step, ';');) play(step);
        finishTouches();
    }
    server::Possessions owned() {
        server::Possessions all;
        town.change([&all](server::Call& call) {
            all = server::possessionsKept(call);
            // What a mall holds is counted only as long as the game knows it, which is until the next login.
            std::erase_if(all, [](const auto& entry) { return entry.first.starts_with("mall"); });
            const auto& mallGoods = server::Malls(call).state().stGoods;
            for (const PelkoProtocol::Item& item : std::span(mallGoods.astItem, mallGoods.wNumber))
                all["mall goods " + std::to_string(item.iItemID)] = item.iItemNumber;
            for (int id = server::gold; id < server::everPaid; ++id)
                all["attribute " + std::to_string(id)] = server::attribute(call.player, id);
            const PelkoProtocol::ItemList& goods = server::Warehouse(call).contents().stItemList;
            for (const PelkoProtocol::Item& item : std::span(goods.astItem, goods.wNumber))
                all["goods " + std::to_string(item.iItemID)] = item.iItemNumber;
            const PelkoProtocol::GarageInfo& garage = server::Garage(call).info;
            for (const PelkoProtocol::CarInfo& car : std::span(garage.astCarInfo, garage.bNumber))
                all["experience of car " + std::to_string(car.dwCarIdx)] = car.wCarLv * 100'000 + car.dwCurExp;
            for (const PelkoProtocol::AcceInfo& part : std::span(garage.astAcceInfo, garage.bAcceNum))
                all["car parts " + std::to_string(part.dwAcceID)] = part.dwCount;
        });
        return all;
    }
    // What he has after it, and why he was refused.
    struct Outcome {
        server::Possessions owned;
        std::string refusals;
    };
    static const AbstractDialog* windowInFront() {
        const auto& open = DialogsManager::GetInstanse()->getDialogs();
        return open.empty() ? nullptr : open.back();
    }
    void loseAnswerTo(const std::string& deed) {
        const size_t last = deed.find_last_of(';', deed.size() - 2) + 1;
        playAll(deed.substr(0, last));
        play("fault " + std::to_string(static_cast<int>(server::Fault::reset)));
        playAll(deed.substr(last));
        until([] { return engine::findText("Connect again?"); });
        playAll("frames 15;press pressOk");
        frames(patience);
    }
    Outcome outcome(const std::string& before, const std::string& deed, Way way) {
        begin();
        playAll("stay;" + before);
        forgetLogs();
        const AbstractDialog* const window = windowInFront();
        if (way == Way::slow) play("slow " + std::to_string(onItsWay));
        const int end = framesPlayed + patience;
        way == Way::broken ? loseAnswerTo(deed) : playAll(deed);
        if (way == Way::slow) frames(std::max(1, end - framesPlayed));
        if (way == Way::slow || (way == Way::broken && windowInFront() == window)) playAll(deed);
        frames(untilAllIsDone);
        Outcome result{.owned = owned()};
        std::istringstream lines(logs());
        for (std::string line; std::getline(lines, line);) {
            const bool isDoneAlready = line.ends_with(":1801");  // he may read that
            if (line.starts_with("errnoConfig") && !isDoneAlready) result.refusals += line + "\n";
        }
        play("slow 0");
        frames(untilAllIsDone);
        return result;
    }
    void compare(const std::string& name, const std::string& before, const std::string& deed) {
        SCOPED_TRACE(name + ": " + deed);
        const server::Possessions none = outcome(before, "", Way::sound).owned;
        const bool isInWindow = windowInFront();
        const Outcome once = outcome(before, deed, Way::sound);
        EXPECT_NE(once.owned, none) << "IDLE: the play does nothing";
        for (const Way way : {Way::slow, Way::broken}) {
            // In the town the second tap may find something else after a login, such as a heart.
            if (way == Way::broken && !isInWindow) continue;
            SCOPED_TRACE(way == Way::slow ? "slow line" : "broken line");
            const Outcome twice = outcome(before, deed, way);
            EXPECT_EQ(differences(twice.owned, once.owned), differences(once.owned, twice.owned)) << "PAID TWICE";
            EXPECT_EQ(twice.refusals, once.refusals) << "REFUSED";
        }
    }
    static std::string differences(const server::Possessions& of, const server::Possessions& from) {
        std::string text;
        for (const auto& [name, count] : of) {
            if (!from.contains(name) || from.at(name) != count) text += name + " " + std::to_string(count) + ", ";
        }
        return text;
    }
};

// What it is called, in `deeds.py` too where that has it; what he does first, at the usual speed, and what he then
// does twice. MONKEY_PLAY names another way: a file with the line "again" between the two.
TEST_F(SlowLine, CostsNothingTwice) {
    struct {
        std::string name, before, deed;
    } ways[] = {
        {"harvest", "", "house 3 2"},
        {"sow", "do place 520001", "house 7 2"},
        {"buy", "do place 540101;frames 20;carry -250 55", "frames 9;press pressOk@2"},
        {"store", "house 12 40;frames 20", "press pressRecycle;frames 9;press pressSell;frames 20;tap btnYes"},
        {"stall-place", "press pressStorage;frames 30;press pressStall;frames 30",
         "tap buyAdd;frames 15;press pressOk"},
        {"room", "press pressStorage;frames 30;press pressExpand;frames 30", "press pressUpgrade"},
        {"bag-sell", "tap btnOther;frames 21;press pressPackage;frames 30;tap subMenu@2",
         "frames 15;press pressSale;frames 15;tap btnYes"},
        {"feed",
         "tap btnOther;frames 21;press pressBuildingUpgrade;frames 30;press pressOk@2;frames 21;press "
         "pressSelect;"
         "frames 21;tap 400 200;frames 21;press pressSell;frames 60",
         "press pressOk;frames 15;tap btnYes"},
        {"help-times", "do set diamonds 1000;do open visit 2003;frames 250",
         "tap btnHelp;frames 20;tap btnBuy;frames 15;tap btnYes"},
        {"mall-goods",
         "do set level 7;until pressClose;frames 30;press pressClose;frames 60;do set gold 20000;do hurry 60;"
         "pinch 568 320 400 150 15;frames 30;tap 915 250;until pressUnlock;frames 15;press pressUnlock;"
         "until pressClose;frames 30;press pressClose;frames 240;do open mall 1;until btnStart;frames 60;tap 890 "
         "65;"
         "frames 90;do open mallShop;frames 90",
         "tap 440 300;frames 21;press pressSell"},
        // The number window, or the question, closes by itself: he would do it again from the one behind.
        {"gift", "do set diamonds 900;press pressShop;frames 30;tap menu8;frames 30",
         "tap 540 300;frames 30;press pressSell"},
        {"prestige", "do open reputation;frames 30", "press pressBuy@2;frames 15;press pressOk"},
        {"stall", "press pressStorage;frames 30;press pressStall;frames 30;tap pointAdd;frames 30",
         "tap 208 475;frames 30;press pressSell"},
        // What learns from others uses them up.
        {"car-learn",
         "do open garage;until btnCarAddNumber;frames 45;tap 460 90;"
         "until pressSelectCar;frames 30;press pressSelectCar;until listRect;frames 45;tap 960 240;"
         "until pressSell;frames 30;press pressSell;frames 30",
         "tap btnUpgrade"},
        {"plane-learn",
         "do set gold 90000;do open hangar;until pressUpgrade;frames 45;press pressUpgrade;until pressSelectPart;"
         "frames 30;press pressSelectPart;until ItemDefaultButtonClick;frames 30;press ItemDefaultButtonClick;"
         "until pressSell;frames 30;press pressSell;frames 30",
         "press pressUpgrade"},
        {"ship-learn",
         "do set gold 9000;tap btnTraffic;frames 15;tap btnPort;until pressMenuDock;frames 30;"
         "press pressMenuDock;until pressUpgrade;frames 30;press pressUpgrade;until pressSelectPart;frames 30;"
         "press pressSelectPart;until ItemDefaultButtonClick;frames 30;press ItemDefaultButtonClick;"
         "until pressSell;frames 30;press pressSell;frames 30",
         "press pressUpgrade"},
    };
    if (const char* const play = std::getenv("MONKEY_PLAY")) {
        std::ifstream file(play);
        std::string steps[2], line;
        for (int part = 0; std::getline(file, line);)
            line == "again" ? void(part = 1) : void(steps[part] += line + ";");
        return compare(play, steps[0], steps[1]);
    }
    for (const auto& [name, before, deed] : ways) compare(name, before, deed);
}

}  // namespace
