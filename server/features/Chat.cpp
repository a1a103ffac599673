// The chat: everybody hears the world's lines, two hear a private one, and people talk by themselves.
#include <algorithm>
#include <random>
#include <vector>

#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/MarketModule/Market.records.h"
#include "server/Attributes.h"
#include "server/Bottles.h"
#include "server/Chat.h"
#include "server/Chat.records.h"
#include "server/Friends.h"
#include "server/Guild.h"
#include "server/Promises.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Waits.h"
#include "server/Warehouse.h"

using namespace PelkoProtocol;

namespace server::chat {

// A speaker is the kind of line heard by the whole world, a bubble the frame of a private one.
// Both kinds of ID are looked up in the same table by getBubbleCfgByID.
constexpr int freeSpeaker = 679001, paidSpeaker = 679002, firstBubble = 680001;
constexpr uint32_t freeSpeakersADay = 10;

// Fills the chat of a player who has none yet, with the free speaker and the first bubble in use.
// The free speaker gets no lines here, because chatOf hands them out when a new day is noticed.
void beginChat(ChatState& state) {
    state.stSpeakers = {.iUseID = freeSpeaker, .dwNum = 2};
    state.stSpeakers.astSpeakerInfo[0] = {.iSpeakerID = freeSpeaker};
    // These two lines are given once. No new day refills them, and when they are used up
    // paySpeaker charges for each further line.
    state.stSpeakers.astSpeakerInfo[1] = {.iSpeakerID = paidSpeaker, .dwSpeakerNum = 2};
    state.stBubbles = {.iUseID = firstBubble, .dwNum = 1};
    // No dwUseTime is set, and bubblesOf takes that as a bubble without an end. So there is one
    // bubble left to fall back on.
    state.stBubbles.astBubbleInfo[0] = {.iBubbleID = firstBubble};
}

// The way to the chat state for the functions here, so that the new day is noticed before anybody
// reads or spends a speaker.
ChatState& chatOf(Call& call) {
    auto& state = call.player.state<ChatState>(beginChat);
    // The count is set and not added to, so what was left from yesterday is lost. Index 0 is right
    // because beginChat puts the free speaker there and useSpeaker adds others behind it.
    if (isNewDay(call, state.dwDay)) state.stSpeakers.astSpeakerInfo[0].dwSpeakerNum = freeSpeakersADay;
    return state;
}

// --- What others say by themselves.

// What somebody likes to say to the whole world.
struct Words {
    const char* name;
    // The array's full size is used to choose a line, so a person needs all five. A missing one
    // would be a null pointer that nextLine could pick.
    const char* lines[5];
};
// Each name has to be the name of somebody in server::people(), because nextLine uses the person
// it finds by that name without a check.
constexpr Words worldTexts[] = {
    {"Mia",
     {"My whole street smells of fresh bread.", "Warm bread, cold butter, nothing else to report.",
      "I have baked a pie as round as the moon. Nearly.", "A good day begins with jam.",
      "Apples! Who wants apples?"}},
    {"Tom",
     {"There is room in my parking lot.", "Does anybody have screws to sell? I pay well.",
      "Who has seen my Ladybird? I must have parked it with one of you.",
      "My street lamp flickers whenever I tell a joke.", "I went out for milk and came back with a lamp post."}},
    {"Ana",
     {"Look at my flower beds when you come by.", "Somebody has watered my flowers. Thank you, whoever it was!{1}",
      "My bees work on Sundays, too. I don't.", "My windows are so clean that a gull has complained.",
      "Thank you all for your hearts!"}},
    {"Ben",
     {"Who will dance with me?", "I am giving a concert on my stage today. Bring your shoes!",
      "I can hear music from across the bay. I like it!", "My socks don't match, but they get on well.",
      "The ducks cross my street in a line. The people don't."}},
    {"Ida",
     {"Hello, mayors!{1}", "The moon was so bright that my chickens got up.", "Everybody is so kind here!{1}",
      "I wanted a lie-in, but the rooster had other plans.", "So many visitors today! I have run out of chairs."}},
    {"Oskar",
     {"The corn is ripe, and I am late for the office.", "My scarecrow has a new coat. The crows like it.",
      "I have written a poem about turnips. Nobody asked me to.", "My soup is too salty, but the view is perfect.",
      "Have a look at my stall when you come by."}},
    {"Lena",
     {"The bench on my shore has room for two.", "I am looking for a friend who gets up early.",
      "Please don't feed my fountain. It has had enough coins.",
      "Somebody has drawn a smile on my letterbox. Now the postman has one, too.",
      "The ferryman says hello to all of you."}},
    {"Paul",
     {"My neighbour's goat has read my newspaper. All of it.", "Is there a word for the smell after rain?",
      "A letter came without a name. What nice handwriting, though!",
      "I can't find my glasses, but everything looks lovely.", "My candle has gone out. It didn't say where."}},
    {"Nora",
     {"I have built a bench to watch the others build.",
      "If you hear hammering, that is me. If you hear shouting, that is my thumb.",
      "Which of you has the tallest tower?", "I wanted to move my town one tile to the left. It said no.{2}",
      "I only wanted to hang up a picture. Now I need a new wall."}},
    {"Emil",
     {"The kettle and I are singing a duet.", "My garden gate squeaks a tune. I have learned the words.",
      "All my neighbours sing in the evening. One of them can.",
      "I am learning to whistle. The dogs are very patient.",
      "My neighbour plays the trumpet. I have taken up long walks."}},
    {"Clara",
     {"My baker and my fisherman are arguing about salt.", "I have found the missing spoon. It was in the soup.",
      "I asked three people the time and got four answers.",
      "The gulls have stolen my sandwich. It was a good sandwich.",
      "It is quiet here. Too quiet. The children have found the paint."}},
    {"Hugo",
     {"I have counted my cottages. One is missing, or I am standing in it.",
      "I counted the waves and fell asleep at nine.", "I slept so well that I missed the sunrise.{6}",
      "Good night to the early ones, good morning to the late ones!",
      "My shadow is longer than my list of things to do. Good."}},
    {"Greta",
     {"One more tree, and I can call it a forest.",
      "I have swept the whole square, and here come the leaves again.",
      "The oldest tree in my town has a new leaf. We are celebrating!", "A guild's tree never says no to water.",
      "A hedgehog has inspected my garden. I passed."}},
    {"Anton",
     {"My umbrella and the wind don't see eye to eye.", "One of my workshops never sleeps. Neither do I.{6}",
      "My weathercock is looking the other way today. We have had words.",
      "To whoever lost a kite: my tree won't give it back.",
      "The wind has brought me three hats. Whose are they?"}},
    {"Marta",
     {"Greetings to everybody who is awake!", "Two pigeons have moved in. They pay in feathers.",
      "My neighbour has a better broom than I have. I am not jealous. Not much.",
      "My town has a big heart, even on Mondays.{1}", "I waved at a ship, and the whole crew waved back!"}},
    {"Felix",
     {"A cloud like a teapot! Now it is gone.", "The fog is so thick that I said good morning to a tree.",
      "My plane still has a free seat.", "I have lost my keys. Luckily I never lock the door.",
      "I am watching the clouds. Somebody has to."}},
    {"Ella",
     {"A snail and I had a race to the harbour. Well done, snail!", "My clock is slow, so I am never late.{6}",
      "Today's plan: a hammock. Tomorrow's plan: the same hammock.", "The best part of a walk is the way home.",
      "Today I am just walking around and looking at things."}},
    {"Jonas",
     {"Does anybody know how to fold a map?", "I like the smell of fresh paint. I should not have sat in it.",
      "I have a map of my town now. I live in the fold.", "I tried to paint the sea, but it wouldn't sit still.",
      "Whoever invented stairs, I would like a word with you."}},
    {"Ruth",
     {"The grass is greener on my side. I have checked both.",
      "My parrot can keep a secret. It tells everybody so.", "I have lent somebody my ladder. But who?",
      "Nobody tells you how heavy a fountain is.", "Somebody called my town cute. I think so, too."}},
    {"Leo",
     {"My cat has the best chair, and I have the floor.", "Is it just me, or do the gulls know my name?",
      "I painted my door blue. Twice, because it rained.", "I read the paper to my cat. She prefers the pictures.",
      "Thank you for the help in my workshops!{1}"}},
    {"Vera",
     {"Who else talks to tomatoes?{1}", "I have planted a button. We will see.{2}",
      "Tip of the day: feed your cottages, and they will grow.{2}",
      "Who needs lemons? My tree doesn't know when to stop.", "Some people collect stamps. I collect pebbles."}},
    {"Max",
     {"I have a new hat, and nobody has noticed yet.{6}", "Rain beyond the bay again, I hear.{6}",
      "I knit scarves for lamp posts. They never complain.", "Has anybody found a bottle of mine?",
      "Somebody has left a shoe on my shore. Just the one."}},
    {"Lotte",
     {"My boots are wet, but my pockets are full of shells.", "Who wants to race paper boats?",
      "There is sand in my shoes, so it was a good day.",
      "I am building a sandcastle. The crabs have asked for a balcony.",
      "A wave came up to my garden gate and went home again."}},
    {"Karl",
     {"Off to sea. Be good to each other!", "My ship came home before its postcard did.",
      "The sea is as flat as a pancake. Now I am hungry.", "I asked the sea a question, and it waved.",
      "A ship came home with a sunken crown!"}},
};

// A line that the whole world hears, and who says it.
struct WorldLine {
    // Points into server::people() and worldTexts, so nothing is copied and nothing has to be
    // freed.
    const Person* speaker;
    const char* text;
};

// The next line of the day. Everybody has two a day, and says the second one when all others have said their
// first. Yesterday he said others.
WorldLine nextLine(Call& call) {
    // One counter is all that is kept of the day's talk. The order of the speakers and their lines
    // follow from it and from the day.
    TalkState& state = call.player.state<TalkState>();
    if (isNewDay(call, state.dwDay)) state.dwLines = 0;
    std::vector<Words> all(std::begin(worldTexts), std::end(worldTexts));  // each day in another order
    // The day is the seed, so each call on the same day gets the same order, and the counter finds
    // its place in it again. Another seed would let people repeat themselves or be left out.
    std::ranges::shuffle(all, std::mt19937(dayOf(call)));
    while (true) {
        // With 24 people the round has 48 places. Counter 30 gives all[6] and 30 / 24 = 1, which
        // is that person's second line. The counter goes up before the checks below, so people who
        // are passed over use up their place, too.
        const size_t line = state.dwLines++ % (2 * all.size());
        const auto& [name, lines] = all[line % all.size()];
        const Person& speaker = *std::ranges::find(server::people(), std::string_view(name), &Person::name);
        // People who are neither strangers nor friends of the player are passed over, and the loop
        // goes on to the next place.
        const bool isKnown = speaker.tie == Tie::stranger || server::isFriend(call, speaker);
        if (isKnown && !server::isBlocked(call, speaker))
            return {&speaker, lines[(2 * dayOf(call) + line / all.size()) % std::size(lines)]};
    }
}

// Used in turn by talk for whatever the player writes, unless he asks for a code. So each of them
// has to fit any message.
constexpr const char* privateTexts[] = {
    "How nice of you to write!{1}",
    "I'm just watering the corn. And you?",
    "Come and see my town when you have time.",
    "I was just thinking of you!",
    "Write again when the bread is out of the oven!",
    "A message from you! Now it is a good day.{1}",
    "Let me think about that on my way to the harbour.",
    "Hm. My cat says yes.",
    "I have read that out to my tomatoes. They agree.",
    "One moment, the kettle is singing. Where were we?",
    "The weather and I were just talking about you.",
    "I am writing that down, word for word.",
    "Some things need a walk along the shore first.",
    "You always write at the right moment.{1}",
    "Today I am saying yes to everything.",
    "I would have said the same, only slower.",
    "Between you and me: I was just going to have a nap.{6}",
    "You do know how to brighten a day!",
    "My neighbour wants to know why I am smiling.",
};

// Whoever has just opened the chat gets several lines at once, and later one from time to time.
void sayToWorld(Call& call, int count) {
    server::tellGuild(call, GUILD_NOTIFY_WORLD_CHAT, [&](auto& notice) {
        auto& pack = notice.stWorldChatPackRsp;
        pack.iNum = count;
        // The count must not be more than astOneChatPackge holds, since the span is made from it
        // without a check. The callers here ask for 4 and for 1.
        for (OneChatPackge& line : std::span(pack.astOneChatPackge, static_cast<size_t>(count))) {
            // Each call moves the day's counter on, so the lines of one pack come from different
            // places in the round.
            const auto [speaker, text] = nextLine(call);
            // In a world line iBubbleID holds the ID of a speaker and not of a bubble. The
            // assignment also clears the rest of the entry, so the text has to be put in after it.
            line = {.ullFromUid = speaker->uid,
                    .dwTimeStamp = call.now,
                    .iBubbleID = speaker->vip > 3 ? paidSpeaker : freeSpeaker};
            put(line.szContent, text);
        }
    });
}

// The town hall speaks, too, and on the next day says other things.
constexpr const char* announcements[] = {
    "The town hall wishes all mayors a sunny day!",
    "The harbour is busy: is one of your ships still idle?",
    "Remember to visit your friends. They have hearts for you.",
    "The town hall's clock is right again. It used to be right twice a day.",
    "Lost: one umbrella. Found: three umbrellas.",
    "The town band is practising. Thank you for your patience!",
    "The lighthouse keeper greets all ships.",
    "The gulls have been counted. They wouldn't stand still.",
    "The weather office expects weather.",
    "The town clerk has found his glasses. They were on his nose.",
    "The library is missing a cookbook. The whole street smells of cake.",
    "The post office wishes everybody a pleasant letter.",
    "Nothing has happened today. The town hall is proud of you all.",
    "Please water your trees, and now and then yourselves.",
    "The ferry is on time today. We are sorry for the surprise.",
    "A duck has been seen on the red carpet. It may stay.",
    "The form for ordering new forms has run out.",
    "The new bench has been tested thoroughly. It took all afternoon.",
    "Please bring back the town hall's ladder. The clerk is still up there.",
    "The bell ringer has a cold. Please imagine the bells.",
    "A lamp was lit at noon by mistake. It was a lovely mistake.",
    "The fountain has been cleaned. It has asked for a towel.",
    "The suggestion box was full of biscuits. Thank you!",
    "The town hall's cat has been promoted. It slept through the party.",
};
void announce(Call& call, size_t timeToday) {
    // Half of the 24 texts belong to the even days and half to the odd ones, so no text is heard
    // on two days in a row.
    constexpr size_t aDay = std::size(announcements) / 2;
    server::tellGuild(call, GUILD_CHAT_LINE, [&](auto& notice) {
        auto& line = notice.stChatSysGuildCSRsp;
        // This resets the whole line, stData included, so type and text are filled in afterwards.
        line = {.dwTimeStamp = call.now, .bChatSysType = CHAT_SYSTEM_NOTICE};
        line.stData.stSysNotice.iType = 1;
        // On day 7 the fourth announcement has timeToday 3, so turn is 3 + 3 * 5 = 18. The index
        // is then 12 + 18 % 12 = 18, in the half for odd days.
        const size_t turn = timeToday + dayOf(call) / 2 * 5;  // every second day begins with others
        put(line.stData.stSysNotice.szContent, announcements[dayOf(call) % 2 * aDay + turn % aDay]);
    });
}

// People go on talking, and the town hall speaks after every fourth line. There are so many lines a day. So after
// a while, and when he has heard most of them, the pauses are longer.
void goOnTalking(Call& call, int lines = 0) {
    // Counts the rounds since this talk began, as handed on in lines. Opening the chat after a new
    // login starts again from 0.
    constexpr int lively = 20;
    // Compared with the day's counter, which doesn't start again with a login. Whoever comes back
    // late in the day gets the long pauses at once, and the 48 places of the round last longer.
    constexpr uint32_t mostOfADay = 40;
    const bool isLively = lines < lively && call.player.state<TalkState>().dwLines < mostOfADay;
    const int pause = isLively ? 25 : 300;
    // The value has two uses: speakers takes the talk as running until then, and the waiting call
    // knows by it whether it is still the current one. The two extra seconds keep a chat that is
    // opened just when the line is due from starting a second talk.
    const uint32_t next = call.now + static_cast<uint32_t>(server::shortened(pause)) + 2;
    chatOf(call).dwNextLine = next;
    // Both values are captured as copies, because this function has returned long before the line
    // is due. The work is done with the later call, whose time and state are the current ones.
    call.later(pause, [lines, next](Call& later) {
        constexpr uint32_t eachFourth = 4;
        if (chatOf(later).dwNextLine != next) return;  // he has logged in again
        sayToWorld(later, 1);
        // Read after sayToWorld, which has raised the counter or, on a new day, set it back first.
        // The check below depends on that order.
        const uint32_t today = later.player.state<TalkState>().dwLines;
        // Counters 1, 5 and 9 bring announcements 0, 1 and 2. The four lines sent when the chat
        // opens bring none, so with nobody passed over the first single line has counter 5 and
        // brings number 1.
        if (today % eachFourth == 1) announce(later, today / eachFourth);
        // The talk keeps itself going: each round plans the next one. It ends when dwNextLine no
        // longer has the value that the round was planned with.
        goOnTalking(later, lines + 1);
    });
}

// --- Speakers and bubbles.

void speakers(Call& call, const Business_Market_Request&, Business_Market_Response& response) {
    ChatState& state = chatOf(call);
    // The list goes out in any case, also when the talk below is already running and nothing more
    // is to be done.
    response.stResponseParam.arm<SpeakerFetchRsp>().stSpeakerList = state.stSpeakers;
    // A line is still planned, so this is the same visit. Without the check, each look at the
    // speakers would start one more talk beside the first.
    if (call.now < state.dwNextLine) return;
    // Comes before goOnTalking, which looks at the day's counter to choose its first pause.
    sayToWorld(call, 4);
    goOnTalking(call);
}

// Finds a speaker among the first dwNum entries, as those behind them are not in use. The pointer
// leads into the list itself, so the caller can change the counts in place. It is null if the
// player doesn't have that kind.
SpeakerInfo* speakerOf(SpeakerList& list, int id) {
    const std::span owned(list.astSpeakerInfo, list.dwNum);
    const auto found = std::ranges::find(owned, id, &SpeakerInfo::iSpeakerID);
    return found == owned.end() ? nullptr : &*found;
}

// Changes the kind of speaker for the next world lines. A kind that the player doesn't have yet is
// added with no lines in stock, so that paySpeaker can then sell him one at a time.
void useSpeaker(Call& call, const Business_Market_Request& request, Business_Market_Response& response) {
    SpeakerList& list = chatOf(call).stSpeakers;
    const int id = request.stRequestParam.arm<SpeakerChangeReq>().iSpeakerID;
    const bool isKnown = server::tables().chat.getBubbleCfgByID(static_cast<uint32_t>(id));
    // A full list adds nothing here. The second search below then finds no such speaker, and the
    // wish is refused.
    if (isKnown && !speakerOf(list, id) && list.dwNum < std::size(list.astSpeakerInfo))
        list.astSpeakerInfo[list.dwNum++] = {.iSpeakerID = id};
    // Searched again because the speaker may have been added just now. An ID that the table
    // doesn't know never becomes the one in use.
    if (!isKnown || !speakerOf(list, id)) {
        response.wResult = refused;
        return;
    }
    list.iUseID = id;
    response.stResponseParam.arm<SpeakerChangeRsp>().stSpeakerList = list;
}

// The player's bubbles, without those that were for a time which is over.
BubbleList& bubblesOf(Call& call) {
    BubbleList& list = chatOf(call).stBubbles;
    // Set on each look at the list, so the times in it can be compared with the server's clock and
    // not with the player's.
    list.dwNewTime = call.now;
    const std::span owned(list.astBubbleInfo, list.dwNum);
    // Moves the bubbles that stay to the front and returns the rest as a range, whose length is
    // what dwNum has to lose. The entries behind the new end keep old data.
    const auto over = std::ranges::remove_if(owned, [&](const BubbleInfo& bubble) {
        // A bubble without dwUseTime stays for good. One put on at 1000 for a week of 604800
        // seconds is gone from 605800 on, that second included.
        return bubble.dwUseTime && bubble.dwUseTime + bubble.dwEffectiveTime <= call.now;
    });
    list.dwNum -= static_cast<uint32_t>(over.size());
    // The bubble in use may have been among those removed. The first one has no dwUseTime, so it
    // is still there to take its place.
    if (!std::ranges::count(std::span(list.astBubbleInfo, list.dwNum), list.iUseID, &BubbleInfo::iBubbleID))
        list.iUseID = firstBubble;
    return list;
}

void bubbles(Call& call, const Business_Market_Request&, Business_Market_Response& response) {
    // The list is cleared of old bubbles by the look itself, so no timer has to wait for a
    // bubble's end.
    response.stResponseParam.arm<BubbleFetchRsp>().stBubbleList = bubblesOf(call);
}

void useBubble(Call& call, const Business_Market_Request& request, Business_Market_Response& response) {
    // Old bubbles are dropped before the search, so one that ended a moment ago is refused like
    // one that he never had.
    BubbleList& list = bubblesOf(call);
    const int id = request.stRequestParam.arm<BubbleChangeReq>().iBubbleID;
    // Unlike a speaker, a bubble is not added by choosing it. It has to come from a prop first.
    if (!std::ranges::count(std::span(list.astBubbleInfo, list.dwNum), id, &BubbleInfo::iBubbleID)) {
        response.wResult = refused;
        return;
    }
    list.iUseID = id;
    response.stResponseParam.arm<BubbleChangeRsp>().stBubbleList = list;
}

// Turns a prop from the warehouse into a week of its bubble and puts that bubble on. Another prop
// for a bubble that he still has makes its time longer and takes no second place in the list.
void useProp(Call& call, const Business_Market_Request& request, Business_Market_Response& response) {
    constexpr uint32_t week = 7 * server::secondsADay;
    const int prop = request.stRequestParam.arm<BubblePropUseReq>().iBubblePropID;
    const auto* row = server::tables().chat.getBubblePropCfgByID(static_cast<uint32_t>(prop));
    Warehouse warehouse(call);
    // Clearing the list first makes room in it. It also makes a bubble that has run out count as
    // new, so its week starts now and not at the old beginning.
    BubbleList& list = bubblesOf(call);
    // Everything that can go wrong is checked before the prop is taken, so a refusal costs
    // nothing. It also makes sure that there is a free place for a new bubble.
    if (!row || !warehouse.count(prop) || list.dwNum == std::size(list.astBubbleInfo)) {
        response.wResult = refused;
        return;
    }
    warehouse.add(prop, -1);
    warehouse.tellChanges();
    const std::span owned(list.astBubbleInfo, list.dwNum);
    const auto had = std::ranges::find(owned, row->dwBubbleID, &BubbleInfo::iBubbleID);
    const bool isNew = had == owned.end();
    // A reference into the stored list in both cases, so the changes below are kept.
    BubbleInfo& bubble = isNew ? list.astBubbleInfo[list.dwNum++] : *had;
    // The place may still hold what a removed bubble left there. The assignment sets
    // dwEffectiveTime to 0, so that the week added below is exactly one.
    if (isNew) bubble = {.iBubbleID = row->dwBubbleID, .dwUseTime = call.now};
    // dwUseTime stays at the first use. A second prop on the third day makes it 14 days from that
    // first use, so no day is lost.
    bubble.dwEffectiveTime += week;  // to what is left of the last one
    list.iUseID = bubble.iBubbleID;
    response.stResponseParam.arm<BubblePropUseRsp>().stBubbleList = list;
}

// --- Lines of the player.

// Pays for a line with a speaker of the kind in use, or by buying one. Returns why it can't be paid, or 0.
uint16_t paySpeaker(Call& call) {
    // Goes through chatOf, so a player who writes the first line of a new day has his free ones
    // back before they are counted.
    SpeakerList& list = chatOf(call).stSpeakers;
    SpeakerInfo* const speaker = speakerOf(list, list.iUseID);
    if (!speaker) return refused;
    // Lines in stock go first, and money is asked for when there are none.
    if (speaker->dwSpeakerNum) {
        speaker->dwSpeakerNum--;
        return 0;
    }
    const auto* row = server::tables().chat.getBubbleCfgByID(static_cast<uint32_t>(list.iUseID));
    // The free speaker can't be bought: after its ten lines the player has to wait for the next
    // day or choose another kind.
    if (list.iUseID == freeSpeaker || !row) return refused;
    if (const uint16_t problem = pay(call, row->bMoneyType, row->dwPrice)) return problem;
    // The bought line is spent at once, so dwSpeakerNum stays at 0 and the purchase is counted
    // here alone.
    speaker->dwBuyNum++;
    return 0;
}

// What an answer will be about. It is kept with the promise as a plain number and is compared
// again in talk when the answer is due.
enum Subject { anything, codes };

// A person answers in private. Somebody who isn't online does so a little later.
void sayToPerson(Call& call, const FriendChat& line) {
    constexpr int thinking = 2, untilHeComes = 20;
    // A uid that belongs to none of the people gets no answer, and the player's line has gone out
    // all the same.
    const Person* const person = server::personWithUid(line.ullToUid);
    if (!person) return;
    const std::string_view text = line.szContent;
    // Looks for the letters anywhere in the text, so "codes" counts as well, but "CODE" doesn't.
    const bool asksForCode = text.find("code") != text.npos || text.find("Code") != text.npos;
    // The uid is kept and not the pointer, and talk looks the person up again. The text itself
    // isn't kept, so what matters in it has to be decided now.
    server::promise(call, person->isOnline ? thinking : untilHeComes, Promise::answersInChat, person->uid,
                    asksForCode ? codes : anything);
}

// An answer with all codes that open something of that person.
std::string tellCodes(Call& call, const Person& person) {
    // Friendship is checked when the answer is written and not when the question came. Whoever
    // follows the person in the meantime gets the codes.
    if (!server::isFriend(call, person)) return "I only tell my friends. Follow me, and ask again!";
    // Inside this function the name hides the value codes of Subject.
    const Codes codes = server::codesOf(person);
    // Null for a person without a guild. The table below then has 0 as its code, which is left
    // out.
    const GuildHome* const guild = server::guildOf(call, person.uid);
    const std::pair<int, const char*> all[] = {
        {codes.stage, " for my stage"},
        {codes.vehicles, " for my ships and planes"},
        {codes.showroom, " for the showroom"},
        {guild ? guild->stGuild.stGuildInfo.iPassword : 0, " for our guild"}};
    std::string told;
    for (const auto& [code, what] : all) {
        // The first code brings the opening words and the others a comma. With 12 for the stage
        // and 34 for the guild it reads "For you: 12 for my stage, 34 for our guild", and the full
        // stop comes at the end.
        if (code > 0) told += (told.empty() ? "For you: " : ", ") + std::to_string(code) + what;
    }
    return told.empty() ? "There is no code here, just come in!{1}" : told + ".";
}

// Runs when a promise made by sayToPerson is due, with the uid and the subject that were given
// there.
const Promised talk(Promise::answersInChat, [](Call& call, uint64_t who, int subject) {
    const Person* const person = server::personWithUid(who);
    if (!person) return;
    // A reference, so that the turn goes on from one answer to the next. It isn't set back on a
    // new day, and after the 19 texts the first one follows again.
    uint32_t& turn = call.player.state<TalkState>().dwAnswers;
    const bool tellsCodes = subject == codes;
    // One of the two texts is made, so an answer about codes doesn't use up a turn of the ordinary
    // ones.
    server::writeToPlayer(call, *person,
                          tellsCodes ? tellCodes(call, *person) : privateTexts[turn++ % std::size(privateTexts)]);
});

// The writer is the owner of the connection, whatever the request says.
void say(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const ChatSysGuildCSReq& wish = request.stRequest.stChatSysGuildCSReq;
    const bool isWorld = wish.bChatSysType == CHAT_WORLD, isPrivate = wish.bChatSysType == CHAT_PRIVATE;
    // A world line is paid for here, before anything is sent. A private one is free, and each
    // other type is refused.
    response.iResult = isWorld ? paySpeaker(call) : isPrivate ? 0 : refused;
    if (response.iResult) return;
    // Sender and time come from the server, while the type and the text are taken over from the
    // request as they are.
    response.stResponse.stChatSysGuildCSRsp = {.ullFromUid = call.player.uid(),
                                               .dwTimeStamp = call.now,
                                               .bChatSysType = wish.bChatSysType,
                                               .stData = wish.stData};
    // Stays 0 for a world line, so no single person is asked to answer it below.
    const uint64_t partner = isPrivate ? wish.stData.stFriendChat.ullToUid : 0;
    call.tellOthers(partner, call.answer);
    if (partner) sayToPerson(call, wish.stData.stFriendChat);
}

// The commands for speakers and bubbles belong to the market's protocol and the chat line to the
// guild's, so the handlers take different types of request.
const Answer answers[] = {{CHAT_SPEAKERS, speakers},    {CHAT_USE_SPEAKER, useSpeaker},  {CHAT_BUBBLES, bubbles},
                          {CHAT_USE_BUBBLE, useBubble}, {CHAT_USE_BUBBLE_PROP, useProp}, {GUILD_CHAT_LINE, say}};

}  // namespace server::chat

