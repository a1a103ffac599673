/*
 * Feeds the guild's lines to the list of chat bubbles and asks for older ones when the top is
 * reached.
 */
#include "Classes/funcmodules/GuildModule/UI/GuildChatTableView.h"

#include "Classes/funcmodules/GuildModule/GuildMgr.h"

namespace {

const std::vector<GuildChatData>& lines() {
    return GuildMgr::GetInstance()->GetGuildData()->GetChatMessage();
}

}  // namespace

int GuildChatTableView::cellCount() {
    return static_cast<int>(lines().size());
}

ChatLine GuildChatTableView::lineAt(int row) {
    // The data has the newest line first, the list has it last. Of 10 lines, row 0 shows index 9
    // and row 9 index 0.
    const GuildChatData& entry = lines()[lines().size() - 1 - static_cast<size_t>(row)];
    return {.from = entry.isEvent() ? 0 : entry.fromUid,
            .isVoice = entry.kind == PelkoProtocol::GUILD_LINE_VOICE,
            .bubbleId = firstBubble,
            .text = guilds()->boardText(entry),
            .height = entry.height,
            .time = entry.time,
            .isOfGuild = true};
}

void GuildChatTableView::update(bool olderCame) {
    // Passes on how many lines were added: from 20 to 30 makes 10. `count_` must change only
    // afterwards.
    ChatBubbleList::update(olderCame ? cellCount() - count_ : 0);
    count_ = cellCount();
}

void GuildChatTableView::scrollViewDidStop(engine::ScrollView* view) {
    ChatBubbleList::scrollViewDidStop(view);
    if (cellCount() && getTableView()->firstVisibleRow() == 0) guilds()->SendSceneChatListGuildCSReq();
}
