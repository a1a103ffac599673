// The pictures that show what is going on these days. `iImageLoadCount` is a part of a picture's name: it rises
// when an activity gets a new picture.
#include "protocol/login/Login.records.h"
#include "server/Answer.h"

using namespace PelkoProtocol;

namespace server::notices {

void notices(Call&, const Loginout_Request&, Loginout_Response& response) {
    GetNoticeResponse& told = response.stLoginoutResponseParam.stGetNoticeResponse;
    constexpr int activities = 3, harvest = 1;
    for (int id = 1; id <= activities; ++id)
        told.astActivityNoticeInfo[told.bNumber++] = {.iActivityID = id, .iImageLoadCount = id == harvest ? 2 : 1};
}

const Answer answers[] = {{LOGINOUT_NOTICE, notices}};

}  // namespace server::notices