// Sends a line as if the person had written it in private. Answers in the chat and letters from
// bottles both come this way.
void server::writeToPlayer(Call& call, const Person& person, std::string_view text) {
    tellGuild(call, GUILD_CHAT_LINE, [&](auto& notice) {
        auto& line = notice.stChatSysGuildCSRsp;
        // Resets stData as well, so the receiver and the text have to be filled in after it.
        line = {.ullFromUid = person.uid, .dwTimeStamp = call.now, .bChatSysType = CHAT_PRIVATE};
        // The player is the receiver here, the reverse of his own lines, where say puts him in as
        // the sender.
        line.stData.stFriendChat = {.ullToUid = call.player.uid(),
                                    .iBubbleID = person.vip ? 680002 : chat::firstBubble};
        put(line.stData.stFriendChat.szContent, text);
    });
}

void server::readBottle(Call& call, const Person& writer) {
    constexpr const char* texts[] = {
        "To whoever finds this: the sea is warm, and my corn is ripe. Come and see it!",
        "I threw nine bottles into the sea. Eight came back. Are you the ninth?",
        "Looking for a friend who likes apple trees and early mornings.",
        "My ship is slow, so I sent the bottle ahead. Greetings from the harbour!",
        "If you can read this, you need neither glasses nor a lighthouse.",
        "Three wishes are free. The first one is a visit to my town.",
        "This bottle held lemonade. It was very good. I owe you one.",
        "Nobody here plays chess. Do you?",
        "The cork was harder than the letter. Hello from the other side!",
        "If this bottle comes back to me, I will know that the earth is round.",
        "I live one bay further on, or two. Not so far, is it?",
        "My handwriting is bad because the boat is rocking.",
        "Do your gulls steal the bread, too? Mine have a plan.",
        "I have a garden, a hammock and nobody to play cards with.",
        "The tide and I have chosen you. We are both very happy about it.",
        "There is room for one more friend in my town. Maybe for two.",
        "I wrote a long letter. The sea has taken all but this line.",
        "Somewhere a whale has read this before you.",
        "I have asked the sea for a friend. Is that you?",
        "Please excuse the sand. It comes from my favourite beach.",
        "My grandmother threw a bottle, too. That is how I got a grandfather.",
        "The wind was right and the day was long, so I wrote to you.",
        "If you are a fish, please pass this on.",
        "I just wanted to see how far it would go. Quite far, it seems!",
    };
    // The writer's place in the list comes from his address, so the reference has to point into
    // people() itself. A copy of the person would give a meaningless number.
    const auto place = static_cast<size_t>(&writer - people().data());
    // Place 3 on day 10 gives 53 % 24 = 5. As 5 and 24 have no common divisor, a writer goes
    // through all 24 texts before one comes again, and on one day neighbours in the list write
    // different ones.
    writeToPlayer(call, writer, texts[(place + dayOf(call) * 5) % std::size(texts)]);
}

void server::endTalk(Call& call) {
    // No planned line has the time 0, so a call that is still waiting finds another value and
    // stops. The next look at the speakers then starts a new talk.
    chat::chatOf(call).dwNextLine = 0;
}

// Tells whether the player has the prop or already wears what it gives. A bubble that has run out
// doesn't count, because bubblesOf drops it first.
bool server::hasBubbleFrom(Call& call, int prop) {
    const auto* row = tables().chat.getBubblePropCfgByID(static_cast<uint32_t>(prop));
    const BubbleList& list = chat::bubblesOf(call);
    // A prop without a row in the table can still be in the warehouse, so it is counted before the
    // row is needed.
    return Warehouse(call).count(prop) > 0 ||
           (row && std::ranges::count(std::span(list.astBubbleInfo, list.dwNum), static_cast<int>(row->dwBubbleID),
                                      &BubbleInfo::iBubbleID));
}
