/*
 * Plays a town by sending the server requests and reading its state to decide on the next ones.
 * lookIn drives it: in each minute doQuests accepts and completes quests and passes unfinished
 * conditions to work, which acts at once or notes what is lacking in wanted and seeds. workInTown
 * then collects, supplies and sows by these notes, and sellTheRest sells what they don't hold
 * back. The notes last for one minute's round, while completed lasts as long as the mayor. Many
 * refusals are simply ignored, because the next round tries again.
 */
#pragma once

#include <map>
#include <optional>

#include "Classes/funcmodules/ContractModule/Contract.records.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "Classes/funcmodules/QuestModule/Quest.records.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/funcmodules/StorageModule/Storage.records.h"
#include "Classes/funcmodules/TradeModule/Stall.records.h"
#include "data/tables/QuestConfigData.h"
#include "protocol/ProduceState.h"
#include "protocol/login/Login.records.h"
#include "protocol/town/Building.records.h"
#include "protocol/town/Help.records.h"
#include "protocol/town/Land.records.h"
#include "protocol/town/Produce.records.h"
#include "server/Attributes.h"
#include "server/Friends.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Town.h"
#include "tests/support/AskedServer.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;
using server::QuestWork;

// A mayor who looks in for a quarter of an hour and does what his quests ask for, with what the town brings him.
// He asks the server as the game does.
struct Mayor : AskingPlayer {
    static constexpr uint32_t hour = 3600, minute = 60;

    // The integer division drops the part of the day that has passed, so he starts at eight:
    // 200000 becomes 172800, then 201600.
    Mayor() { now = now / 86400 * 86400 + 8 * hour; }

    // Returns a copy, so that callers can loop over it while their requests change the town. The
    // states in it are those from before such requests.
    std::vector<OneBuildingInfo> buildings() {
        server::Call call = calling();
        const auto all = server::Town(call).buildings();
        return {all.begin(), all.end()};
    }
    bool produce(int command, uint32_t uid, uint32_t crop = 0) {
        // True when the server answers with result 0. The building's number is written through the
        // arm for seeds whatever the command is, which rests on the other arms having it in the
        // same place.
        return !ask<Produce_Request, Produce_Response>(command, [=](Produce_Request& body) {
                    body.stRequestCmd.stSeedReq.dwBuildingSeq = uid;
                    if (command == PRODUCE_SEED) body.stRequestCmd.stSeedReq.dwCropsID = crop;
                }).wResult;
    }
    // Views the used nodes without copying them, so the quest has to outlive the span.
    static std::span<const tagQuestNode> nodesOf(const tagQuest_Client& quest) {
        return {quest.astNode, quest.bNodeNum};
    }

    // --- What he wants.

    // So many of it in stock, or what it is made of.
    void want(int item, int count) {
        // Wants from several quests add up. What has to be made is the part that this call adds:
        // with 2 in stock, wanting 3 asks for the ingredients of 1, and wanting 2 more raises the
        // total to 5 and asks for those of min(3, 2) = 2.
        wanted[item] += count;
        if (wanted[item] > own(item)) wantWhatMakes(item, std::min(wanted[item] - own(item), count));
    }
    void wantWhatMakes(int item, int count) {
        // The recursion through want ends at things that none of his workshops makes, such as
        // crops. The ingredients are counted as one run of the workshop for each item.
        const tagBuilding_Client* maker = makerOf(item);
        if (!maker) return;
        for (const auto& input : std::span(maker->astInput, maker->bInputNum))
            want(input.dwItemID, input.dwItemNum * count);
    }
    // Looks only at production buildings that stand in his town, and at their first output. Null
    // means that he can't make the item himself.
    const tagBuilding_Client* makerOf(int item) {
        for (const OneBuildingInfo& building : buildings()) {
            const tagBuilding_Client* row = server::buildingRow(building.dwID);
            if (row->bMainClass == BUILDING_PRODUCTION && row->astOutput[0].dwItemID == item) return row;
        }
        return nullptr;
    }

    // --- What he does.

