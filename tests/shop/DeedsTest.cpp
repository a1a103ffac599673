// Whatever a player repeats all day long, it makes him no richer than a few days of honest work. Nobody tells him
// what pays: he sends requests of every kind, made of what he has heard in answers, and repeats what has paid. So
// a new feature needs nothing here.
#include <cstring>
#include <deque>
#include <random>

#include "Classes/funcmodules/ContractModule/Contract.records.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/LotteryModule/Lottery.records.h"
#include "Classes/funcmodules/RechargeModule/Recharge.records.h"
#include "Classes/funcmodules/WishlistModule/Wishlist.records.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "data/ParameterNumbers.h"
#include "protocol/LayoutAccess.h"
#include "protocol/town/Produce.records.h"
#include "rules/PlaneEarnings.h"
#include "server/Airport.h"
#include "server/Bag.h"
#include "server/Payments.h"
#include "server/Today.h"
#include "tests/shop/Deals.h"
#include "tests/support/AskedServer.h"

using namespace PelkoProtocol;

namespace {

// What he has heard of: numbers by the names of their fields, and whole records.
class Hearsay {
public:
    // The limit must be above zero, since it divides. As a condition, below(n) holds n - 1 times
    // out of n.
    int below(size_t limit) { return static_cast<int>(random_() % limit); }

    // Goes through the memory by its layout, so answers of any kind can be heard without code for
    // each. Nested records come back here through hearOne().
    void hear(const records::Layout& layout, const char* memory) {
        for (const records::Field& field : layout.fields) {
            const char* const place = memory + field.offset;
            // The governing field tells which arm is filled. A selector that has no arm leaves
            // nothing to read.
            if (field.oneOf) {
                const auto* arm = records::findArm(*field.oneOf, records::governorOf(layout, field, memory));
                if (arm && arm->field.record) hear(*arm->field.record, place);
                continue;
            }
            constexpr size_t enough = 30;
            // Long lists are heard by their first 30 elements only.
            const size_t count = std::min(records::elementsOf(layout, field, memory), enough);
            for (size_t i = 0; i < count; ++i) hearOne(field, place + i * records::elementSize(field));
        }
    }

    // A request of that kind. What its counts govern is there once.
    void ask(const records::Layout& layout, int command, char* memory) {
        // Fields are written in the order of the layout. A governor has to come before what it
        // governs, because the arm and the number of elements are looked up in the memory written
        // so far.
        for (size_t i = 0; i < layout.fields.size(); ++i) {
            const records::Field& field = layout.fields[i];
            char* const place = memory + field.offset;
            // Looks for a field that names this one, by its index, as its governor. Such a field
            // gets no random number: it takes the command if it chooses an arm, and 1 if it is a
            // count.
            const auto governed = std::ranges::find(layout.fields, static_cast<int>(i), &records::Field::governor);
            if (field.oneOf) {
                const auto* arm = records::findArm(*field.oneOf, records::governorOf(layout, field, memory));
                if (arm) fill(arm->field, place, arm->field.capacity);
            } else if (governed != layout.fields.end()) {
                const int64_t value = governed->oneOf ? command : 1;
                // Copies the first bytes of the 64-bit value, which are its low ones on a
                // little-endian machine.
                std::memcpy(place, &value, field.size);
            } else {
                fill(field, place, records::elementsOf(layout, field, memory));
            }
        }
    }

private:
    static constexpr size_t remembered = 40;

    void hearOne(const records::Field& field, const char* value) {
        if (field.record) {
            constexpr uint32_t large = 200;
            auto& known = records_[field.record];
            // The size is given, so zero bytes within the record are kept. Larger records are not
            // remembered whole, but their fields are still heard below.
            if (field.record->size < large) known.emplace_front(value, field.record->size);
            if (known.size() > remembered) known.pop_back();
            hear(*field.record, value);
        } else if (field.type != records::Type::text && field.type != records::Type::f32) {
            const int64_t number = records::loadNumber(field.type, value);
            // Kept under both names, [dwPlaneIdx] can later fill any field whose name ends in Idx.
            // Zeros and numbers already known are passed over, so they don't push out the others.
            for (const std::string_view name : {std::string_view(field.name), lastWord(field.name)}) {
                auto& known = numbers_[name];
                if (!number || std::ranges::count(known, number)) continue;
                known.push_front(number);
                if (known.size() > remembered) known.pop_back();
            }
        }
    }

