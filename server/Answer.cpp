#include "server/Answer.h"

#include <algorithm>
#include <map>
#include <string_view>

#include "protocol/login/Login.records.h"
#include "server/Renown.h"

using PelkoProtocol::CSMSG;
using PelkoProtocol::CSMSGBODY;

namespace server {

namespace {

using Key = std::pair<uint16_t, int>;
auto& learntAnswers() {
    static std::map<Key, std::function<void(Call&)>> answers;
    return answers;
}

const records::Layout* bodyOf(uint16_t messageId) {
    const auto arm = std::ranges::find(CSMSGBODY::layout.arms, messageId, &records::Arm::selector);
    return arm == CSMSGBODY::layout.arms.end() ? nullptr : arm->field.record;
}

// The field that holds the sub-command: the selector of the first union, or else the field with the usual name.
const records::Field* commandOf(const records::Layout& layout) {
    const auto oneOf = std::ranges::find_if(layout.fields, [](auto& field) { return field.oneOf != nullptr; });
    if (oneOf != layout.fields.end()) return &layout.fields[oneOf->governor];
    const auto usual = std::ranges::find(layout.fields, std::string_view("[bCommand]"), &records::Field::name);
    return usual == layout.fields.end() ? nullptr : &*usual;
}

int commandIn(const CSMSG& request) {
    const records::Layout* layout = bodyOf(request.stHead.wMsgID);
    const records::Field* command = layout ? commandOf(*layout) : nullptr;
    return command ? request.stBody.room[command->offset] : anyCommand;
}

// Prepares the answer as an empty success. False for a message that gets no answer, such as a notice to the
// server.
bool prepare(const CSMSG& request, int command, CSMSG& answer) {
    const uint16_t id = request.stHead.wMsgID + 1;
    const records::Layout* layout = bodyOf(id);
    if (!layout || !std::string_view(layout->name).ends_with("Response")) return false;
    answer.stHead.wMsgID = id;
    answer.stBody.construct(id);
    const records::Field* echo = commandOf(*layout);
    if (!echo || command == anyCommand) return true;
    answer.stBody.room[echo->offset] = static_cast<uint8_t>(command);
    for (const records::Field& field : layout->fields) {
        if (field.oneOf) records::construct(*field.oneOf, command, answer.stBody.room + field.offset);
    }
    return true;
}

}  // namespace

void Answer::add(uint16_t messageId, int command, std::function<void(Call&)> function) {
    learntAnswers()[{messageId, command}] = std::move(function);
}

CSMSG& Call::emptyNotice(uint16_t messageId) {
    static CSMSG notice;
    ZeroMessage(notice);
    notice.stHead.wMsgID = messageId;
    return notice;
}

bool answer(Call& call) {
    const int command = commandIn(call.request);
    call.isAnswered = prepare(call.request, command, call.answer);
    for (const int key : {command, anyCommand}) {
        const auto learnt = learntAnswers().find({call.request.stHead.wMsgID, key});
        if (learnt == learntAnswers().end()) continue;
        learnt->second(call);
        break;
    }
    // Any request may have changed the town's prosperity, so it is counted anew. Not at a login, whose answer
    // tells it, nor before the player has a town.
    if (call.request.stHead.wMsgID != PelkoProtocol::Loginout_Request::messageId && hasTown(call.player)) {
        countProsperity(call);
        residentsMoveIn(call);
    }
    return call.isAnswered;
}

}  // namespace server
