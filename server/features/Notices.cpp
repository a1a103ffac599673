// The pictures that show what is going on these days. `iImageLoadCount` is a part of a picture's name: it rises
// when an activity gets a new picture.
#include <array>

#include "data/ParameterNumbers.h"
#include "protocol/login/Login.records.h"
#include "server/Attributes.h"
#include "server/Notices.records.h"
#include "server/Tables.h"

using namespace PelkoProtocol;

namespace server::notices {

constexpr std::array<uint8_t, 3> pictures{2, 1, 1};  // of the activities 1 to 3

// Only those that the player hasn't seen yet.
void notices(Call& call, const Loginout_Request&, Loginout_Response& response) {
    GetNoticeResponse& told = response.stLoginoutResponseParam.stGetNoticeResponse;
    const SeenNotices& seen = call.player.state<SeenNotices>();
    for (size_t i = 0; i < pictures.size(); ++i) {
        if (seen.abPicture[i] != pictures[i])
            told.astActivityNoticeInfo[told.bNumber++] = {.iActivityID = static_cast<int>(i) + 1,
                                                          .iImageLoadCount = pictures[i]};
    }
}

// The game asks for pages when it has the pictures, which it shows from a level on.
void pages(Call& call, const Loginout_Request&, Loginout_Response&) {
    const int pictureLevel = tables().parameters.getParaConfigByID(parameters::activityPictureLevel);
    if (attribute(call.player, level) < pictureLevel) return;
    std::ranges::copy(pictures, call.player.state<SeenNotices>().abPicture);
}

const Answer answers[] = {{LOGINOUT_NOTICE, notices}, {LOGINOUT_AD_URL, pages}};

}  // namespace server::notices