    void build(int id) {
        const tagBuilding_Client* row = server::buildingRow(static_cast<uint32_t>(id));
        // Keeps the highest price that he couldn't pay in this round. While it isn't 0, lookIn
        // buys no extra fields. The request below is sent all the same, and the server decides.
        if (own(server::gold) < row->iGold) saving = std::max(saving, row->iGold);
        // Negative for a building that uses up green points. With 5 points and -12 for the
        // building, lindens are planted until he has at least 12. The points are read anew before
        // each one, and the loop also ends when a linden can't be placed.
        const int green = greenPointsOf(static_cast<uint32_t>(id));
        while (own(server::greenPoints) + green < 0 && place(linden)) continue;
        place(id);
    }
    int greenPointsOf(uint32_t id) {
        server::Call call = calling();
        server::Town town(call);
        return server::greenPointsOfOneMore(town, id, 1);
    }
    static server::Area areaAt(uint32_t kind, uint16_t x, uint16_t y) {
        PosInfo position;
        position.wXPos = x;
        position.wYPos = y;
        return server::areaOf(kind, position);
    }
    // It grows, and nothing may stand in its way then.
    bool isForMansion(const server::Area& area) {
        // Measures the mansion as it will be at this level, from where it stands now. It has to be
        // the first building in the list.
        constexpr int highest = 8;
        const server::Area mansion = server::areaOf(server::mansionId, buildings()[0].stPos, highest);
        return mansion.touches(area);
    }
    // Finds the first free place, going through y for each x, or nothing if there is none. The map
    // is read anew in each call, so what was placed just before is respected.
    std::optional<PosInfo> roomFor(uint32_t kind) {
        server::Call call = calling();
        const server::Ground ground(server::Town(call).map());
        for (uint16_t x = 50; x < 110; ++x) {
            for (uint16_t y = 50; y < 110; ++y) {
                // Free ground isn't enough: what stood on the mansion's future ground would have
                // to be moved later.
                if (!ground.isFree(areaAt(kind, x, y)) || isForMansion(areaAt(kind, x, y))) continue;
                PosInfo place;
                place.wXPos = x;
                place.wYPos = y;
                return place;
            }
        }
        return {};
    }
    bool place(int id) {
        const auto kind = static_cast<uint32_t>(id);
        const std::optional<PosInfo> room = roomFor(kind);
        // Without room this attempt is given up, but the town is enlarged for the next one. build
        // stops planting lindens on this answer.
        if (!room) {
            enlarge();
            return false;
        }
        return !ask<Building_Request, Building_Response>(BUILDING_CREATE, [=](Building_Request& body) {
                    BuildingCreateReq& wish = body.stRequestCmd.stCreateReq;
                    wish.construct();
                    // 1 takes the building from the shop. From the bag it would be 2, together
                    // with the entry's number.
                    wish.bOpFrom = 1;
                    wish.dwBuildingID = kind;
                    wish.stBuildingPos = *room;
                }).wResult;
    }
    void makeRoomForMansion() {
        for (const OneBuildingInfo& building : buildings()) {
            // The mansion touches its own future ground, so it has to be left out, or it would be
            // moved itself.
            const bool isInTheWay = building.dwID != server::mansionId &&
                                    isForMansion(server::areaOf(building.dwID, building.stPos, building.wLevel));
            // roomFor avoids the mansion's ground, so a moved building doesn't get in the way
            // again. One that finds no room stays where it is.
            const std::optional<PosInfo> room = isInTheWay ? roomFor(building.dwID) : std::nullopt;
            if (!room) continue;
            ask<Building_Request, Building_Response>(BUILDING_MOVE, [&](Building_Request& body) {
                body.stRequestCmd.stMoveReq = {.dwBuildingSeq = building.dwSeq, .stBuildingPos = *room};
            });
        }
    }
    // Asks for all four ways to enlarge, whatever the answers are. One refusal doesn't keep the
    // others from being tried.
    void enlarge() {
        for (int id = 1; id <= 4; ++id) {
            ask<ExpandMap_Request, ExpandMap_Response>(
                1, [=](auto& body) { body.stRequestParam.stExpandMapExpandParam.iMarketID = id; });
        }
    }
    void sell(int item, int count) {
        ask<Storage_Request, Storage_Response>(STORAGE_SELL, [=](Storage_Request& body) {
            ItemList& list = body.stRequestParam.stGoodsSaleToShopRequest.stItemList;
            list.astItem[list.wNumber++] = {.iItemID = item, .iItemNumber = count};
        });
    }
    void deliver() {
        // This is the number of the parameter that holds the level, not the level itself.
        constexpr int levelOfOrders = 22;
        EXPECT_GE(own(server::level), server::tables().parameters.getParaConfigByID(levelOfOrders))
            << "nobody has ordered anything yet";
        const auto& told = ask<Contract_Request, Contract_Response>(CONTRACT_FETCH, [](auto&) {});
        // Copied, because told only refers to an answer and the loop below asks again.
        const ContractList orders = told.stResponseParam.stFetchContract.stContractList;
        for (uint8_t i = 0; i < orders.bNumber; ++i) {
            // Tries each order without first comparing it with the stock; those that the server
            // refuses stay for later.
            ask<Contract_Request, Contract_Response>(
                CONTRACT_FINISH, [=](auto& body) { body.stRequestParam.stFinishedContractReq.bIndex = i; });
        }
        // Wants the goods of the first order, taken from the list as it was before the deliveries.
        // sellTheRest then leaves them alone, and a later round can deliver.
        const Contract& first = orders.astContract[0];
        for (const Item& item : std::span(first.astItem, first.bNumber)) want(item.iItemID, item.iItemNumber);
    }
    void offer() {
        // Comes first so that one wheat is held back from sellTheRest, should the offer fail now
        // and be repeated in the next minute.
        want(wheat, 1);
        ask<Exchange_Request, Exchange_Response>(  // what has been sold makes room
            STALL_FETCH, [this](auto& body) { body.stRequestParam.stFetchStall.ullOwnerUid = player.uid(); });
        const auto* wheatRow = server::tables().materials.getMaterialConfigByID(wheat);
        ask<Exchange_Request, Exchange_Response>(STALL_ON_SHELF, [=](auto& body) {
            body.stRequestParam.stOnShelf = {
                .iID = wheat, .wNumber = 1, .dwPrice = static_cast<uint32_t>(wheatRow->dwMinTradePrice)};
        });
    }
    // One friend after the other, with a hand for each and hearts from everybody.
    void visitFriends() {
        // Serves three kinds of quest at once: visits, help and hearts of friends. The answers
        // aren't looked at, so a friend who has nothing left to give doesn't stop the round.
        for (const server::Person& person : server::people()) {
            server::Call call = calling();
            if (!server::isFriend(call, person)) continue;
            ask<Visitor_Request, Visitor_Response>(GETOPD_TOWN, [&](auto& body) { body.ullUid = person.uid; });
            ask<Help_Request, Help_Response>(HELP_GIVE, [&](auto& body) {
                body.stRequestParam.stGiveHelp = {.ullUid = person.uid, .iBuildingSeq = 1};
            });
            for (int i = 0; i < 3; ++i) {
                ask<CollectLove_Request, CollectLove_Response>(COLLECT_LOVE_ON_VISIT, [&](auto& body) {
                    body.stRequestParam.stCollectLoveActiveReq = {.ullUid = person.uid, .iNpcID = 600001};
                });
            }
        }
    }
    void takeHearts() {
        // Asks all twelve residents, 600001 to 600012, without checking who has hearts to give.
        for (int resident = 600001; resident < 600013; ++resident) {
            ask<CollectLove_Request, CollectLove_Response>(COLLECT_LOVE_AT_HOME, [&](auto& body) {
                body.stRequestParam.stCollectLovePassiveReq.iNpcID = resident;
            });
        }
    }
    void raiseMansion() {
        // Gold is tried first, and diamonds only if the mansion is still at level 1 after that.
        // From level 2 on, there is one attempt with gold and none with diamonds.
        constexpr uint8_t withGold = 1, withDiamonds = 4;
        for (const uint8_t payment : {withGold, withDiamonds}) {
            ask<Building_Request, Building_Response>(BUILDING_UPGRADE, [=](auto& body) {
                body.stRequestCmd.stUpgradeReq = {.dwBuildingSeq = 1, .bConsumeItemID = payment};
            });
            if (buildings()[0].wLevel > 1) return;
        }
    }

