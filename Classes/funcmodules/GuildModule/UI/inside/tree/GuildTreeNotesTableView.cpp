/*
 * Turns each note of the log into one line of text. setData() looks up the player by the note's
 * uid and shortens the name, and lineOf() chooses the sentence by the note's kind, with watering()
 * supplying the words for a watering from two config tables.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/tree/GuildTreeNotesTableView.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/Texts.h"
#include "data/tables/GuildTreeWaterConfigData.h"
#include "data/tables/GuildWaterGoldConfigData.h"

namespace {

// The note holds just the id of the way of watering. The way's growth then serves as the key for
// the gold, so the two lookups have to run in this order.
std::string watering(const notesInfo& note) {
    constexpr int text = 293;
    const auto* const way = config<GuildTreeWaterConfigData>().GetGuildTreeWaterCfgByWaterID(note.waterId);
    // An unknown way gives no words, and the line shrinks to the player's name in brackets.
    if (!way) return "";
    const auto* const gold = config<GuildWaterGoldConfigData>().GetGuildWaterGoldCfgByExp(way->dwTreeExp);
    // Growth without a row in the gold table counts as 0 gold.
    return gameText(text, {inSentence(way->szName), way->dwTreeExp, gold ? gold->dwGold : 0});
}

std::string lineOf(const notesInfo& note, const std::string& name) {
    constexpr int packet = 294, nextPacket = 571, bestPacket = 573;
    // Shared by the kinds that tell of something received; they differ only in the number of the
    // text. The amount is passed twice, once to be shown and once for the wording of the item's
    // name.
    const auto gain = [&](int text) {
        return gameText(text, {note.value, PelkoUtil::getNameInSentence(note.itemType, note.value)});
    };
    const std::string player = "[" + name + "]";
    const auto says = [&](const std::string& what) { return engine::formatText("%s%s", {player, what}); };
    switch (note.kind) {
        case notesInfo::watering:
            return says(watering(note));
        case notesInfo::taken:
            return says(gain(packet));
        case notesInfo::best:
            return says(gain(bestPacket));
        case notesInfo::nextPacket:
            // This text takes the name as a parameter, so the line is not put behind the bracketed
            // player as in the other cases.
            return gameText(nextPacket, {name, note.value});
    }
    // Reached for a kind not listed above: the line then shows the player alone.
    return player;
}

}  // namespace

const LayoutBinding GuildTreeNotesItem::layout{"panelGuild_treeTodayLogItem_layer",
                                               "UI/Guild/Tree/panelGuild_treeTodayLogItem.ccbi",
                                               {member<&GuildTreeNotesItem::tf>("tf")},
                                               {}};

void GuildTreeNotesItem::setData(const notesInfo& note) {
    constexpr int widest = 14, cutAt = 10;
    const auto* const player = HeadMgr::getInstance()->getPlayerInfo(note.uid);
    // While the player's details are not known the line stays empty, which also clears the text of
    // a cell used before.
    tf->setText(player ? lineOf(note, PelkoUtil::restrictStr(player->szRoleName, widest, cutAt)) : "");
}

bool GuildTreeNotesTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {850, 30}, .direction = engine::Direction::vertical});
}
