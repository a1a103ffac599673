// The message boards: people write on each other's boards, and answer the player when he writes on theirs.
#include "server/MessageBoard.h"

#include <algorithm>
#include <random>
#include <span>
#include <vector>

#include "Classes/funcmodules/MessageBoardModule/MessageBoard.records.h"
#include "Classes/funcmodules/VoiceModule/Media.records.h"
#include "server/Friends.h"
#include "server/Lists.h"
#include "server/MessageBoard.records.h"
#include "server/Promises.h"
#include "server/Today.h"

using namespace PelkoProtocol;
using server::Call;
using server::Daily;
using server::Today;

namespace server::messageBoard {

// Stored messages are numbered from 1001 on. The greetings made up for other people's boards have
// 1 to 24, so the two can't be mixed up when one is to be removed.
constexpr int ownIndex = 1000;
constexpr uint8_t publicKind = 1, privateKind = 2;

// They are true for everybody, in any town. A board shows 20 at once, and on the next days others: there are so
// many that who reads several boards each day seldom meets one again.
constexpr const char* greetings[] = {
    "What a lovely town you have!",
    "Thank you for keeping such a tidy shore.",
    "I waved at your houses on my way home.",
    "Do you sell planks? I need three.",
    "From my window your town looks like a postcard.",
    "See you on the dance floor!",
    "A sunny day to you, dear mayor!",
    "Where do you find the time for all this?",
    "I have grown too much corn. Want some?",
    "Greetings from the next bay.",
    "I came for a minute and stayed for an hour.",
    "Your residents wave so nicely. I waved back.",
    "If a cat asks you for milk, it is mine.",
    "I only wanted to say hello. Hello!",
    "Even the gulls are polite in your town.",
    "It rained at my place, so I came to yours.",
    "I tried to count your trees and lost count. Twice.",
    "I took the long way home, past your houses.",
    "Nobody has a better view of the sea than you.",
    "I have told all my neighbours about your town.",
    "I had a cake for you, but it was a long walk.",
    "My shoes know the way here by now.",
    "The wind has blown my hat into your town. It always did have good taste.",
    "Your streets are so clean that I walked on tiptoe.",
    "I have left you a shell. It is under the doormat.",
    "Save me a place on your bench!",
    "Your gulls and my gulls are cousins, I think.",
    "I only came to look, and I left with a smile.",
    "If you ever need a hand, I have two.",
    "Your town makes me want to tidy up mine.",
    "I hummed all the way here, and I will hum all the way home.",
    "Yours is the only town where I don't hurry.",
    "I have learned a new word from your residents. I can't spell it.",
    "I came to borrow some sugar and forgot to ask.",
    "The path to your town is the nicest part of my day.",
    "I have drawn your houses. They look like potatoes, but happy ones.",
    "Next time I will bring biscuits. Probably.",
    "Your sunsets are better than mine. How do you do that?",
    "Please tell your ducks that I am out of bread.",
    "I slept badly, but your town has cheered me up.",
    "I sat on your shore and did nothing. It was wonderful.",
    "Your town smells of summer, whatever the month.",
    "I may have left my umbrella with you. Or was it on the ferry?",
    "If you hear somebody whistling, it is me on my way to you.",
    "I got lost in your streets, and it was a pleasure.",
    "Two of my chickens want to move in with you.",
    "My aunt would like to know whether you have a room for her.",
    "I said hello to a lamp post here. It was getting dark.",
    "Don't change a thing! Well, maybe the weather.",
    "A little bird told me to come by. It was a gull.",
    "Your town looks good in the rain, too.",
    "I keep a list of good places. Yours is at the top.",
    "I waited for you on the corner. Then it was time for dinner.",
    "Somebody here makes very good soup. I followed my nose.",
    "Your front doors have such cheerful colours!",
    "I walked around your town once. My feet say twice.",
    "Your town is proof that small things matter.",
    "I have brought you some fresh air. It is everywhere now.",
    "If I ever get lost, I hope it is here.",
};
// They serve twice: as a person's answer on the player's board, and as the lines that an owner
// writes on his own board in addGreetings.
constexpr const char* answersToNotes[] = {
    "How nice of you to write! Come by again.",
    "Thank you! Your note is hanging by my window now.",
    "That made my day. See you soon!",
    "What a nice surprise! I have read it twice.",
    "I was going to write to you, too. You beat me to it!",
    "So kind of you! The kettle is always on here.",
    "Thank you! I have read it out to the whole street.",
    "Your handwriting is so much better than mine.",
    "A note from you beats any newspaper.",
    "You made me smile, and on washing day, too.",
    "Thank you for looking in! It is never too early, and never too late.",
    "The postman waited while I read your note. He liked it, too.",
    "Thank you! Now all my neighbours want a note, too.",
    "Your note came at the right moment. I was peeling onions.",
    "A whole note, just for me! Thank you.",
    "I showed your note to my cat. She purred.",
    "Thank you! I will keep this one in my hat.",
    "Next time I will write first. That is a promise.",
    "You have a gift for finding the right words.",
    "I read your note on the shore, and a gull looked over my shoulder.",
    "Lovely! Write again when you have run out of things to do.",
    "Thank you for your kind words. They go well with tea.",
    "I have folded your note into a boat. Now it is at sea.",
    "You write, and the sun comes out. How do you do that?",
};

// The span covers the filled part and points into the state itself, so changes through it stay.
// Its length is fixed when it is made: take a new one after append or remove.
std::span<MessageBoard> messagesOf(BoardState& state) {
    return {state.astMessage, state.wNumber};
}

void remove(BoardState& state, auto&& which) {
    // remove_if moves the kept messages to the front in their old order and returns the rest,
    // whose size is the number removed: of 5 messages with 2 matches, 3 stay.
    state.wNumber = static_cast<uint16_t>(state.wNumber - std::ranges::remove_if(messagesOf(state), which).size());
}

// Adds a message. When the board is full, the oldest one goes.
MessageBoard& append(BoardState& state, MessageBoard message) {
    // Messages are stored in the order in which they were added, so the oldest is the first.
    // Shifting by one drops it and frees the last place for the new one.
    if (state.wNumber == std::size(state.astMessage)) {
        std::shift_left(state.astMessage, std::end(state.astMessage), 1);
        state.wNumber--;
    }
    // The number goes on rising when messages are dropped or removed, so no number is given twice.
    // The first one is 1001.
    message.iIndex = ++state.iLastIndex;
    return state.astMessage[state.wNumber++] = message;
}

BoardState& boards(Call& call) {
    auto& state = call.player.state<BoardState>();
    // A last index of 0 means that the boards were never set up. It doesn't fall back to 0 later,
    // so a player who removes all messages doesn't get the first ones again.
    if (state.iLastIndex) return state;
    state.iLastIndex = ownIndex;
    state.bIsNew = 1;
    const auto write = [&](const char* friendsId, uint8_t kind, const char* text, bool isSecret) {
        // A secret message has sender 0, and then no person is looked up.
        MessageBoard message{.ullOwnerUid = call.player.uid(),
                             .ullSender = isSecret ? 0 : server::personWithOpenId(friendsId)->uid,
                             .dwTimeStamp = call.now,
                             .bWhisper = kind};
        put(message.szContent, text);
        append(state, message);
    };
    write("", privateKind, "Somebody likes your town a lot.", true);
    write("ben", privateKind, "Dance with me tonight?", false);
    // All three have the same time. This one is added last and so has the highest index, which
    // puts it on top when boardOf sorts.
    write("ana", publicKind, "Welcome to the bay! Visit me any time.", false);
    return state;
}

// Adds the messages that people have written on a person's board, one a day, the newest first. Each board has them
// in an order of its own.
void addGreetings(std::vector<MessageBoard>& board, Call& call, uint64_t owner) {
    constexpr int count = 24;
    std::vector<const char*> texts(std::begin(greetings), std::end(greetings)),
        answers(std::begin(answersToNotes), std::end(answersToNotes));
    // The owner's uid is the seed, so a board has the same order each time it is asked for. Both
    // shuffles draw from this one generator: swapping them would change what stands on the boards.
    std::mt19937 order(static_cast<uint32_t>(owner));
    std::ranges::shuffle(texts, order);
    std::ranges::shuffle(answers, order);
    std::vector<uint64_t> writers;
    for (const Person& person : server::people()) {
        // The owner's own lines are chosen separately below, so he mustn't turn up among the
        // guests. At least one other person is needed, as the list's size is a divisor.
        if (person.uid != owner) writers.push_back(person.uid);
    }
    for (int i = 0; i < count; i++) {
        // Everything below follows from the day's number and the owner, not from i. So a message
        // keeps its writer, text and time on the next day and just moves one place down; only its
        // index changes.
        const uint32_t day = call.now / secondsADay - static_cast<uint32_t>(i);
        const size_t line = static_cast<size_t>(owner) + day, chance = line * 5 + owner * 2;
        // One line in six is the owner's own. With owner 10007 and day 20000, line is 30007 and
        // leaves 1, so a guest writes; two days later 30009 leaves 3, and the owner does.
        const bool isAnswer = line % 6 == 3;
        MessageBoard message{.ullOwnerUid = owner,
                             .iIndex = count - i,
                             .ullSender = isAnswer ? owner : writers[chance % writers.size()],
                             .dwTimeStamp = day * secondsADay - static_cast<uint32_t>(chance % 40) * 977,
                             .bWhisper = publicKind};
        // There are more greetings than days on a board, so no greeting appears twice on it.
        // Answers come six days apart, and line / 6 then takes the next one.
        put(message.szContent, isAnswer ? answers[line / 6 % answers.size()] : texts[day % texts.size()]);
        board.push_back(message);
    }
}

std::vector<MessageBoard> boardOf(Call& call, uint64_t owner) {
    std::vector<MessageBoard> board;
    for (const MessageBoard& message : messagesOf(boards(call))) {
        // The state holds messages of several boards: the player's own, and what he has written on
        // those of others.
        if (message.ullOwnerUid == owner) board.push_back(message);
    }
    std::ranges::reverse(board);
    if (server::personWithUid(owner)) addGreetings(board, call, owner);
    // The sort is stable, so the reversal above decides between equal times: of two messages
    // written in the same second, the one added later comes first.
    std::ranges::stable_sort(board, std::greater(), &MessageBoard::dwTimeStamp);
    return board;
}

void fetch(Call& call, const MessageBoard_Request& request, MessageBoard_Response& response) {
    const FetchMessageBoardReq& wish = request.stRequestParam.stFetchMessageBoardReq;
    FetchMessageBoardRsp& answer = response.stResponseParam.stFetchMessageBoardRsp;
    const std::vector<MessageBoard> board = boardOf(call, wish.ullOwnerUid);
    answer.wTotalNumber = static_cast<uint16_t>(board.size());
    answer.wOffset = wish.wOffset;
    MessageBoardList& page = answer.stMessageBoardList;
    // An offset behind the end gives an empty page, still with the right total. Otherwise the page
    // ends when it is full or the board does.
    for (size_t i = wish.wOffset; i < board.size() && page.wNumber < std::size(page.astMessageBoard); i++)
        page.astMessageBoard[page.wNumber++] = board[i];
    // Looking at other boards leaves the sign for new messages as it is; opening his own takes it
    // away.
    if (wish.ullOwnerUid == call.player.uid()) boards(call).bIsNew = 0;
}

// Of these sentences the next one that the player doesn't have on his own board.
template <size_t count>
const char* newOnOwn(Call& call, const char* const (&texts)[count], size_t turn) {
    return server::nextOf(texts, turn, [&call](std::string_view text) {
        // True means that the sentence is taken. Only the player's own board is searched, so what
        // he has written elsewhere doesn't block a sentence.
        return std::ranges::any_of(messagesOf(boards(call)), [&](const MessageBoard& message) {
            return message.ullOwnerUid == call.player.uid() && message.szContent == text;
        });
    });
}

void answerLater(Call& call, const Person& person) {
    constexpr int thinking = 10;
    // The uid goes along with the promise and comes back as `who` in the handler below, which then
    // writes the answer.
    server::promise(call, thinking, Promise::answersOnBoard, person.uid);
}

// Keeps the promise made in answerLater. The answer is public, even when the player's note was
// private.
const Promised notes(Promise::answersOnBoard, [](Call& call, uint64_t who, int) {
    BoardState& state = boards(call);
    MessageBoard message{
        .ullOwnerUid = call.player.uid(), .ullSender = who, .dwTimeStamp = call.now, .bWhisper = publicKind};
    // The last index rises with each message, so the search for an unused sentence starts one
    // further on after every message.
    put(message.szContent, newOnOwn(call, answersToNotes, static_cast<size_t>(state.iLastIndex)));
    append(state, message);
    state.bIsNew = 1;
});

// The writer is the owner of this connection, whatever the request says.
void add(Call& call, const MessageBoard_Request& request, MessageBoard_Response& response) {
    const AddMessageBoardReq& wish = request.stRequestParam.stAddMessageBoardReq;
    const Person* const person = server::personWithUid(wish.ullReceiverUid);
    // Any value other than privateKind is stored as public, so an unknown one can't get into the
    // state.
    const bool isPrivate = wish.bWhisper == privateKind;
    // The receiver must be a known person or the player himself, and the text must not be empty.
    // Since the limit is checked in the else branch, it can't replace this refusal.
    if ((!person && wish.ullReceiverUid != call.player.uid()) || !wish.szContent[0]) {
        response.wResult = refused;
    } else if (isPrivate && !server::privateMessagesLeft(call)) {
        response.wResult = noMoreToday;
    }
    if (response.wResult) return;
    // Counted after all checks, so a refused message costs nothing, and before the answer is
    // filled, so that the number told there already includes this message: with 3 left before, the
    // game gets 2.
    if (isPrivate) Today(call).count(Daily::privateMessages);
    MessageBoard message{.ullOwnerUid = wish.ullReceiverUid,
                         .ullSender = call.player.uid(),
                         .dwTimeStamp = call.now,
                         .bWhisper = isPrivate ? privateKind : publicKind,
                         .bIsMedia = wish.bIsMedia,
                         .bIsNew = wish.bIsMedia};
    put(message.szContent, wish.szContent);
    append(boards(call), message);
    response.stResponseParam.stAddMessageBoardRsp.wMBWhisperRemainTimers =
        static_cast<uint16_t>(server::privateMessagesLeft(call));
    // There is no person when the player writes on his own board, and then nobody answers.
    if (person) answerLater(call, *person);
}

// A message can be removed by its writer or by the board's owner. All that is kept here was written by or to the
// player, so he may remove any of it.
void removeOne(Call& call, const MessageBoard_Request& request, MessageBoard_Response& response) {
    const DelMessageBoardReq& wish = request.stRequestParam.stDelMessageBoardReq;
    BoardState& state = boards(call);
    const uint16_t before = state.wNumber;
    // Greetings on other people's boards are made up for each request and not stored. So they
    // match nothing here, the number stays the same, and the request is refused.
    remove(state, [&](const MessageBoard& message) {
        return message.iIndex == wish.iIndex && message.ullOwnerUid == wish.ullOwnerUid;
    });
    response.stResponseParam.stDelMessageBoardRsp.iIndex = wish.iIndex;
    if (state.wNumber == before) response.wResult = refused;
}

void removeAll(Call& call, const MessageBoard_Request&, MessageBoard_Response&) {
    // What the player has written on other people's boards stays.
    remove(boards(call), [&](const MessageBoard& message) { return message.ullOwnerUid == call.player.uid(); });
}

void heard(Call& call, const MessageBoard_Request& request, MessageBoard_Response&) {
    // This request gets no answer, so an index that isn't found simply changes nothing.
    call.isAnswered = false;
    for (MessageBoard& message : messagesOf(boards(call))) {
        if (message.iIndex == request.stRequestParam.stSetReadMessageBoardReq.iIndex &&
            message.ullOwnerUid == call.player.uid())
            message.bIsNew = 0;
    }
}

// --- Voice messages. Their sound is kept in the file store.

void storeKey(Call& call, const Media_Request&, Media_Response& response) {
    constexpr uint32_t loopback = 0x7f000001;
    MediaAuthKeyRsp& key = response.stResponseParam.stMediaAuthKeyRsp;
    put(key.szMediaAuthKey, "key of " + std::to_string(call.player.uid()));
    key.dwExpireTime = call.now + secondsADay;
    // The single address in the list is the loopback one: sound goes to the very machine that
    // asks.
    key.mediaFrontIP[key.bFrontIPNumber++] = loopback;
}

void fileKey(Call& call, const Media_Request& request, Media_Response& response) {
    MediaFileKeyGetRsp& key = response.stResponseParam.stMediaFileKeyGetRsp;
    // Must be set before the key is put together, which ends with it.
    key.iSeq = request.stRequestParam.stMediaFileKeyGetReq.iSeq;
    // Player 7 gets "7-5000-2" for number 2 at time 5000. The uid keeps players apart, the number
    // keeps apart the files of one second.
    put(key.szMediaFileKey,
        std::to_string(call.player.uid()) + "-" + std::to_string(call.now) + "-" + std::to_string(key.iSeq));
}

const Answer answers[] = {{MESSAGE_BOARD_FETCH, fetch},      {MESSAGE_BOARD_ADD, add},
                          {MESSAGE_BOARD_DELETE, removeOne}, {MESSAGE_BOARD_DELETE_ALL, removeAll},
                          {MESSAGE_BOARD_SET_READ, heard},   {MEDIA_AUTH_KEY, storeKey},
                          {MEDIA_FILE_KEY, fileKey}};

// When nobody has written for some time, a friend leaves a message.
void friendsWrite(Call& call) {
    BoardState& state = boards(call);
    constexpr uint32_t pause = 40 * 3600, anHour = 3600;
    const auto isRecent = [&call](const MessageBoard& message) {
        return message.ullOwnerUid == call.player.uid() && message.dwTimeStamp + pause > call.now;
    };
    // At most one such message a day, and none while anything on the player's own board is younger
    // than 40 hours. The first three messages count too, so a new town stays quiet until they are
    // that old.
    if (Today(call).times(Daily::linesFromFriends) || std::ranges::any_of(messagesOf(state), isRecent)) return;
    Today(call).count(Daily::linesFromFriends);
    MessageBoard message{.ullOwnerUid = call.player.uid(),
                         .ullSender = server::nextFriend(call).uid,
                         .dwTimeStamp = call.now - anHour,
                         .bWhisper = publicKind};
    // Each day the search starts five sentences further on.
    put(message.szContent, newOnOwn(call, greetings, dayOf(call) * 5));
    append(state, message);
    state.bIsNew = 1;
}

}  // namespace server::messageBoard

// The game gets this answer with the town's data at each login.
bool server::hasNewMessages(Call& call) {
    // Comes first, so that a message left just now already counts in the answer.
    messageBoard::friendsWrite(call);
    return messageBoard::boards(call).bIsNew;
}

int server::privateMessagesLeft(Call& call) {
    return Today(call).left(Daily::privateMessages, dailyLimits::privateMessages);
}