    // Lets fill set the arm that belongs to the command, and returns true when the server answers
    // with result 0.
    template <class Fill>
    bool sea(int command, Fill&& fill) {
        return !ask<Sail_Request, Sail_Response>(command, [&](Sail_Request& body) {
                    fill(body.stRequestParam);
                }).wResult;
    }

    void work(const tagQuestNode& node, int done) {
        // doQuests calls this only for conditions with something left to do, so this is positive
        // there.
        const int missing = node.iNeedNum - done;
        switch (static_cast<QuestWork>(node.wNodeType)) {
            case QuestWork::build:
                return build(node.iItemID);
            case QuestWork::produce:
                // The quest counts what is produced, not what is in stock, so the want has to lie
                // above the stock: with 5 owned and 10 missing he wants 8. At most 3 more at a
                // time keeps one quest from taking up everything.
                return want(node.iItemID, own(node.iItemID) + std::min(missing, 3));
            case QuestWork::harvest:
                // A crop is queued for one sowing per two missing, and one more: 5 missing give 3
                // sowings. Anything else that can be harvested is built, unless one stands
                // already.
                if (server::buildingRow(node.iShopItemID)->bMainClass == BUILDING_CROP)
                    seeds.insert(seeds.end(), missing / 2 + 1, node.iShopItemID);
                else if (!std::ranges::count(buildings(), node.iShopItemID, &OneBuildingInfo::dwID))
                    build(node.iShopItemID);
                return;
            case QuestWork::sow:
                seeds.push_back(node.iItemID);
                return;
            case QuestWork::sell:
                // The want holds the goods back from sellTheRest and has more made. What is in
                // stock goes at once, and the next round sells what has come in since.
                want(node.iItemID, missing);
                return sell(node.iItemID, missing);
            case QuestWork::visit:
            case QuestWork::heartsOfFriends:
            case QuestWork::helpFriends:
                return visitFriends();
            case QuestWork::heartsAtHome:
                return takeHearts();
            case QuestWork::enlargeTown:
                return enlarge();
            case QuestWork::mansionLevel:
                return raiseMansion();
            case QuestWork::deliverOrder:
                return deliver();
            case QuestWork::putUpForSale:
                return offer();
            case QuestWork::exchangeAtPort:
                sea(SAIL_EXCHANGE, [](SailRequestParam& wish) {
                    wish.stSailExchangeReq = {.dwExchangeID = 1, .wExchangeTimes = 1};
                });
                return;
            case QuestWork::setSail:
                // The order matters: port, ship, berth, voyage. Results are ignored, so the whole
                // row can be repeated in later rounds, and steps that are already done don't hold
                // up the next one. The first pass can't get through while the port is still being
                // built.
                sea(SAIL_CONTRUCT_PORT, [](SailRequestParam& wish) { wish.stContructPortReq.iPortID = 1; });
                sea(SAIL_AWARD, [](SailRequestParam& wish) { wish.stSailAwardReq.dwShipIdx = 2; });
                sea(SAIL_PUT_SHIP, [](SailRequestParam& wish) { wish.stPutShipReq.iShipIndex = 2; });
                sea(SAIL_BEGIN_SAIL,
                    [](SailRequestParam& wish) { wish.stBeginSailReq = {.dwShipIdx = 2, .iShippingLineID = 1}; });
                return;
            case QuestWork::upgradeShip:
                sea(SAIL_UPGRADE_SHIP, [](SailRequestParam& wish) {
                    wish.stUpgradeShipReq = {.iShipIndex = 1, .iEatShipIndex = 0};
                    wish.stUpgradeShipReq.stItem = {.iItemID = 111001, .iItemNumber = 1};
                });
                return;
            case QuestWork::buyShelf:
                return putUpShelf();
            default:  // a window to look into
                // Conditions without a case above are reported to the server by their type, with
                // nothing done in the town.
                ask<Quest_Request, Quest_Response>(QUEST_FINISH_CONDITION, [&](auto& body) {
                    body.stRequestParam.stFinishCondReq.nFinishType = static_cast<int16_t>(node.wNodeType);
                });
        }
    }

