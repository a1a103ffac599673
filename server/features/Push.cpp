// Messages to friends, on their phones or through the login platform: some of those who are called come by.
#include "server/Push.h"

#include "Classes/funcmodules/PushModule/Push.records.h"

#include <algorithm>
#include <span>

#include "server/Chat.h"
#include "server/Chat.records.h"
#include "server/Friends.h"
#include "server/Guild.h"
#include "server/HelpRequests.h"
#include "server/Parking.h"
#include "server/Payments.records.h"
#include "server/People.h"
#include "server/Promises.h"
#include "server/Stage.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"

using namespace PelkoProtocol;

namespace server::push {

constexpr int sendsADay = 5;
// In seconds, like `call.now`: the least time between two messages.
constexpr uint32_t pause = 60;

uint16_t sendsLeft(Call& call) {
    return static_cast<uint16_t>(Today(call).left(Daily::pushes, sendsADay));
}

// The state keeps the moment at which the pause ends. The comparison comes first because the
// numbers are unsigned: a moment that has passed would wrap around to a huge rest. With the end at
// 1060, a call at 1025 gets 35, and one at 1060 gets 0.
uint32_t pauseLeft(Call& call) {
    const uint32_t next = call.player.state<PushState>().dwNextTime;
    return next > call.now ? next - call.now : 0;
}

void fetch(Call& call, const Push_Request&, Push_Response& response) {
    response.stResponseParam.stPushFetchRsp = {.dwValue = call.player.state<PushState>().dwClosed,
                                               .wLeftSendTimes = sendsLeft(call),
                                               .dwLeftTime = pauseLeft(call)};
}

void set(Call& call, const Push_Request& request, Push_Response& response) {
    const PushSetReq& wish = request.stRequestParam.stPushSetReq;
    uint32_t& closed = call.player.state<PushState>().dwClosed;
    // The 32 kinds of message share one 32-bit number, kind 1 in the lowest bit. Outside this
    // range the shift below would be undefined.
    if (wish.bMsgType < 1 || wish.bMsgType > 32) {
        response.wResult = refused;
        return;
    }
    const uint32_t bit = 1u << (wish.bMsgType - 1);
    // A set bit means that the kind is closed, so switching it on clears the bit, and any other
    // value sets it. With 5 stored, switching kind 3 on clears bit value 4 and leaves 1.
    closed = wish.bRightValue == PUSHRIGHT_ON ? closed & ~bit : closed | bit;
    response.stResponseParam.stPushSetRsp.dwValue = closed;
}

// What a message asks a friend to do. The first three are rows of the push table. Where help is needed in a
// workshop of one kind, its row's number stands instead.
enum Wish { needsHelp = 1, goodMorning = 2, hasRoom = 3, wantsToDance = 100, invites = 101 };

bool isAnythingMade(Call& call) {
    return std::ranges::count(Town(call).buildings(), STATE_PRODUCING, &OneBuildingInfo::bState) > 0;
}

constexpr int mostWithTime = 5;  // of those who are called

// Lets a friend do what the message asks for, and returns what the friend writes about it. There are more
// sentences than friends who come at one call: each of them has another one, and next time, too.
const char* follow(Call& call, const Person& person, int wish) {
    using Words = const char* const[mostWithTime + 1];
    const auto say = [&call](const Words& words) {
        // The counter lives in the player's state and is shared by all the lists, so it runs on
        // from one call to the next. If it stands at 4, five friends get sentences 4, 5, 0, 1 and
        // 2.
        return words[call.player.state<TalkState>().dwAnswers++ % std::size(words)];
    };
    // The wish is either one of `Wish` or the number of a building's row. The row is looked up
    // first, so a number used in `Wish` must not be that of a building: it would be taken for a
    // call for help.
    const tagBuilding_Client* const workshop = server::buildingRow(static_cast<uint32_t>(wish));
    switch (workshop ? needsHelp : wish) {
        case goodMorning:
            return say({"Good morning to you, too!{1}", "Good morning! The gulls were up before us.",
                        "Good morning! I have just put the kettle on.",
                        "Good morning! You are up before my rooster.",
                        "It is a good morning, now that you have written.",
                        "Good morning! Is it Monday? Please don't tell me."});
        case invites:
            return say({"Thank you for your message! I like your town.{1}",
                        "How nice to hear from you! Your town is well worth the trip.",
                        "Your message made my day. What a pretty town!",
                        "You write such nice messages that I had to come at once.",
                        "Thank you for thinking of me! I had a lovely walk through your town.",
                        "Here I am! Your town is even prettier than I had heard."});
        case needsHelp:
            // The friend tries to help first, and looks for a reason only if that fails. Without a
            // certain workshop, 0 is passed as its number.
            if (server::comesToHelp(call, ENROLL_PRODUCE, person, workshop ? workshop->dwID : 0))
                return say({"You called? I have lent a hand in your town.",
                            "I have rolled up my sleeves and helped you a little.",
                            "I was just passing by, so I helped out in your town.{1}",
                            "It goes faster with two more hands. Done!",
                            "I have helped a bit. Now I smell of work, and I like it.",
                            "Done! I have hung your apron back on its hook."});
            if (!isAnythingMade(call))
                return say({"Nothing is being made here just now. Call me when your workshops are busy!",
                            "I came to help, but your workshops are asleep. Another time!",
                            "There I was in my apron, and nothing was being made.{6}",
                            "Your workshops have the day off, so I am taking it off, too.",
                            "I found nothing to help with. Start something, and call again!",
                            "No work to be found! I counted your windows instead."});
            // Something is being made, but this friend found no way to help: the sentences after
            // the switch say that it is done already.
            break;
        case hasRoom:
            if (server::comesToHelp(call, ENROLL_PARKING, person))
                return say({"Thank you for the parking space! My car likes it.",
                            "My car is parked with you now. It has a better view than I have.",
                            "What a nice place to park! I walked home, and I feel young again.",
                            "Parked! It only took me three tries.",
                            "My car is with you now. Please say hello to it now and then.",
                            "Thank you! My car has been looking forward to this all week."});
            // Asked only once parking has failed, to tell the two reasons apart: his car is here
            // already, or there is no free lot.
            if (server::hasCarFrom(call, person))
                return say({"My car is parked with you already. Let the others have a turn!",
                            "I can't find my car. Ah, you have it!",
                            "Have a look at your lots: my car is there already.",
                            "My car is with you already. It sends its regards.",
                            "I came on foot, because my car is with you already.",
                            "Another space for me? How kind! But my car is there already."});
            return say({"All your lots are full. Send somebody home, and call me again!",
                        "I drove around twice, but all your lots are full.",
                        "Your lots are popular! There was no room left for me.",
                        "I drove past slowly and waved. All your lots are taken.",
                        "No space for me today, but the drive was lovely.",
                        "Everybody wants to park with you! Call me when there is room again."});
        case wantsToDance:
            if (server::friendDances(call, person))
                return say({"I am on your stage already. Can you hear the music?",
                            "Your stage and my new shoes like each other!",
                            "I have been waiting for this all day. Look at me dance!",
                            "One, two, three, and turn! Can you see me on your stage?",
                            "I danced all the way here. Now I am on your stage!",
                            "Turn up the music, I am on your stage!"});
            return say({"I would have danced, but somebody is on your stage. Another time!",
                        "Somebody got there before me, so I clapped along.",
                        "Your stage was taken. I danced all the way home instead!",
                        "Somebody else is on your stage. I will be quicker next time!",
                        "Your stage was taken, so I danced with a lamp post.",
                        "I came too late to dance. I had to find my shoes first."});
    }
    // Reached when help was no longer needed, and also by a message kind that the switch doesn't
    // list.
    return say({"You called, and here I am. But it is all done already!",
                "I came as fast as I could, but everything was done already.",
                "You don't need any help: it is all done!",
                "I came with my toolbox and found nothing left to do. Well done!",
                "All done! You are faster than I am.", "I was ready for anything, but everything is done."});
}

// The promise holds a uid instead of a pointer, so the person is looked up again when the time has
// come. If nobody is found, nothing happens. `follow` changes the town before its sentence is
// sent.
const Promised visits(Promise::followsCall, [](Call& call, uint64_t who, int wish) {
    const Person* const person = server::personWithUid(who);
    if (person) server::writeToPlayer(call, *person, follow(call, *person, wish));
});

// The first five who were called get delays of 15, 25, 35, 45 and 55, in the order of the list. If
// eight were called, the last three don't come.
void comeOneByOne(Call& call, const PushListReq& push) {
    constexpr int untilTheFirst = 15, apart = 10;
    for (int i = 0; i < std::min<int>(push.bNumber, mostWithTime); ++i)
        server::promise(call, untilTheFirst + i * apart, Promise::followsCall, push.uid[i], push.bMsgType);
}

void send(Call& call, const Push_Request& request, Push_Response& response) {
    constexpr int rewardTask = 9;  // the game itself tells the guild of its task, so this push isn't counted
    const PushListReq& push = request.stRequestParam.stPushListReq;
    // In a guild, this message is answered without being counted, without starting the pause and
    // without bringing visitors. A player who has no guild goes through the usual checks below.
    if (push.bMsgType == rewardTask && server::ownGuild(call)) {
        response.stResponseParam.stPushListRsp = {
            .bMsgType = push.bMsgType, .wLeftSendTimes = sendsLeft(call), .dwLeftTime = pauseLeft(call)};
        return;
    }
    // One uid that is unknown or not a friend's is enough to refuse the whole message.
    const bool areFriends = std::ranges::all_of(std::span(push.uid, push.bNumber), [&](uint64_t uid) {
        const Person* const person = server::personWithUid(uid);
        return person && server::isFriend(call, *person);
    });
    // The number is tested on its own because `all_of` is true for an empty list. All the checks
    // come before the counting, so a refused message costs neither a send nor a pause.
    if (!push.bNumber || !areFriends || !sendsLeft(call) || pauseLeft(call)) {
        response.wResult = refused;
        return;
    }
    // Counted before the answer is filled in, so that the number of sends left there already
    // includes this message: after the first one of the day it is 4.
    Today(call).count(Daily::pushes);
    call.player.state<PushState>().dwNextTime = call.now + pause;
    comeOneByOne(call, push);
    response.stResponseParam.stPushListRsp = {
        .bMsgType = push.bMsgType, .wLeftSendTimes = sendsLeft(call), .dwLeftTime = pause};
}

const Answer answers[] = {{PUSH_FETCH, fetch}, {PUSH_SET, set}, {PUSH_SEND, send}};

// --- Messages through the login platform. There the player would choose the friend who gets one; this server
// chooses another friend each time.

// The kind of the player's building with that name; 0 for none.
int buildingCalled(Call& call, std::string_view name) {
    for (const OneBuildingInfo& building : Town(call).buildings()) {
        const tagBuilding_Client* const row = server::buildingRow(building.dwID);
        // The name must match exactly. The first building that fits decides, which is enough,
        // since its kind is returned and not the single building.
        if (row && name == row->szName) return static_cast<int>(building.dwID);
    }
    return 0;
}

// What a message asks for, found by its text in the table. Where the table has "%s", the message begins with the
// name of a workshop.
int wishOf(Call& call, std::string_view text) {
    constexpr struct { int feed, wish; } wishes[] = {{6, needsHelp}, {16, wantsToDance}};
    for (const auto [feed, wish] : wishes) {
        const tagFeeds_Client* const row = server::tables().feeds.getCfgByType(feed);
        if (!row) continue;
        for (std::string_view words : std::span(row->aszText, static_cast<size_t>(row->iTextNum))) {
            // Only a "%s" at the very beginning is understood. What remains must not be empty,
            // because every message ends with an empty text and would match here.
            if (words.starts_with("%s")) words.remove_prefix(2);
            if (!text.ends_with(words)) continue;
            // What stands before the table's words is taken for a workshop's name. If the table
            // has "%s needs help", then "Bakery needs help" leaves "Bakery", which is looked up
            // among the player's buildings. If no building has that name, the wish that belongs to
            // the row is used.
            text.remove_suffix(words.size());
            const int workshop = buildingCalled(call, text);
            return workshop ? workshop : wish;
        }
    }
    // A text that matches neither row is taken as an invitation, so an unknown message still
    // brings a visitor.
    return invites;
}

}  // namespace server::push

void server::friendReads(Call& call, std::string_view text) {
    constexpr int visitsADay = 10, untilHeComes = 15;
    std::vector<const Person*> friends;
    for (const Person& person : server::people()) {
        if (person.tie == Tie::platformFriend) friends.push_back(&person);
    }
    Today today(call);
    // The number of today's visits chooses the friend. With three friends, the fourth message has
    // turn 3 and goes to the first one again. At least one platform friend is needed, since their
    // number is the divisor.
    const auto turn = static_cast<size_t>(today.times(Daily::friendsByMessage));
    const Person& reader = *friends[turn % friends.size()];
    // From here on nothing is counted any more, so the turn stands still and the same friend gives
    // this answer for the rest of the day.
    if (!today.left(Daily::friendsByMessage, visitsADay))
        return writeToPlayer(call, reader, "So many messages today! I will come by again tomorrow.");
    today.count(Daily::friendsByMessage);
    // The text is turned into a number now, because the promise carries a number and not the text.
    // `visits` hands it to `follow` later.
    promise(call, untilHeComes, Promise::followsCall, reader.uid, push::wishOf(call, text));
}