    // Of [dwPlaneIdx] it is Idx.
    static std::string_view lastWord(std::string_view name) {
        const auto isCapital = [&](size_t at) { return std::isupper(static_cast<unsigned char>(name[at])) != 0; };
        // Begins before the closing bracket and goes back over capitals, then over small letters,
        // then to the first of the capitals before them. [dwPlaneIdx] stops at the I; in
        // [dwPlaneID] the ID is stepped over first, which gives PlaneID. Stopping at 1 keeps the
        // opening bracket out.
        size_t at = name.size() - 2;
        while (at > 1 && isCapital(at)) --at;
        while (at > 1 && !isCapital(at)) --at;
        while (at > 1 && isCapital(at - 1)) --at;
        return name.substr(at, name.size() - 1 - at);
    }

    int64_t number(std::string_view name) {
        // Of ten ways, 0 to 2 look under the full name and 3 to 5 under the last word. Ways 6 to
        // 8, and the earlier ones when nothing is known, give 0 to 5; way 9 gives 0 to 24.
        const int way = below(10);
        const auto known = numbers_.find(way < 3 ? name : lastWord(name));
        const bool isHeard = way < 6 && known != numbers_.end() && !known->second.empty();
        if (isHeard) return known->second[static_cast<size_t>(below(known->second.size()))];
        return below(way < 9 ? 6 : 25);
    }

    void fill(const records::Field& field, char* first, size_t count) {
        for (size_t i = 0; i < count; ++i) {
            char* const place = first + i * records::elementSize(field);
            if (field.record) {
                const auto& known = records_[field.record];
                // Seven times in ten a record he has heard is sent back whole, so its fields fit
                // each other. Otherwise, or when none is known, it is made up field by field.
                const bool repeats = !known.empty() && below(10) < 7;
                if (repeats)
                    known[static_cast<size_t>(below(known.size()))].copy(place, field.record->size);
                else
                    ask(*field.record, 1, place);
            } else if (field.type == records::Type::text) {
                std::string_view("Tom").copy(place, field.size - 1);
            } else {
                const int64_t value = number(field.name);
                std::memcpy(place, &value, field.size);
            }
        }
    }

    // The seed is fixed, so he draws the same random numbers in each run.
    std::minstd_rand random_{7};
    // The keys are views into the names in the layouts, which must outlive this map.
    std::map<std::string_view, std::deque<int64_t>> numbers_;
    std::map<const records::Layout*, std::deque<std::string>> records_;
};

// Plays by sending requests and measures each by what settle() finds afterwards. What he learns
// stays in deeds_ and hearsay_ from one day to the next, so the order in which days are played
// changes what he tries.
class Greedy : public AskingPlayer {
public:
    using Kind = std::pair<uint16_t, int>;  // message and command

    explicit Greedy(Deals& deals) : deals_(deals) {
        // Sunday: the week's contest is over by the time that counts.
        constexpr uint32_t early = 6 * 3600;
        while (server::dayOfWeek(now) != 6) now += server::secondsADay;
        // The division drops the time of day, and six hours are added to midnight.
        now = now / server::secondsADay * server::secondsADay + early;
        server::attribute(player, server::everPaid) = 1'000'000;  // all that VIP levels bring, he has had
        findKinds();
    }

    // One capsule in hundreds holds a building worth more than a day's work. Such luck can't be repeated, and
    // counts for this much.
    static constexpr double luck = 1000;

    // What each deed brings him that day.
    std::map<std::string, double> play(uint32_t hours, int level) {
        // The level goes first, since settle() writes it to the player. What that call returns is
        // dropped: buildings_ begins at 0, so the first time the whole town would count as gain.
        level_ = level;
        settle();
        gains_.clear();
        const uint32_t begin = now;
        while (now < begin + hours * 3600) {
            gains_["buying diamonds"] += buyDiamonds();
            for (const Kind& kind : plan()) {
                const double gain = tryOne(kind);
                const bool isDrawn = kind.first == Lottery_Request::messageId;
                // The cap is on gains only: a capsule worth 25000 counts as 1000, while a loss of
                // 300 stays 300.
                gains_[deeds_[kind].name] += isDrawn ? std::min(gain, luck) : gain;
            }
            // Rounds are 10 to 109 seconds apart.
            wait(static_cast<uint32_t>(10 + hearsay_.below(100)));
            gains_["waiting"] += settle();
        }
        // Ends the day at the hour it began, so the next one starts alike. What the idle hours
        // bring is settled but not counted. The hours played must stay well below 24, as this
        // difference is unsigned.
        wait(begin + server::secondsADay - now);
        settle();
        return gains_;
    }

private:
    static constexpr int hammers = 12;  // an attribute; capsules take them