    void doQuests() {
        ask<Quest_Request, Quest_Response>(QUEST_FETCH, [](auto&) {});
        const auto& quests = server::tables().quests;
        for (int id = 300000; id < 302000; ++id) {
            const tagQuest_Client* quest = quests.GetQuestCfgByID(id);
            // The row is checked first, since not every number in the range needs to have one.
            // Numbers go upwards, so completing a quest here can open one with a higher number in
            // the same pass.
            const bool isOpen = quest && quest->iNeedLevel <= own(server::level) &&
                                (!quest->iPreQuestID || completed.contains(quest->iPreQuestID));
            // Quests of this type aren't accepted, and are asked to complete in every round, even
            // after they have been paid once.
            constexpr int series = 13;
            if (!isOpen || (quest->bType != series && completed.contains(id))) continue;
            if (quest->bType != series) {
                ask<Quest_Request, Quest_Response>(QUEST_ACCEPT,
                                                   [=](auto& body) { body.stRequestParam.iAcceptQuestID = id; });
            }
            // Asked without looking at the progress: a refusal just means that the quest isn't
            // finished yet.
            const bool isPaid = !ask<Quest_Request, Quest_Response>(QUEST_COMPLETE, [=](auto& body) {
                                     body.stRequestParam.iCompleteQuestID = id;
                                 }).wResult;
            if (isPaid) completed.insert(id);
        }
        // Copied, because work sends requests that can change the list during the loop.
        const QuestProgressList running = player.state<QuestInfo>().stQuestProgressList;
        for (const QuestProgress& progress : std::span(running.astQuestProgress, running.bQuestNumber)) {
            const auto nodes = nodesOf(*quests.GetQuestCfgByID(progress.iQuestID));
            for (size_t i = 0; i < nodes.size(); ++i) {
                // Progress and conditions are matched by their position, so node i of the table
                // belongs to entry i here.
                const int done = progress.astNodeProgress[i].iBigProgressValue;
                if (done < nodes[i].iNeedNum) work(nodes[i], done);
            }
        }
    }

