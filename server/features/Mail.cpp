// Letters from friends and the town hall, and what they bring.
#include "server/Mail.h"

#include <algorithm>
#include <span>

#include "server/Attributes.h"
#include "server/Mail.records.h"
#include "server/People.h"
#include "server/Tables.h"
#include "server/Town.h"

using namespace PelkoProtocol;
using server::Call;
using server::MailKind;

namespace server::mail {

constexpr int capacityParameter = 49;

std::span<Mail> mailsOf(Mailbox& box) {
    return {box.astMail, box.wNumber};
}

// Expects a free place at the end of the array: it raises wNumber without a check, and sendMail
// counts the places beforehand. The newest letter is always at index 0 and has the highest
// dwIndex. Things beyond the size of astItem are dropped here, so sendMail splits longer lists
// first.
void putInFront(Mailbox& box, MailKind kind, uint64_t from, std::span<const tagGeneralThing> things) {
    std::shift_right(box.astMail, box.astMail + ++box.wNumber, 1);
    Mail& mail = box.astMail[0];
    mail = {.dwIndex = ++box.dwLastIndex, .ullSender = from, .wType = static_cast<uint16_t>(kind)};
    for (const auto& thing : things.first(std::min(things.size(), std::size(mail.astItem))))
        mail.astItem[mail.bNumber++] = {.iItemID = thing.dwItemID, .iItemNumber = thing.dwItemNum};
    if (mail.bNumber) mail.dwSpecialID = static_cast<uint32_t>(mail.astItem[0].iItemID);
}

// The letters that a new player finds.
void begin(Mailbox& box) {
    struct Letter {
        MailKind kind;
        int sender;  // a place in the list of people; below 0, the game's table names the sender
        std::vector<tagGeneralThing> things;
    };
    const Letter letters[] = {
        {MailKind::townHall, -1, {{1, 100}, {3, 5}}},    {MailKind::danceInvitation, -1, {}},
        {MailKind::townHall, -1, {{211002, 2}, {3, 5}}}, {MailKind::present, 2, {{213002, 2}}},
        {MailKind::present, 0, {{211001, 5}, {1, 20}}},  {MailKind::townHall, -1, {{4, 2}}},
        {MailKind::welcome, -1, {{260001, 1}}}};
    // Each letter goes in front of the one before, so the last of the list, the welcome, ends up
    // on top.
    for (const Letter& letter : letters) {
        const uint64_t from = letter.sender < 0 ? 0 : server::people()[static_cast<size_t>(letter.sender)].uid;
        putInFront(box, letter.kind, from, letter.things);
    }
}

Mailbox& boxOf(Call& call) {
    return call.player.state<Mailbox>(begin);
}

void count(Call& call, const Mail_Request&, Mail_Response& response) {
    response.stResponseParam.stFetchMailNewRsp.wTotalNumber = boxOf(call).wNumber;
}

void fetch(Call& call, const Mail_Request& request, Mail_Response& response) {
    const std::span mails = mailsOf(boxOf(call));
    // An offset past the end is cut to the number of letters, so that the subtraction below can't
    // wrap around. With 12 letters and offset 20, the answer has offset 12 and an empty page.
    const size_t offset = std::min<size_t>(request.stRequestParam.stFetchMailReq.wOffset, mails.size());
    FetchMailRsp& answer = response.stResponseParam.stFetchMailRsp;
    answer.wTotalNumber = static_cast<uint16_t>(mails.size());
    answer.wOffset = static_cast<uint16_t>(offset);
    MailList& page = answer.stMailList;
    page.bNumber = static_cast<uint8_t>(std::min(mails.size() - offset, std::size(page.astMail)));
    std::copy_n(mails.begin() + static_cast<std::ptrdiff_t>(offset), page.bNumber, page.astMail);
}

// Gives the player what the letter brings, and throws the letter away. False when there is no such letter, or no
// room for what it brings.
bool take(Call& call, Belongings& belongings, uint32_t index, DelMailRsp& taken) {
    Mailbox& box = boxOf(call);
    const std::span mails = mailsOf(box);
    const auto place = std::ranges::find(mails, index, &Mail::dwIndex);
    if (place == mails.end()) return false;
    // A copy, because the shift below overwrites this place in the box, while the things are still
    // needed afterwards.
    const Mail mail = *place;
    const std::span things(mail.astItem, mail.bNumber);
    int size = 0;
    for (const Item& thing : things) {
        const auto* material = server::tables().materials.getMaterialConfigByID(thing.iItemID);
        if (material && !material->bNoSpace) size += thing.iItemNumber;
    }
    // Only things with a row in the table and without bNoSpace count. A letter that brings none of
    // those can be taken even when no room is left.
    if (size && size > belongings.room()) return false;
    // The letter must be gone before its things are added: a letter that arrives meanwhile moves
    // the whole box, and `place` would then point to another one.
    std::shift_left(place, mails.end(), 1);
    --box.wNumber;
    for (const Item& thing : things) belongings.add(thing.iItemID, thing.iItemNumber);  // may bring another letter
    taken = {.dwIndex = index, .bNumber = mail.bNumber};
    std::ranges::copy(things, taken.astItem);
    return true;
}

void removeOne(Call& call, const Mail_Request& request, Mail_Response& response) {
    Belongings belongings(call);
    const uint32_t index = request.stRequestParam.stDelMailReq.dwIndex;
    // The same result stands for a letter that doesn't exist and for one that finds no room.
    if (!take(call, belongings, index, response.stResponseParam.stDelMailRsp)) response.wResult = warehouseIsFull;
    belongings.tellChanges();
}

void removeMany(Call& call, const Mail_Request& request, Mail_Response& response) {
    Belongings belongings(call);
    const DelMutiMailReq& list = request.stRequestParam.stDelMutiMailReq;
    DelMailRsp taken;
    int count = 0;
    // Letters are taken one by one, so one that doesn't fit doesn't stop those after it. If two of
    // three can be taken, count is 2 and the result stays without an error; only a list from which
    // nothing was taken gets one.
    for (const DelMailReq& mail : std::span(list.astMails, list.wNumber))
        count += take(call, belongings, mail.dwIndex, taken);
    if (list.wNumber && !count) response.wResult = warehouseIsFull;
    belongings.tellChanges();
}

const Answer answers[] = {
    {MAIL_COUNT, count}, {MAIL_FETCH, fetch}, {MAIL_DELETE, removeOne}, {MAIL_DELETE_MANY, removeMany}};

}  // namespace server::mail

