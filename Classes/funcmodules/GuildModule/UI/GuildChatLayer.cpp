/*
 * Puts the guild's board on the HUD of the current scene, with the list of lines for members and
 * another group for players without a guild. Opening it moves the panel to that HUD, scrolls to
 * the newest line and clears the mark for unread ones.
 */
#include "Classes/funcmodules/GuildModule/UI/GuildChatLayer.h"

#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/UI/GuildChatTableView.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"

const LayoutBinding GuildChatLayer::layout{
    "panelBoardLayer",
    "UI/Guild/panelBoard.ccbi",
    {member<&GuildChatLayer::chatHolder>("chatHolder"), member<&GuildChatLayer::defaultGroup>("defaultGroup")},
    {button<&GuildChatLayer::pressClose>("pressClose"), button<&GuildChatLayer::pressChatInput>("pressChatInput"),
     button<&GuildChatLayer::pressOpenGuild>("pressOpenGuild")}};

void GuildChatLayer::_initUI() {
    AbstractPanel::_initUI();
    lines_ = ListLayer::createIn<GuildChatTableView>(chatHolder);
}

void GuildChatLayer::show(bool shows) {
    constexpr int aboveHud = 100;
    if (!shows) {
        // Closing may be called when the panel isn't open, and must not stop a recording then.
        if (isShowing()) VoiceMgr::getInstance()->stopRecording();
        return AbstractPanel::show(false);
    }
    engine::Node* const hud = ChatDialog::hudOfScene();
    // Without a HUD there is nothing to hold the panel, so it stays closed and the unread mark
    // remains.
    if (!hud) return;
    setHolder(hud);
    AbstractPanel::show(true);
    setZ(aboveHud);
    lines_->showNewest();
    UpdateChatList(false);
    guilds()->SetGuildBoardNew(false);
    guilds()->CheckBoardMsg();
}

void GuildChatLayer::UpdateChatList(bool olderCame) {
    const bool isMember = guilds()->IsInGuild();
    chatHolder->setVisible(isMember);
    defaultGroup->setVisible(!isMember);
    // The list is renewed for members only.
    if (isMember) lines_->update(olderCame);
}

void GuildChatLayer::pressChatInput() {
    board()->ShowMsbAddDialog(true, 0, 0, false, true);
}

void GuildChatLayer::pressOpenGuild() {
    guilds()->showGuildDialog(true, true);
    show(false);
}
