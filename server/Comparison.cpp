/*
 * Sets what the running game shows beside what the server holds for the player, and writes a line
 * of text for each difference. A short-lived object goes through attributes, goods, town, quests
 * and friends in turn, and all of them write into one stream. The game's side is read straight
 * from its managers and from the labels on the screen, so both sides have to live in the same
 * process. An empty text means that no difference was found.
 */
#include "server/Comparison.h"

#include <cmath>
#include <sstream>

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/QuestModule/Quest.records.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/player/DataManager.h"
#include "engine/device/Find.h"
#include "engine/draw/Label.h"
#include "server/Attributes.h"
#include "server/Friends.h"
#include "server/Possessions.h"
#include "server/Town.h"
#include "server/Warehouse.h"

using namespace PelkoProtocol;

namespace server {

namespace {

// Meant for a single run: the stream keeps its lines, so a second call of all() would repeat those
// of the first.
class Comparison {
public:
    Comparison(Call& call, bool withWork) : call_(call), withWork_(withWork) {}

    std::string all() {
        attributes();
        goods();
        town();
        quests();
        others();
        return text_.str() + differencesOf(possessionsShown(), possessionsKept(call_));
    }

private:
    // Silent when both sides agree. With 500 shown and 450 held, the line reads "gold: the game
    // shows 500, the server holds 450".
    void compare(const std::string& what, int64_t shown, int64_t held) {
        if (shown != held) text_ << what << ": the game shows " << shown << ", the server holds " << held << '\n';
    }

    void attributes() {
        const std::pair<int, const char*> known[] = {{gold, "gold"},
                                                     {greenPoints, "green points"},
                                                     {hearts, "hearts"},
                                                     {diamonds, "diamonds"},
                                                     {experience, "experience"},
                                                     {level, "level"},
                                                     {prosperity, "prosperity"}};
        const UserData& user = *DataManager::getInstance()->getUserData();
        for (auto [id, name] : known) compare(name, user.GetAttributeValueByID(id), attribute(call_.player, id));

        // The labels are checked apart from the data above, since a label can still show an old
        // number when the game's data is already right.
        const std::pair<const char*, int> labels[] = {{"goldCoin", gold},     {"greenPoint", greenPoints},
                                                      {"charmValue", hearts}, {"diamond", diamonds},
                                                      {"roleLevel", level},   {"prosperity", prosperity}};
        for (auto [name, id] : labels) {
            const auto* label = dynamic_cast<const engine::Label*>(engine::findNode(name));
            // A label that isn't on the screen now is passed over and doesn't count as a
            // difference.
            if (!label) continue;
            // This needs a label of plain digits: atoi stops at the first other character, so
            // "1,200" would count as 1.
            compare(std::string("the label ") + name, std::atoi(label->text().c_str()),
                    attribute(call_.player, id));
        }
    }

    void goods() {
        const StorageList& held = Warehouse(call_).contents();
        const auto name = [](int itemId) { return "goods " + std::to_string(itemId); };
        // The game's side is `here`, the server's is `there`. They are passed in that order, as in
        // all().
        Possessions here, there;
        for (const Item& item : std::span(held.stItemList.astItem, held.stItemList.wNumber))
            there[name(item.iItemID)] = item.iItemNumber;
        // The amount is asked for by item id and assigned, not added up, so two entries with the
        // same id don't count double.
        for (const StorageData& entry : StorageMgr::GetInstance()->getStorageDataVec())
            here[name(entry.itemId)] = StorageMgr::GetInstance()->getMetarialNumByID(entry.itemId);
        text_ << differencesOf(here, there);
        compare("warehouse level", StorageMgr::GetInstance()->getStorageLevel(), held.bLevel);
    }

    // Looks from both sides: first for each of the server's buildings in the game, then for each
    // of the game's in the server's town. One pass alone would miss the buildings that the other
    // side lacks.
    void town() {
        MapItemMgr& items = *MapItemMgr::getInstance();
        Town town(call_);
        for (const OneBuildingInfo& building : town.buildings()) {
            const std::string name =
                "building " + std::to_string(building.dwSeq) + " (" + std::to_string(building.dwID) + ")";
            MapItem* const item = items.getMapItemBySeqId(building.dwSeq);
            if (!item) {
                text_ << name << " is missing in the game\n";
                continue;
            }
            // Rounded to the nearest tile, since cutting off the fraction would turn 11.98 into 11
            // and report a move that never was.
            compare(name + " x", std::lround(item->getTilePos().x), building.stPos.wXPos);
            compare(name + " y", std::lround(item->getTilePos().y), building.stPos.wYPos);
            compare(name + " direction", item->getCurDir(), building.stPos.bDirect);
            compare(name + " level", item->getCurLevel(), building.wLevel);
            // Work that ends at this moment may have ended in the game and not on the server, or the other way
            // round.
            const bool isIdle = building.bState == STATE_STANDING || building.bState == STATE_WANTS_SUPPLY ||
                                item->building()->bMainClass == 4 || item->building()->bMainClass == 1;
            // A building with 3 seconds left is passed over, one with 60 is compared. One without
            // any time noted is compared too, as no end is near that could fall between the two
            // sides.
            if (withWork_ && !isIdle && (town.secondsLeft(building) > 5 || !building.dwLeftTime))
                compare(name + " state", item->getStatus(), building.bState);
        }
        for (const auto& item : items.getAllMapItemInMap()) {
            if (!town.find(item->getUID()))
                text_ << "building " << item->getUID() << " (" << item->getID() << ") is only in the game\n";
        }
    }

    void quests() {
        const QuestMgr& quests = *QuestMgr::GetInstance();
        const QuestInfo& held = call_.player.state<QuestInfo>();
        const QuestProgressList& running = held.stQuestProgressList;
        for (const QuestProgress& quest : std::span(running.astQuestProgress, running.bQuestNumber)) {
            // Zeroed, so that a quest for which the game fills in nothing counts as one without
            // progress.
            QuestProgress shown{};
            quests.GetQuestProgress(quest.iQuestID, shown);
            for (int i = 0; i < quest.bNodeNumber; ++i) {
                compare("work for quest " + std::to_string(quest.iQuestID),
                        shown.astNodeProgress[i].iBigProgressValue, quest.astNodeProgress[i].iBigProgressValue);
            }
        }
        const auto& done = held.stCompletedQuestList.szQuestCompleteBitmap;
        // One bit for each quest, the lowest bit of a byte first: quest 300013 has i = 13, which
        // is bit 5 of byte 1. Both sides come out as 0 or 1.
        for (int i = 0; i < static_cast<int>(8 * std::size(done)); ++i) {
            constexpr int firstQuest = 300000;
            compare("end of quest " + std::to_string(firstQuest + i), quests.QuestCompleted(firstQuest + i),
                    done[i / 8] >> i % 8 & 1);
        }
    }

    void others() {
        FriendsMgr& friends = *FriendsMgr::GetInstance();
        // While the game still has to fetch its list of friends anew, its number is out of date
        // and would give a false difference.
        if (!friends.needReFetchGameFriends())
            compare("friends", friends.getGameFriendsNum(), friendships(call_).wNumber);
    }

    Call& call_;
    const bool withWork_;
    std::ostringstream text_;
};

}  // namespace

std::string differences(Call& call, bool withWork) {
    return Comparison(call, withWork).all();
}

}  // namespace server
