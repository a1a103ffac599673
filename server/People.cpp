/*
 * Makes up the other people of the game and works out what the player sees of them. `everybody`
 * builds the list once, `people` keeps it, and Alder stands apart from it, so that lookups by uid
 * or openId have to ask for him first. The list holds only how somebody was on the player's first
 * day; `gainOf` adds the growth since then, and levels, prosperity, vehicles and snapshots all go
 * through it. The player's own snapshot is put together from his profile, attributes, town and
 * friendships instead.
 */
#include "server/People.h"

#include <algorithm>
#include <utility>

#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "server/Attributes.h"
#include "server/Contest.h"
#include "server/Days.h"
#include "server/Friends.h"
#include "server/Profile.h"
#include "server/Tables.h"
#include "server/Town.h"

using namespace PelkoProtocol;

namespace server {

namespace {

// Friends get 2001 to 2004 and strangers 3001 to 3020. The remainder of a uid divided by 4 also
// decides how fast somebody grows and how far away he lives, so other numbers would change both.
constexpr uint64_t firstFriendUid = 2001, firstStrangerUid = 3001;
constexpr const char *newMansFace = "man.png", *newWomansFace = "woman.png";
// `gainOf` multiplies by this and `levelOf` divides by it, so both have to use the same number.
constexpr int prosperityOfALevel = 400;

// All cities that a player can choose.
std::vector<int> cities() {
    std::vector<int> cities;
    const CityConfigData& table = tables().cities;
    for (const tagCity_Client& province : table.GetProvinceDataVec()) {
        // An entry whose city number is 0 stands for its whole province, as `isWithin` reads it,
        // and is nobody's home.
        for (const tagCity_Client* city : *table.GetCityByProvinceSortID(province.dwProvinceSortID))
            if (city->dwCitySortID) cities.push_back(city->dwAreaID);
    }
    return cities;
}

std::vector<Person> everybody() {
    constexpr int gullHarbour = 103, millValley = 202, stonebridge = 203;
    constexpr int female = PERSON_GENDER_FEMALE, male = PERSON_GENDER_MALE;
    std::vector<Person> people{
        {firstFriendUid, "mia", "Mia", female, 8, 1, 2, 4100, 610102, true, Tie::platformFriend, gullHarbour,
         "Baking today!"},
        {firstFriendUid + 1, "tom", "Tom", male, 15, 0, 1, 5300, 610205, true, Tie::platformFriend, gullHarbour,
         "Looking for spare tyres."},
        {firstFriendUid + 2, "ana", "Ana", female, 12, 3, 4, 4900, 610303, true, Tie::gameFriend, millValley,
         "Come and see my roses."},
        {firstFriendUid + 3, "ben", "Ben", male, 20, 5, 6, 6400, 610406, true, Tie::followed, stonebridge,
         "Dancing is half my life."},
    };
    // A man and a woman in the same clothes can dance, and the last digits tell these: 610501 is the shop's 610001
    // on Ida. In the guilds' scenes new players find her or Oskar, and those in the second outfit Lena or Emil;
    // nobody else there wears the same.
    struct Stranger {
        const char* name;
        int outfit;
        const char* mood;
    };
    // The order matters: women and men take turns, since the loop below derives the gender from
    // the position, and the uid, level and home as well. Somebody new belongs at the end, or all
    // who follow him change.
    constexpr Stranger strangers[] = {{"Ida", 610501, "Who needs eggs?"},
                                      {"Oskar", 610601, "My fields are ripe!"},
                                      {"Lena", 610702, "Always glad of a visit."},
                                      {"Paul", 610806, "One more page, then bed."},
                                      {"Nora", 610904, "Building, building, building."},
                                      {"Emil", 611002, "I hum all day long."},
                                      {"Clara", 611106, "There is cake at four."},
                                      {"Hugo", 611207, "I count the stars at night."},
                                      {"Greta", 611308, "All this was forest once."},
                                      {"Anton", 611408, "Windy today. My mill likes it."},
                                      {"Marta", 611505, "Up before the birds."},
                                      {"Felix", 611605, "My head is in the clouds."},
                                      {"Ella", 611704, "Slow is a good speed, too."},
                                      {"Jonas", 611804, "Look, my cap can fly!"},
                                      {"Ruth", 611907, "I never lose at hide and seek."},
                                      {"Leo", 612001, "Has anybody seen my cat?"},
                                      {"Vera", 612103, "My garden comes first."},
                                      {"Max", 612203, "A good hat is half a house."},
                                      {"Lotte", 612301, "I like puddles."},
                                      {"Karl", 612404, "Off to sea."}};
    const std::vector<int> homes = cities();
    for (int i = 0; i < static_cast<int>(std::size(strangers)); ++i) {
        // Spreads the levels from 3 to 42 without repeating one. Clara, at i = 6, gets 42 % 40 = 2
        // and so level 5; her prosperity below is then 300 + 2000 + 222 = 2522.
        const int level = 3 + i * 7 % 40;
        people.push_back({.uid = firstStrangerUid + static_cast<uint64_t>(i),
                          .openId = "stranger" + std::to_string(i + 1),
                          .name = strangers[i].name,
                          .gender = i % 2 ? male : female,
                          .firstLevel = level,
                          .vip = i % 5,
                          .charmLevel = i % 7 + 1,
                          .firstProsperity = 300 + level * prosperityOfALevel + i * 37 % 400,
                          .outfit = strangers[i].outfit,
                          .isOnline = i % 7 != 6,  // all who stand in the guilds' parks are
                          .tie = Tie::stranger,
                          .area = homes.empty() ? 0 : homes[static_cast<size_t>(i) % homes.size()],
                          .mood = strangers[i].mood});
    }
    return people;
}

// Null when nobody passes the test. The list is never changed once it is built, so the pointer
// stays good for the rest of the run.
const Person* find(auto test) {
    const auto found = std::ranges::find_if(people(), test);
    return found == people().end() ? nullptr : &*found;
}

// The town clerk, everybody's neighbour from the first day on. No list shows him among the others.
const Person alder{alderUid,
                   "alder",
                   "Alder",
                   PERSON_GENDER_MALE,
                   30,
                   3,
                   6,
                   12000,
                   612508,
                   true,
                   Tie::platformFriend,
                   102,
                   "Welcome! Look around, and take some hearts home."};

// What somebody's town has gained since the player's first day. Each day adds a little, and less as time goes by.
// It follows from the day alone: nothing is kept, and nobody ever falls back.
int gainOf(Call& call, const Person& person) {
    constexpr int highestLevel = 70;
    // 0 to 3. The most diligent are halfway to the highest level after 90 days, the others after
    // 130, 170 or 210.
    const auto diligence = static_cast<int>(person.uid % 4);
    const int days = daysHere(call) - 1, halfway = 210 - diligence * 40;
    // Multiplies before it divides, as whole numbers would otherwise lose the fraction. Mia starts
    // at level 8 and has a halfway of 170: after 10 days she has gained 62 * 400 * 10 / 180 =
    // 1377. The fraction stays below 1, so level 70 is approached but never reached. First levels
    // must lie below 70, or the gain would be negative.
    return (highestLevel - person.firstLevel) * prosperityOfALevel * days / (days + halfway);
}

}  // namespace

std::span<const Person> people() {
    // Built at the first call and not at the program's start, because the strangers' homes come
    // from the tables.
    static const std::vector<Person> people = everybody();
    return people;
}

// Each stranger lives a little further away than the one before him.
int distanceTo(const Person& stranger) {
    int distance = 0;
    for (const Person& person : people()) {
        // Friends add nothing. Ida, with uid 3001, lives 2 kilometres away, and Oskar 3 more,
        // which makes 5. The distance is added before the check for the person asked about, so
        // that his own part counts.
        if (person.tie == Tie::stranger) distance += 1 + static_cast<int>(person.uid % 4);
        if (person.uid == stranger.uid) break;
    }
    return distance;
}

bool isWithin(int city, int area) {
    const tagCity_Client* const place = tables().cities.GetCityConfigDataByAreaID(city);
    const tagCity_Client* const whole = tables().cities.GetCityConfigDataByAreaID(area);
    // A number that the table doesn't know, such as the 0 of a stranger without a home, lies only
    // within itself.
    if (!place || !whole) return city == area;
    // Goes from wide to narrow: no province number means the whole country, a province without a
    // city number takes in all its cities, and otherwise both numbers must agree.
    return !whole->dwProvinceSortID || (place->dwProvinceSortID == whole->dwProvinceSortID &&
                                        (!whole->dwCitySortID || place->dwCitySortID == whole->dwCitySortID));
}

const Person* personWithUid(uint64_t uid) {
    if (uid == alderUid) return &alder;
    return find([uid](const Person& person) { return person.uid == uid; });
}

const Person* personWithOpenId(std::string_view openId) {
    if (openId == alder.openId) return &alder;
    return find([openId](const Person& person) { return person.openId == openId; });
}

int levelOf(Call& call, const Person& person) {
    // Only full steps of 400 count: Mia's 1377 after 10 days are 3 levels, so she is at 11.
    return person.firstLevel + gainOf(call, person) / prosperityOfALevel;
}

int prosperityOf(Call& call, const Person& person) {
    return person.firstProsperity + gainOf(call, person);
}

int vehicleLevelOf(Call& call, const Person& person) {
    constexpr int highest = 9;  // each model has that level
    // One level more for every four of the person's own, until 9 is reached at level 32. Ben, who
    // starts at 20, begins with 6.
    return std::min(1 + levelOf(call, person) / 4, highest);
}

// Only people who are online have codes, since the player has to ask them for these in the chat.
Codes codesOf(const Person& person) {
    if (person.openId == "tom") return {.stage = 12};
    if (person.openId == "ben") return {.vehicles = 1234, .showroom = 2468};
    return {};
}

Codes codesOf(uint64_t uid) {
    const Person* const person = personWithUid(uid);
    return person ? codesOf(*person) : Codes{};
}

std::string faceOf(const Person& person) {
    // The file is named after the person, so names must differ from each other, and a new person
    // needs a picture of that name in Npc/players.
    return person.name + ".png";
}

std::vector<Face> faces() {
    // The first two are for players without a picture of their own and belong to no account. Alder
    // has to be added by hand, because `people` leaves him out.
    std::vector<Face> all{{newMansFace, ""}, {newWomansFace, ""}, {faceOf(alder), alder.openId}};
    for (const Person& person : people()) all.push_back({faceOf(person), person.openId});
    return all;
}

PlayerSnapInfo snapshotOf(Call& call, const Person& person) {
    PlayerSnapInfo snapshot;
    snapshot.ullUid = person.uid;
    put(snapshot.szOpenID, person.openId);
    put(snapshot.szRoleName, person.name);
    put(snapshot.szHeadURL, faceOf(person));
    snapshot.bIconIndex = 1;
    snapshot.wLevel = static_cast<uint16_t>(levelOf(call, person));
    snapshot.bGender = static_cast<uint8_t>(person.gender);
    snapshot.bVIPLevel = static_cast<uint8_t>(person.vip);
    snapshot.iAvartarID = person.outfit;
    snapshot.dwGlamourLevel = static_cast<uint32_t>(person.charmLevel);
    // The field is a single byte, so a place above 255 would not fit.
    snapshot.bCommunityRank = static_cast<uint8_t>(contestPlaceOf(call, person));
    return snapshot;
}

std::string platformNameOf(const Player& player) {
    return "Player " + std::to_string(player.uid());
}

PlayerSnapInfo snapshotOf(Call& call) {
    Player& player = call.player;
    PlayerSnapInfo snapshot;
    snapshot.ullUid = player.uid();
    put(snapshot.szOpenID, player.openId());
    const FetchPersonRsp& profile = profileOf(player);
    // Until the player uses a name of his own, others see the one from the platform.
    put(snapshot.szRoleName, profile.bIsUseRoleName ? profile.szRoleName : platformNameOf(player));
    // Any gender but female gets the man's picture. Both files are among those that `faces` lists.
    put(snapshot.szHeadURL, profile.bGender == PERSON_GENDER_FEMALE ? newWomansFace : newMansFace);
    snapshot.bIconIndex = 1;
    snapshot.wLevel = static_cast<uint16_t>(attribute(player, level));
    snapshot.bGender = profile.bGender;
    // The VIP level isn't kept anywhere here: it follows from all that the player has ever paid.
    snapshot.bVIPLevel =
        static_cast<uint8_t>(tables().vip.getVipLevelByRechargeValue(attribute(player, everPaid)));
    snapshot.stPersonFlag = profile.stPersonFlag;
    snapshot.dwGlamourLevel = static_cast<uint32_t>(attribute(player, charmLevel));
    snapshot.iAvartarID = Town(call).all().stBuildingAllInfo.stLeadingRoleInfo.iCurAvatarID;
    const Friendships& friends = friendships(call);
    snapshot.bCommunityRank = static_cast<uint8_t>(contestPlaceOf(call));
    // Only the first `bBlocked` entries of the array are in use. The count serves as the index and
    // grows with each entry, so it has to start at 0, and the snapshot's list needs room for as
    // many people as can be blocked.
    for (const uint64_t blocked : std::span(friends.aullBlocked, friends.bBlocked))
        snapshot.astBlackList[snapshot.wBlackListCount++].ullUid = blocked;
    return snapshot;
}

}  // namespace server