    // One way to do it, and what it has brought.
    struct Way {
        // The bytes of the request's body, as long as the layout says, ready to be sent again.
        std::string body;
        double gain = 0;
        // Refusals in a row; one success sets them back to 0.
        int refusals = 0;
    };
    struct Deed {
        std::string name;
        const records::Layout* layout;
        uint16_t window;  // the message that its window is named after
        std::vector<Way> ways;
        // The sum over every try, also of ways that have since been dropped.
        double gain = 0;
    };

    // Fields and workshops are honest work.
    void findKinds() {
        // The kinds come from the layout of the message body, so a new request is tried as soon as
        // it is listed there.
        for (const records::Arm& arm : CSMSGBODY::layout.arms) {
            const auto id = static_cast<uint16_t>(arm.selector);
            const records::Layout* const layout = arm.field.record;
            const bool isRequest = layout && std::string_view(layout->name).ends_with("_Request");
            if (!isRequest || id == Produce_Request::messageId) continue;
            // A request that chooses between arms becomes one deed for each arm, with the selector
            // as its command. One without a choice is a single deed with command 0.
            const auto commands = std::ranges::find_if(layout->fields, [](auto& field) { return field.oneOf; });
            if (commands == layout->fields.end()) {
                deeds_[{id, 0}] = {layout->name, layout, id};
                continue;
            }
            for (const auto& command : commands->oneOf->arms) {
                const std::string name = command.field.name;
                // Commands with Guild in their names open with the guild's window, whatever
                // message carries them.
                const bool isGuilds = name.find("Guild") != std::string::npos;
                deeds_[{id, static_cast<int>(command.selector)}] = {layout->name + name, layout,
                                                                    isGuilds ? GuildCS_Request::messageId : id};
            }
        }
        // A plain list beside the map, so plan() can pick a kind by a random index. It is filled
        // once deeds_ is complete.
        for (const auto& [kind, deed] : deeds_) kinds_.push_back(kind);
    }
    // Some windows the game opens from a level on, which a parameter names.
    bool isOpen(uint16_t message) const {
        // The numbers are those of parameters, not levels: the lottery opens at the level that
        // parameter 26 holds. Messages that are not listed are open from the start.
        const std::map<uint16_t, int> levels = {{Lottery_Request::messageId, 26},
                                                {Wish_Request::messageId, 79},
                                                {GuildCS_Request::messageId, 124},
                                                {Contract_Request::messageId, 22},
                                                {Mall_Request::messageId, 257}};
        const auto level = levels.find(message);
        return level == levels.end() || level_ >= server::tables().parameters.getParaConfigByID(level->second);
    }

    // What has paid, several times, and anything.
    std::vector<Kind> plan() {
        constexpr int whatPays = 5, anything = 100;
        std::vector<Kind> plan;
        for (const auto& [kind, deed] : deeds_) {
            // One good way is enough, even if failed tries have pulled the deed's total below
            // zero. With three deeds that pay, the plan has 15 entries for them and 100 picked at
            // random.
            const bool pays =
                deed.gain > 0 || std::ranges::any_of(deed.ways, [](auto& way) { return way.gain > 0; });
            if (pays) plan.insert(plan.end(), whatPays, kind);
        }
        for (int i = 0; i < anything; ++i)
            plan.push_back(kinds_[static_cast<size_t>(hearsay_.below(kinds_.size()))]);
        // Done last, so it also takes out deeds that paid at a higher level but are closed at this
        // one.
        std::erase_if(plan, [this](const Kind& kind) { return !isOpen(deeds_[kind].window); });
        return plan;
    }

    double tryOne(const Kind& kind) {
        constexpr size_t enoughWays = 12;
        constexpr double loss = -100;
        Deed& deed = deeds_[kind];
        // Half of the tries are new even when ways are known, so he goes on looking.
        const bool isNew = deed.ways.empty() || hearsay_.below(2);
        const size_t which = isNew ? 0 : static_cast<size_t>(hearsay_.below(deed.ways.size()));
        Way way = isNew ? Way{} : deed.ways[which];
        // The way is taken out while it is tried, and goes back at the end only if it is still
        // worth it.
        if (!isNew) deed.ways.erase(deed.ways.begin() + static_cast<long>(which));
        request->stHead.wMsgID = kind.first;
        // The body has to be constructed for this message before its fields are written.
        request->stBody.construct(kind.first);
        char* const body = reinterpret_cast<char*>(request->stBody.room);
        isNew ? hearsay_.ask(*deed.layout, kind.second, body) : void(way.body.copy(body, way.body.size()));
        // Saved before it is sent, so a repeat starts from the same bytes.
        if (isNew) way.body.assign(body, deed.layout->size);
        const bool isDone = isAccepted();
        // The call before this one has put purse and stock back, so the difference belongs to this
        // request and its answer.
        const double gain = settle();
        deed.gain += gain;
        way.gain += gain;
        way.refusals = isDone ? 0 : way.refusals + 1;
        // A new way that is refused is dropped at once. One that has worked before may be refused
        // nine times in a row and goes at the tenth, or when it has lost 100 gold in all.
        const bool isWorthIt = way.gain > loss && (isDone || (!isNew && way.refusals < 10));
        // When twelve are kept, a new way is lost. An old one always finds room, as it left its
        // own place above.
        if (isWorthIt && deed.ways.size() < enoughWays) deed.ways.push_back(std::move(way));
        return gain;
    }

