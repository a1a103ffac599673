#include "server/Attributes.h"

#include "protocol/Notices.records.h"

using namespace PelkoProtocol;

void server::addToAttribute(Call& call, int id, int by) {
    int32_t& value = attribute(call.player, id);
    value += by;
    static CSMSG notice;
    ZeroMessage(notice);
    notice.stHead.wMsgID = BaseInfo_Notify::messageId;
    auto& change = notice.body<BaseInfo_Notify>();
    change.bUcNumber = 1;
    change.astOneBaseInfo[0] = {.iBaseInfoType = id, .iBaseInfoValue = value};
    call.notify(notice);
}
