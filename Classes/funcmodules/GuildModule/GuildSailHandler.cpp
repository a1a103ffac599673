/*
 * Passes the server's answers about the guild's sailing on to `fleet()`, with one row for each
 * command. Each row that carries data reads the arm of `stResponseParam` that belongs to its
 * command, so the two have to be changed together. The rows for the state and for enrolling also
 * ask `asked.isHere()`, since their answers open windows by themselves.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/GuildModule/GuildSail.records.h"
#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"

using namespace PelkoProtocol;

namespace {

using GuildSailHandler = Answers<Sail_Response>;

const GuildSailHandler answers{
    .rows = {{SAIL_GUILD_STATE,
              [](const Sail_Response& answer, const Asked& asked) {
                  if (asked.isHere())
                      fleet()->onFetchSailStateRsp(answer.stResponseParam.arm<SailGuildStateRsp>());
              }},
             {SAIL_GUILD_ENROLL,
              [](const Sail_Response&, const Asked& asked) {
                  // When this is false, the mark for news stays as well, because
                  // `onEnrollGuildSailRsp` is what clears it.
                  if (asked.isHere()) fleet()->onEnrollGuildSailRsp();
              }},
             {SAIL_GUILD_PLAYERS,
              [](const Sail_Response& answer) {
                  fleet()->onFetchEnrolledListRsp(answer.stResponseParam.arm<SailGuildPlayerRsp>());
              }},
             {SAIL_GUILD_SHIPS,
              [](const Sail_Response& answer, const Asked& asked) {
                  // The player whose ships were asked for is read from the request, so that the
                  // manager can compare him with the one now shown.
                  fleet()->onFetchShipListRsp(
                      asked.request<Sail_Request>().stRequestParam.arm<SailGuildShipReq>().ullUid,
                      answer.stResponseParam.arm<SailGuildShipRsp>());
              }},
             {SAIL_GUILD_POINT,
              [](const Sail_Response& answer) {
                  fleet()->onFetchSailMapInfoRsp(answer.stResponseParam.arm<SailGuildPointRsp>());
              }},
             {SAIL_GUILD_LOG,
              [](const Sail_Response& answer) {
                  fleet()->onFetchSailLogRsp(answer.stResponseParam.arm<SailGuildLogRsp>());
              }},
             {SAIL_GUILD_REWARD, [](const Sail_Response& answer) {
                  fleet()->onGetRewardRsp(answer.stResponseParam.arm<SailGuildRewardRsp>());
              }}}};

}  // namespace