    bool isAccepted() {
        server::Call call = calling();
        // A request that gets no answer counts as accepted, and there is nothing to hear.
        if (!server::answer(call)) return true;
        const records::Layout& layout =
            *records::findArm(CSMSGBODY::layout, response->stHead.wMsgID)->field.record;
        const char* const memory = reinterpret_cast<const char*>(response->stBody.room);
        // A result other than zero means refusal, and such an answer is not heard. An answer
        // without a result field counts as accepted.
        const auto result = std::ranges::find_if(layout.fields, [](const records::Field& field) {
            return std::string_view(field.name).ends_with("Result]");
        });
        if (result != layout.fields.end() && records::numberAt(*result, memory)) return false;
        hearsay_.hear(layout, memory);
        return true;
    }
    void told(const CSMSG& notice) override {
        if (hearsay_.below(4)) return;  // they repeat themselves
        hearsay_.hear(*records::findArm(CSMSGBODY::layout, notice.stHead.wMsgID)->field.record,
                      reinterpret_cast<const char*>(notice.stBody.room));
    }

    // The phone sells what the game shows: the dearest first, and the card again when it has run out.
    double buyDiamonds() {
        const auto& shop = ask<FetchCfg_Request, FetchCfg_Response>(FETCH_CFG_RECHARGE, [](auto&) {
                           }).stResponseParam.stFetchRechargeCfg_Response;
        server::Call call = calling();
        std::vector<int> offers;
        for (const RechargeCfgInfo& offer : std::span(shop.astRechargeCfgInfo, shop.bNumber)) {
            if (offer.bProductType != RECHARGE_MONTH_CARD || !server::monthCardDays(call))
                offers.push_back(offer.iDiamond);
        }
        std::ranges::sort(offers, std::greater());
        for (const int offer : offers) server::sellDiamonds(call, offer);
        // Counts what the sales have brought him in gold. The real money they would cost is not
        // taken off.
        return settle();
    }

    // What he owns, in gold: goods at what they sell for, diamonds at what they buy, hammers at their price.
    double worth(int id) {
        if (id == server::diamonds) return deals_.goldForADiamond;
        // Before the capsules open, these two count for nothing. This depends on the level, so it
        // must stay ahead of the values kept in worth_.
        if ((id == server::hearts || id == hammers) && !isOpen(Lottery_Request::messageId)) return 0;
        if (id == server::hearts) return deals_.rates[{server::hearts, server::gold}].first;
        if (id == hammers)
            return server::tables().parameters.getParaConfigByID(parameters::hammerPrice) * deals_.goldForADiamond;
        // Worked out once for each id, because boxes are opened recursively. Gold comes this way
        // too and is worth 1.
        const auto [known, isNew] = worth_.try_emplace(id);
        if (isNew) known->second = deals_.worth(id, server::gold);
        return known->second;
    }
    double worthOfBuildings() {
        server::Call call = calling();
        double worth = 0;
        const auto add = [&](uint32_t id, int count) {
            const auto* const row = server::buildingRow(id);
            // Buildings that can't be sold add nothing, however dear they are.
            if (row && row->bCanSell) worth += count * row->dwSellPrice;
        };
        for (const OneBuildingInfo& one : server::Town(call).buildings()) add(one.dwID, 1);
        const auto& bag = server::Bag(call).contents();
        // Bag and town are counted at the same price, so moving a building between them is no
        // gain.
        for (const auto& one : std::span(bag.astKitBagDataList, bag.wNumber)) add(one.dwBuildingID, one.wNum);
        return worth;
    }