    static int gainOf(const tagBuilding_Client& crop) {
        // What the whole harvest sells for, less the cost of sowing: 2 pieces at 10 with seed for
        // 5 gain 15.
        const auto& [item, count] = crop.astOutput[0];
        return count * server::tables().materials.getMaterialConfigByID(item)->dwSellPrice - crop.iGold;
    }
    // The crop that he needs most; else the one that is ripe when he comes next and pays best.
    uint32_t cropFor(uint32_t pause) {
        // Quest seeds go before everything else, the last one queued first. Each is used up by
        // being handed out, even if the sowing is then refused; doQuests queues it anew in the
        // next round.
        if (!seeds.empty()) {
            const int seed = seeds.back();
            seeds.pop_back();
            return static_cast<uint32_t>(seed);
        }
        const tagBuilding_Client *best = nullptr, *needed = nullptr;
        for (uint32_t id = 520001; id <= 520020; ++id) {
            const tagBuilding_Client* crop = server::buildingRow(id);
            if (crop->bNeedLevel > own(server::level) || crop->iGold > own(server::gold)) continue;
            const int item = crop->astOutput[0].dwItemID;
            // Counts what already grows as if it were in stock. With 3 owned, 2 sown and 6 wanted
            // the crop is needed; after one more field of 2 it is 7, and the next field gets
            // something else. The first such crop by number wins.
            if (!needed && own(item) + sown[item] < wanted[item]) needed = crop;
            // A pause of less than a minute counts as one, because he comes back no sooner within
            // a visit.
            const bool isRipe = static_cast<uint32_t>(crop->dwProduceTime) <= std::max(pause, minute);
            if (isRipe && (!best || gainOf(*crop) > gainOf(*best))) best = crop;
        }
        // A needed crop wins even if it takes longer than the pause or pays badly.
        const tagBuilding_Client* const chosen = needed ? needed : best;
        if (chosen) sown[chosen->astOutput[0].dwItemID] += chosen->astOutput[0].dwItemNum;
        // 0 when there is no crop that he has the level and the gold for.
        return chosen ? static_cast<uint32_t>(chosen->dwID) : 0;
    }