void server::sendMail(Call& call, MailKind kind, uint64_t from, const std::vector<tagGeneralThing>& things) {
    constexpr int keptForTheTown = 10;  // rewards must not come unseen because the box is full of thanks
    Mailbox& box = mail::boxOf(call);
    // A sender of 0 is the town and may use the whole box; letters from people stop ten places
    // earlier. With a parameter of 50, people fill it up to 40 letters and the town up to 50.
    const int places =
        tables().parameters.getParaConfigByID(mail::capacityParameter) - (from ? keptForTheTown : 0);
    // With no place left, the things go straight to the player, without a letter or a notice.
    if (box.wNumber >= places) return give(call, things);
    const size_t fitting = std::min(things.size(), std::size(Mail{}.astItem));
    const auto rest = things.begin() + static_cast<std::ptrdiff_t>(fitting);
    mail::putInFront(box, kind, from, {things.begin(), rest});
    // What doesn't fit goes into further letters, and each of them checks the places again, so the
    // last things may still be given directly. Only the letter that takes the end of the list
    // sends the notice.
    if (rest != things.end()) return sendMail(call, kind, from, {rest, things.end()});
    Mail_Response notice{.bCommand = MAIL_COUNT};
    notice.stResponseParam.stFetchMailNewRsp.wTotalNumber = box.wNumber;
    call.tell(notice);
}

// Adds up equal things first, so that they take fewer places in the letter: {1, 5}, {3, 2}, {1, 4}
// become {1, 9}, {3, 2}. An empty list sends nothing.
void server::sendLeftBehind(Call& call, const std::vector<tagGeneralThing>& things) {
    std::vector<tagGeneralThing> summed;
    for (const auto& thing : things) {
        const auto same = std::ranges::find(summed, thing.dwItemID, &tagGeneralThing::dwItemID);
        if (same == summed.end())
            summed.push_back(thing);
        else
            same->dwItemNum += thing.dwItemNum;
    }
    if (!summed.empty()) sendMail(call, MailKind::leftBehind, 0, summed);
}

void server::comesBack(Call& call) {
    call.player.state<Presence>().dwSince = call.now;
}

// Gold and hearts earned before the time that comesBack noted are gathered in one letter;
// everything else is given at once. Earning 30 gold, 5 hearts and 20 gold while away makes one
// letter with 50 gold and 5 hearts. Once that letter is taken, the next such earning starts a new
// one.
void server::giveEarned(Call& call, uint32_t when, int id, int count) {
    if (count <= 0) return;
    const bool isForLetter = id == gold || id == hearts;
    if (!isForLetter || when >= call.player.state<Presence>().dwSince) return give(call, id, count);
    const std::span mails = mail::mailsOf(mail::boxOf(call));
    const auto letter = std::ranges::find(mails, static_cast<uint16_t>(MailKind::earnedAway), &Mail::wType);
    if (letter == mails.end()) return sendMail(call, MailKind::earnedAway, 0, {{id, count}});
    Item* const end = letter->astItem + letter->bNumber;
    Item* const same = std::find_if(letter->astItem, end, [id](const Item& item) { return item.iItemID == id; });
    // `end` is the first free place, so after this line `same` points to the new entry, whose
    // number starts at 0. A letter of this kind holds two entries at most, since only gold and
    // hearts get here.
    if (same == end) letter->astItem[letter->bNumber++] = {.iItemID = id};
    same->iItemNumber += count;
}