    // Turns into gold what he has got, and begins again with the same purse and stock. Gives what he has gained.
    double settle() {
        constexpr int purse = 1'000'000, stock = 10, tenDraws = 54;
        // The exchange gives the old number and puts back 54 in one step: with 60 hammers left,
        // the gain is six times their worth.
        double gain = worth(hammers) * (std::exchange(server::attribute(player, hammers), tenDraws) - tenDraws);
        for (const int id : Deals::currencies)
            gain += worth(id) * (std::exchange(server::attribute(player, id), purse) - purse);
        server::attribute(player, server::level) = level_;
        // So far below zero that what he learns between two settlements doesn't lift him a level.
        server::attribute(player, server::experience) = -purse;  // he stays at his level
        ItemList& goods = player.state<StorageList>().stItemList;
        for (const Item& item : std::span(goods.astItem, goods.wNumber))
            gain += worth(item.iItemID) * item.iItemNumber;
        goods.wNumber = 0;
        // The new stock is subtracted at the price at which the old one was added. Thirteen pieces
        // worth 20 each give 260 - 200 = 60, and an untouched stock gives 0.
        for (const int id : {211001, 211002, 212001, 213001, 213002}) {
            goods.astItem[goods.wNumber++] = {.iItemID = id, .iItemNumber = stock};
            gain -= worth(id) * stock;
        }
        const double buildings = worthOfBuildings();
        // Buildings stay with him, so only the change since the last settlement counts.
        return gain + buildings - std::exchange(buildings_, buildings);
    }

    int level_ = 0;
    // Must outlive the player. Not const, because looking up a rate with [] may add an entry.
    Deals& deals_;
    Hearsay hearsay_;
    std::map<Kind, Deed> deeds_;
    std::vector<Kind> kinds_;
    std::map<std::string, double> gains_;
    std::map<int, double> worth_;
    double buildings_ = 0;
};

}  // namespace

// The same player goes through all the days, so the measured ones begin with the ways he has
// found. The results of the first three days are not used.
TEST(Deeds, MakeNobodyRichInADay) {
    const std::pair<int, int> honestDays[] = {{20, 12500}, {10, 7000}, {3, 3400}};  // level and gold
    Deals deals;
    const auto greedy = std::make_unique<Greedy>(deals);
    for (int day = 0; day < 3; ++day)
        greedy->play(4, 20);  // he finds out what pays, and takes what comes only once
    for (const auto& [level, honestDay] : honestDays) {
        double sum = 0;
        std::string what;
        for (const auto& [deed, gain] : greedy->play(10, level)) {
            // Losses are left out, so a deed that costs him can't hide one that pays.
            if (gain <= 0) continue;
            sum += gain;
            what += "\n" + std::to_string(static_cast<int>(gain)) + " " + deed;
        }
        // At level 20 the limit is 3 * 12500 = 37500 gold. The message lists each deed that paid,
        // with its share.
        EXPECT_LE(sum, 3 * honestDay) << "at level " << level << what;
        std::cout << "Level " << level << ": " << static_cast<int>(sum) << " gold a day\n";
    }
}

// A beginner's planes, which he can land ten times a day, must not earn more than a beginner's work.
TEST(Deeds, BeginWithPlanesForBeginners) {
    AskingPlayer beginner;
    server::Call call = beginner.calling();
    const PlaneConfigData& tables = server::tables().planes;
    const GaragePlane& hangar = server::airport(call).stPlanes;
    // Goes through the planes that a new player's hangar holds.
    for (const Plane& plane : std::span(hangar.astPlane, hangar.wNumber)) {
        const auto id = static_cast<int>(plane.dwID);
        const int gold = planeEarnings(id, plane.wLevel, tables.getQualityCfgByID(id)->dwStayTime, tables).gold;
        // Ten landings within 3400 gold allow 340 for each. It is the same honest day as that of
        // level 3 above.
        EXPECT_LE(10 * gold, 3400) << "an honest day; a plane of level " << plane.wLevel;
    }
}

// A plane that learned when a level still took more experience rises at once by all that it has learned.
TEST(Deeds, OfOldPlanesCount) {
    constexpr uint32_t comet = 120011;
    AskingPlayer old;
    server::Call call = old.calling();
    Plane& plane = server::airport(call).stPlanes.astPlane[0];
    // The plane is a reference into the player's hangar, so this changes what the server sees. It
    // keeps its own index; fields not named here are reset.
    plane = {.dwIdx = plane.dwIdx, .dwID = comet, .wLevel = 99, .dwExp = 1960};
    // Asking for the garage is what makes the plane rise; the answer itself isn't used.
    old.ask<Air_Request, Air_Response>(AIR_FETCH_GARAGE_PLANE, [](auto&) {});
    EXPECT_EQ(plane.wLevel, 100);
    // What is left of the 1960 after the rise must be less than 15, so the level has been paid for
    // and not just given.
    EXPECT_LT(plane.dwExp, 15u);
}
