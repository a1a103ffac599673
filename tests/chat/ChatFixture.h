/*
 * Gives the chat tests a player with ten speakers and lets them act for both sides. open and write
 * do what he does on the screen, while worldLine and privateLine build what the server sends and
 * pass it through comes, which answers with it as a real response. speakers goes straight to the
 * chat instead. The chat itself is shared by all tests, so each one begins by resetting it.
 */
#pragma once

#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MarketModule/Market.records.h"
#include "Classes/funcmodules/MarketModule/MarketMgr.h"
#include "data/Texts.h"
#include "engine/ui/TableView.h"
#include "tests/hud/HudFixture.h"

// A player in his town, who hears and writes.
struct ChatFixture : HudFixture {
    static constexpr uint64_t ana = 2003, ben = 2004;

    ChatFixture() {
        GuildMgr::GetInstance();
        MarketMgr::getInstance();
        chat->ResetModuleData();
        // Comes after the reset, which leaves the player without speakers.
        speakers({.iUseID = firstSpeaker, .dwNum = 1}, 10);
        startAfresh();
    }

    void open(int channel) {
        chat->showChatDialog(channel);
        ProgressManager::GetInstance()->HideProgress();  // as the server's answer does
        run(0.5f);
    }
    void write(std::string_view text) {
        // An earlier line may still be waiting for its answer, and that wait has to end before the
        // next can be sent.
        ProgressManager::GetInstance()->HideProgress();
        chat->getChatDialog()->appendTextField(text);
        press("pressSend");
        run(0.5f);
    }
    // Fills the first place with the speaker in use. The caller sets dwNum himself, and the list
    // is his copy to lose.
    static void speakers(PelkoProtocol::SpeakerList list, uint32_t left) {
        list.astSpeakerInfo[0] = {.iSpeakerID = list.iUseID, .dwSpeakerNum = left};
        chat->speakersCame(list);
    }

    static void comes(const PelkoProtocol::ChatSysGuildCSRsp& line) {
        PelkoProtocol::GuildCS_Response response;
        response.bCommand = PelkoProtocol::GUILD_CHAT_LINE;
        response.stResponse.stChatSysGuildCSRsp = line;
        answer(response);
    }
    static void worldLine(uint64_t from, std::string_view text) {
        PelkoProtocol::ChatSysGuildCSRsp line{.ullFromUid = from, .bChatSysType = PelkoProtocol::CHAT_WORLD};
        // For a line to the world this field holds the speaker and not a bubble.
        line.stData.stWorldChat.iBubbleID = firstSpeaker;
        put(line.stData.stWorldChat.szContent, text);
        comes(line);
    }
    // With ownUid as the sender it is the echo of what the player wrote, otherwise a line that he
    // gets.
    static void privateLine(uint64_t from, uint64_t to, std::string_view text) {
        PelkoProtocol::ChatSysGuildCSRsp line{.ullFromUid = from, .bChatSysType = PelkoProtocol::CHAT_PRIVATE};
        line.stData.stFriendChat.ullToUid = to;
        line.stData.stFriendChat.iBubbleID = firstBubble;
        put(line.stData.stFriendChat.szContent, text);
        comes(line);
    }

    static inline ChatMgr* const chat = ChatMgr::getInstance();
    // Taken before the constructor's body runs, so a reset has to empty this object and not
    // replace it.
    ChatData* const chats = chat->GetChatData();
};