    // What is wanted, or made of what nothing else needs.
    bool isWorthMaking(const tagBuilding_Client& workshop) {
        // True if the product itself is short, even when that uses up wanted ingredients.
        // Otherwise each ingredient must still cover its own want afterwards: from 10 with 7
        // wanted, 3 may be taken but not 4.
        const int item = workshop.astOutput[0].dwItemID;
        const auto isSpare = [this](const tagGeneralThing& input) {
            return own(input.dwItemID) - input.dwItemNum >= wanted[input.dwItemID];
        };
        return own(item) < wanted[item] ||
               std::ranges::all_of(std::span(workshop.astInput, workshop.bInputNum), isSpare);
    }
    void workInTown(uint32_t pause) {
        for (const OneBuildingInfo& building : buildings()) {
            const uint32_t uid = building.dwSeq;
            // The state from before the requests below, so the conditions don't see what this pass
            // has just done.
            const auto state = building.bState;
            if (state == STATE_OUTPUT_READY) produce(PRODUCE_OUTPUT, uid);
            if (state == STATE_FIELD_RIPE) produce(PRODUCE_HARVEST, uid);
            if (state == STATE_TREE_RIPE) produce(PRODUCE_FRUIT_PICK, uid);
            // A ripe tree is picked first and then watered in the same pass; a dry one is only
            // watered.
            if (state == STATE_TREE_RIPE || state == STATE_TREE_DRY) produce(PRODUCE_FRUIT_WATER, uid);
            // A finished workshop has been emptied above, so it can be supplied again without
            // waiting for the next minute.
            const bool isWaiting = state == STATE_OUTPUT_READY || state == STATE_WANTS_SUPPLY;
            if (isWaiting && isWorthMaking(*server::buildingRow(building.dwID))) produce(PRODUCE_SUPPLY, uid);
        }
        // Built anew from the fields that grow now, each counted as 2 pieces. cropFor adds to it
        // while the empty fields are filled below.
        sown.clear();
        for (const OneBuildingInfo& building : buildings()) {
            if (building.bState == STATE_FIELD_GROWING)
                sown[server::buildingRow(building.dwAttachID)->astOutput[0].dwItemID] += 2;
        }
        // A fresh list, in which the fields harvested above are empty and can be sown at once.
        for (const OneBuildingInfo& building : buildings()) {
            if (building.bState != STATE_FIELD_EMPTY) continue;
            produce(PRODUCE_SEED, building.dwSeq, cropFor(pause));
            produce(PRODUCE_IRRIGATE, building.dwSeq);
        }
    }
    virtual void sellTheRest() {
        server::Call call = calling();
        // Copied, so that selling doesn't change the list while it is gone through.
        const ItemList goods = server::Warehouse(call).contents().stItemList;
        // Keeps 4 of each kind beyond the wants, unless the warehouse is nearly full. Of 12 with 5
        // wanted he sells 3, or 7 when there is room for fewer than 20.
        const int reserve = server::Warehouse(call).room() < 20 ? 0 : 4;
        for (const Item& item : std::span(goods.astItem, goods.wNumber)) {
            sell(item.iItemID, item.iItemNumber - wanted[item.iItemID] - reserve);
        }
    }

    virtual void putUpShelf() {}  // in a mall
    // Runs between doQuests and workInTown, so what is wanted here still steers the sowing and the
    // workshops of the same minute.
    virtual void wishMore() {}    // than his quests do
    virtual void spend() {}       // what is left before he goes

    void lookIn(uint32_t pause) {
        ask<Loginout_Request, Loginout_Response>(LOGINOUT_TOWN, [](auto&) {});
        ask<Storage_Request, Storage_Response>(STORAGE_UPGRADE, [](auto&) {});
        for (int i = 1; i <= minutesALook; ++i) {
            // Emptied in each minute, because doQuests adds up the wants of all running quests
            // anew. Without this they would grow from minute to minute.
            wanted.clear();
            seeds.clear();
            saving = 0;
            doQuests();
            wishMore();
            // Only the last sowing has to fit his absence. Before a pause of 7200 seconds, the
            // first fourteen minutes choose crops that are ripe within a minute, and the fifteenth
            // those that are ripe within two hours.
            workInTown(i == minutesALook ? pause : minute);
            sellTheRest();
            // Further fields are a luxury: they wait while a building that a quest needs is too
            // dear.
            if (!saving && own(server::gold) > 1000) place(fieldId);
            wait(minute);
        }
        spend();
        due.clear();  // while the game is closed, nobody comes
        now += pause;
    }

    static constexpr int linden = 540301;

    // saving is the price of the dearest building that he couldn't pay for in this minute, or 0.
    int minutesALook = 15, saving = 0;
    // The quests that were paid while this object has been asking. It isn't read from the server,
    // so it starts empty.
    std::set<int> completed;
    // By item: wanted is how many should be in stock, sown how many the growing fields are
    // expected to bring.
    std::map<int, int> wanted, sown;
    // Crops that quests ask for, to be taken from the end.
    std::vector<int> seeds;
};
