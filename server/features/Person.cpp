/*
 * Answers requests about a person's page and the changes a player makes to his own. The player's
 * page is kept as a FetchPersonRsp, which profileOf gives out by reference: the functions for
 * changes write into it, and tellOwn copies it and then fills in the numbers that are worked out
 * afresh. Pages of other people aren't kept here; tell builds them from a Person record, and
 * countThePlayer adds the player's own visits and friendship to the result. Requests about photos
 * are refused.
 */
#include "Classes/funcmodules/PersonalModule/Person.records.h"

#include <algorithm>
#include <string_view>

#include "Classes/funcmodules/PersonalModule/Photos.records.h"
#include "protocol/login/Login.records.h"
#include "server/Attributes.h"
#include "server/Friends.h"
#include "server/Guild.h"
#include "server/Lesson.h"
#include "server/Medals.h"
#include "server/Profile.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"

using namespace PelkoProtocol;

namespace server::person {

// These are row numbers in the table of parameters, not amounts of diamonds. payFor looks up the
// real price under them.
enum PriceParameter { renamePrice = 21, movePrice = 71 };

// Sets the values that a profile starts with. profileOf hands this function to the player's state.
void beginProfile(FetchPersonRsp& profile) {
    put(profile.szRoleName, "Mayor");
    put(profile.szMood, "New in town!");
    profile.bGender = PERSON_GENDER_MALE;
    profile.bIsUseRoleName = 1;
}

// Everybody has one photo, which is also his head picture.
void tellPhoto(FetchPersonRsp& told, std::string_view file) {
    // The count of 1 goes with the single entry 0 that is written next; both must change together
    // if more photos are told.
    told.stIconNameList.wNumber = 1;
    put(told.stIconNameList.astIconName[0].szImageFileName, file);
    told.stIconNameList.bHeadURLDel = 1;
}

// How often a mayor of that level has been visited.
uint32_t visitsUntil(int level) {
    // A mayor of level 10 has 70 visits.
    return static_cast<uint32_t>(level * 7);
}

// Fills the list of the last visitors on a person's page with other people, from that place in their list on.
void tellVisitors(VisitedList& visitors, uint64_t notHim, size_t first) {
    // Appends behind the entries already counted in bNumber, so the list has to be empty when it
    // comes in. The loop ends after eight visitors or after one round through all people, so
    // nobody is listed twice by it.
    constexpr int most = 8;
    const auto people = server::people();
    for (size_t i = 0; i < people.size() && visitors.bNumber < most; ++i) {
        // The remainder lets the round begin anywhere and wrap at the end. With 5 people and first
        // = 13 the order is 3, 4, 0, 1, 2. Without people the loop body doesn't run, so there is
        // no division by zero.
        const uint64_t uid = people[(first + i) % people.size()].uid;
        if (uid != notHim) visitors.visitedUid[visitors.bNumber++] = uid;
    }
}

// The field holds the time from which the other one follows back, and 0 means that no such time is
// set. A time in the future doesn't count yet, so the same friendship can become mutual later
// without any change to its record.
bool followsBack(Call& call, const Friendship& friendship) {
    return friendship.dwFollowsBackFrom && friendship.dwFollowsBackFrom <= call.now;
}

void tellOwn(Call& call, FetchPersonRsp& told) {
    // The copy replaces the whole record, so it has to come before all other fields are set. What
    // is set below goes into the answer and not into the stored profile.
    told = server::profileOf(call.player);
    told.ullUid = call.player.uid();
    tellPhoto(told, server::snapshotOf(call).szHeadURL);
    const Friendships& friends = server::friendships(call);
    told.wFriendNumber = friends.wNumber;
    // Counts just the friends whose time for following back has come. The same number serves as
    // the number of followers below.
    told.wMutualFriendNumber = static_cast<uint16_t>(
        std::ranges::count_if(std::span(friends.astFriendship, friends.wNumber),
                              [&](const Friendship& friendship) { return followsBack(call, friendship); }));
    told.dwNewFollowerNumber = told.wMutualFriendNumber;
    tellVisitors(told.stVisitedList, 0, dayOf(call));
    // The total must not be smaller than the list beside it. At level 1 visitsUntil gives 7, but
    // eight visitors may be listed, and then 8 is told.
    told.dwVisitedTimes =
        std::max<uint32_t>(told.stVisitedList.bNumber, visitsUntil(server::attribute(call.player, server::level)));
    told.iProsperityHighest = server::attribute(call.player, server::highestProsperity);
    told.dwAreaID = Town(call).all().stBuildingAllInfo.dwAreaID;
    told.iAvartarID = server::snapshotOf(call).iAvartarID;
    told.dwGlamourLevel = static_cast<uint32_t>(server::attribute(call.player, server::charmLevel));
    told.dwGlamour = static_cast<uint32_t>(server::attribute(call.player, server::charm));
    told.dwMedal = static_cast<uint32_t>(server::attribute(call.player, server::medalPoints));
    told.bNewMedal = server::medalRewardWaits(call);
}

// Others count the player, too, when he visits or follows them.
void countThePlayer(Call& call, const Person& person, FetchPersonRsp& told) {
    // Adds to numbers that are already in the record, so tell must set them first. A visit counts
    // by itself; a friendship makes the player a follower at once, but a friend only when the
    // other one follows back.
    const Friendships& all = server::friendships(call);
    const std::span visited(all.astVisited, all.bVisited);
    if (std::ranges::count(visited, person.uid, &VisitedTown::ullUid)) ++told.dwVisitedTimes;
    const Friendship* const friendship = server::friendshipWith(call, person.uid);
    if (!friendship) return;
    ++told.dwNewFollowerNumber;
    if (!followsBack(call, *friendship)) return;
    ++told.wFriendNumber;
    ++told.wMutualFriendNumber;
}

// Fills the page of somebody other than the player. Most numbers are derived from his level,
// prosperity and charm level, so they agree with each other between requests.
void tell(Call& call, const Person& person, FetchPersonRsp& told) {
    told.ullUid = person.uid;
    tellPhoto(told, server::faceOf(person));
    put(told.szRoleName, person.name);
    put(told.szOpenID, person.openId);
    put(told.szMood, person.mood);
    told.bGender = static_cast<uint8_t>(person.gender);
    told.bIsUseRoleName = 1;
    // The uid in the starting place gives different people different visitors, and the day shifts
    // the list. His own uid is left out, as nobody visits himself.
    tellVisitors(told.stVisitedList, person.uid, person.uid + dayOf(call));
    // The player takes the first place instead of the visitor who stood there, so bNumber stays as
    // it is.
    if (server::todaysVisit(call, person.uid)) told.stVisitedList.visitedUid[0] = call.player.uid();
    const int level = server::levelOf(call, person), prosperity = server::prosperityOf(call, person);
    told.dwVisitedTimes = visitsUntil(level);
    // At level 10 he has 20 friends, 10 of them mutual; a prosperity of 500 gives 25 followers.
    told.wFriendNumber = static_cast<uint16_t>(level * 2);
    told.wMutualFriendNumber = static_cast<uint16_t>(level);
    told.dwNewFollowerNumber = static_cast<uint32_t>(prosperity / 20);
    // Has to follow the assignments above, which would otherwise overwrite what it adds.
    countThePlayer(call, person, told);
    told.iProsperityHighest = prosperity;
    told.iAvartarID = person.outfit;
    told.dwGlamourLevel = static_cast<uint32_t>(person.charmLevel);
    // Charm is told as 5 points above the value in the row of the level before. If there is no
    // such row, it counts as 0 and the charm is 5.
    const auto* const levelBefore = server::tables().charm.getCharmLevelByLevel(person.charmLevel - 1);
    told.dwGlamour = static_cast<uint32_t>(levelBefore ? levelBefore->iCharmValue : 0) + 5;
    told.dwMedal = static_cast<uint32_t>(server::medalPointsOf(call, person));
    told.dwAreaID = static_cast<uint32_t>(person.area);
}

// The player's own uid is compared first, because his page comes from the stored profile and not
// from a Person. An unknown uid is refused and the page stays unfilled.
void fetch(Call& call, const Person_Request& request, Person_Response& response) {
    const uint64_t uid = request.stRequestParam.stFetchPersonReq.ullUid;
    FetchPersonRsp& told = response.stResponseParam.stFetchPersonRsp;
    if (uid == call.player.uid()) return tellOwn(call, told);
    const Person* const person = server::personWithUid(uid);
    if (!person) {
        response.wResult = refused;
        return;
    }
    tell(call, *person, told);
}

// --- Changes.

uint16_t payFor(Call& call, int change) {
    // Returns 0 when the price is paid, otherwise the number of the refusal, which callers put
    // into wResult as it is.
    return pay(call, server::diamonds, server::tables().parameters.getParaConfigByID(change));
}

void changeGender(Call& call, const Person_Request& request, Person_Response& response) {
    const uint8_t gender = request.stRequestParam.stChangePersonGenderReq.bGender;
    // Relies on PERSON_GENDER_MALE being the largest number of a gender that is accepted.
    if (gender > PERSON_GENDER_MALE) {
        response.wResult = refused;
        return;
    }
    server::hasChosenGender(call.player);
    server::profileOf(call.player).bGender = response.stResponseParam.stChangePersonGenderRsp.bGender = gender;
    if (GuildHome* const guild = server::ownGuild(call))
        server::addMember(*guild, server::dancer(call).uid, call.now);  // who dances with him is now somebody else
    // The player's picture depends on the gender, so the game gets the profile again.
    call.later(1, [](Call& later) {
        // The function captures nothing and uses the Call it is given, so it doesn't depend on
        // this request still existing. It builds the page when it runs and therefore tells the new
        // gender.
        Person_Response news{.bCommand = PERSON_FETCH};
        tellOwn(later, news.stResponseParam.stFetchPersonRsp);
        later.tell(news);
    });
}

void rename(Call& call, const Person_Request& request, Person_Response& response) {
    const std::string_view name = request.stRequestParam.stChangePersonNameReq.szRoleName;
    // An empty name is refused before any payment, so it costs nothing. The name is stored only
    // after payFor has returned 0.
    response.wResult = name.empty() ? refused : payFor(call, renamePrice);
    if (response.wResult) return;
    FetchPersonRsp& profile = server::profileOf(call.player);
    put(profile.szRoleName, name);
    put(response.stResponseParam.stChangePersonNameRsp.szRoleName, name);
}

// Costs nothing and accepts an empty text as well. Each change counts as work for quests.
void changeMood(Call& call, const Person_Request& request, Person_Response& response) {
    const std::string_view mood = request.stRequestParam.stChangePersonMoodReq.szMood;
    put(server::profileOf(call.player).szMood, mood);
    put(response.stResponseParam.stChangePersonMoodRsp.szMood, mood);
    didWork(call, QuestWork::writeMood);
}

void selectName(Call& call, const Person_Request& request, Person_Response& response) {
    FetchPersonRsp& profile = server::profileOf(call.player);
    auto& told = response.stResponseParam.stChangePersonSelectNameRsp;
    // The comparison with 0 turns any other number into 1 before it is stored and told.
    told.bIsUseRoleName = profile.bIsUseRoleName =
        request.stRequestParam.stChangePersonSelectNameReq.bIsUseRoleName != 0;
    put(told.szRoleName, profile.szRoleName);
}

// The first choice of a city is free.
void changeCity(Call& call, const Person_Request& request, Person_Response& response) {
    const uint32_t area = request.stRequestParam.stChangePersonAreaReq.dwAreaID;
    // This is a reference, so the assignment at the end changes the town itself. It needs all() to
    // give out a record that outlives the temporary Town.
    uint32_t& present = Town(call).all().stBuildingAllInfo.dwAreaID;
    // The present city is refused too, so the player can't pay for a move that changes nothing.
    if (!server::tables().cities.GetCityConfigDataByAreaID(static_cast<int>(area)) || area == present) {
        response.wResult = refused;
        return;
    }
    // An area of 0 means that no city has been chosen yet. Nothing is paid then, and the next
    // check relies on wResult still being 0.
    if (present) response.wResult = payFor(call, movePrice);
    if (response.wResult) return;
    present = response.stResponseParam.stChangePersonAreaRsp.dwAreaID = area;
}

// Only the ID of the recording is kept and told back. An empty one is accepted and replaces the
// old one.
void changeVoice(Call& call, const Person_Request& request, Person_Response& response) {
    const std::string_view info = request.stRequestParam.stChangeMediaReq.szMediaFileID;
    put(server::profileOf(call.player).szMediaFileID, info);
    put(response.stResponseParam.stChangeMediaRsp.szMediaFileID, info);
}

void setFlag(Call& call, const Person_Request& request, Person_Response& response) {
    const SetPersonFlagReq& wish = request.stRequestParam.stSetPersonFlagReq;
    SnapFlagBitMap& flags = server::profileOf(call.player).stPersonFlag;
    // Flags are numbered from 0 to bByteNum * 8 - 1. The check must come before the array is used,
    // as the number comes from the request.
    if (wish.bFlagType >= flags.bByteNum * 8) {
        response.wResult = refused;
        return;
    }
    uint8_t& byte = reinterpret_cast<uint8_t&>(flags.szBitMap[wish.bFlagType / 8]);
    // Flag 10 is in byte 10 / 8 = 1 and has bit 10 % 8 = 2 there, so the mask is 4. The other
    // seven bits of the byte stay as they are.
    const int bit = 1 << wish.bFlagType % 8;
    byte = static_cast<uint8_t>(wish.bFlagValue ? byte | bit : byte & ~bit);
    response.stResponseParam.stSetPersonFlagRsp.stPersonFlag = flags;
}

// --- Photos. This server refuses to store, delete or choose any.

void refuse(Call&, const Image_Request&, Image_Response& response) {
    response.wResult = refused;
}

// Three image commands share one function, which takes an Image_Request; the others take a
// Person_Request.
const Answer answers[] = {{PERSON_FETCH, fetch},
                          {PERSON_CHANGE_GENDER, changeGender},
                          {PERSON_CHANGE_NAME, rename},
                          {PERSON_CHANGE_MOOD, changeMood},
                          {PERSON_SELECT_NAME, selectName},
                          {PERSON_CHANGE_AREA, changeCity},
                          {PERSON_CHANGE_VOICE, changeVoice},
                          {PERSON_SET_FLAG, setFlag},
                          {IMAGE_UPLOAD, refuse},
                          {IMAGE_DELETE, refuse},
                          {IMAGE_SELECT, refuse}};

}  // namespace server::person

// Gives out a reference, so whatever a caller writes into it changes the player's profile. Callers
// that only want to tell it, such as tellOwn, must copy it first.
FetchPersonRsp& server::profileOf(Player& player) {
    return player.state<FetchPersonRsp>(person::beginProfile);
}
