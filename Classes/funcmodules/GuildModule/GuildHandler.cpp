#include "Classes/funcmodules/GuildModule/GuildHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

const Answers<GuildCS_Response> answers{
    .rows = {{GUILD_BOARD_WRITE},
             {GUILD_BOARD_FETCH,
              [](auto& answer) {
                  GuildMgr::GetInstance()->boardCame(answer.stResponse.stSceneChatListGuildCSRsp);
              }}},
    .isShared = true};

// Lines come at any time. Only the player's own one is what he waits for, or its refusal.
void chatLineCame(const GuildCS_Response& answer) {
    const ChatSysGuildCSRsp& line = answer.stResponse.stChatSysGuildCSRsp;
    if (line.ullFromUid == UserData::g_UserId) AnswerSteps::endWaiting();
    ChatMgr::getInstance()->processChatSysGuildCSRsp(line);
}

const Answers<GuildCS_Response> lines{
    .rows = {{GUILD_NOTIFY_BOARD,
              [](auto& answer) {
                  GuildMgr::GetInstance()->boardLineCame(
                      answer.stResponse.stNotifySceneChatGuildCSRsp.stSceneChat);
              }},
             {GUILD_CHAT_LINE, chatLineCame},
             {GUILD_NOTIFY_WORLD_CHAT,
              [](auto& answer) {
                  ChatMgr::getInstance()->processWorldChatPackRsp(answer.stResponse.stWorldChatPackRsp);
              }}},
    .refused =
        [](const GuildCS_Response&, const Asked&) {
            AnswerSteps::endWaiting();
            return Refusal::tell;
        },
    .isWaitedFor = false,
    .isShared = true};

}  // namespace

GuildHandler::GuildHandler() {
    messageIds = {GuildCS_Response::messageId};
}

void GuildHandler::HanderMessage(const CSMSG* msg) {
    answers.take(msg);
    lines.take(msg);
}
