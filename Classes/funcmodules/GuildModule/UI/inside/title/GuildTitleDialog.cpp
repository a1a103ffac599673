/*
 * Lists the sets of titles a guild can give its members and lets the guild's creator pick one.
 * allSets() joins the sets from the config table with the guild's own set; GuildTitleTableView
 * keeps that list together with the id of the marked set, and GuildTitleItem draws one set. A
 * press on a set travels back through the callback given in fillCell() to choose(), which moves
 * the mark without telling the server. The request goes out from _onOK(), when the marked id
 * differs from the one the guild has.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/title/GuildTitleDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/UserData.h"
#include "data/tables/GuildConfigData.h"
#include "engine/core/Format.h"
#include "engine/draw/Sprite.h"

namespace {

// All sets of titles: the ready ones, and last the guild's own.
std::vector<TitleSet> allSets() {
    std::vector<TitleSet> sets;
    // The names are copied from the range of the first bTitleNum entries of aszTitle, so a row
    // with bTitleNum 4 gives a set of four names.
    for (const tagGuildTitle_Client& row : config<GuildConfigData>().getGuildTitleCfgs())
        sets.push_back({row.dwID, {row.aszTitle, row.aszTitle + row.bTitleNum}});
    // The own set keeps the default id 0, by which the cells and canBeChosen() tell it from the
    // ready ones. It is added even when the guild has named no titles; its list of names is then
    // empty.
    TitleSet own;
    const PelkoProtocol::GuildTitleInfo& titles = guildData()->getGuildTitleInfo();
    for (int index = 0; index < titles.bTitleCount; ++index)
        own.names.push_back(guilds()->getSelfTitleName(index));
    sets.push_back(own);
    return sets;
}

}  // namespace

// --- A set.

const LayoutBinding GuildTitleItem::layout{
    "panelGuild_familyNameItemLayer",
    "UI/Guild/panelGuild_familyNameItem.ccbi",
    {member<&GuildTitleItem::customLayer>("customLayer"), member<&GuildTitleItem::settingBg>("settingBg"),
     member<&GuildTitleItem::iconSelect>("iconSelect"), member<&GuildTitleItem::iconHolder>("iconHolder"),
     member<&GuildTitleItem::btnSelect>("btnSelect"), member<&GuildTitleItem::tfName1>("tfName1"),
     member<&GuildTitleItem::tfName2>("tfName2"), member<&GuildTitleItem::tfName3>("tfName3"),
     member<&GuildTitleItem::tfName4>("tfName4"), member<&GuildTitleItem::tfName5>("tfName5"),
     member<&GuildTitleItem::tfName6>("tfName6")},
    {button<&GuildTitleItem::_onSelect>("pressSelect"), button<&GuildTitleItem::_onCustom>("pressCustom")}};

// Sets each part of the cell anew, as the cell may have shown another set before. The chosen set
// has its button disabled and its mark shown, the own set (id 0) shows customLayer, and a set
// without names shows settingBg.
void GuildTitleItem::setData(const TitleSet& set, bool isChosen) {
    btnSelect->setEnabled(!isChosen);
    iconSelect->setVisible(isChosen);
    customLayer->setVisible(!set.id);
    settingBg->setVisible(set.names.empty());
    engine::Label* const labels[guildTitles] = {tfName1, tfName2, tfName3, tfName4, tfName5, tfName6};
    // Runs over the labels and not the names: with four names, labels 5 and 6 are emptied instead
    // of keeping old text, and names past the sixth are left out.
    for (size_t index = 0; index < guildTitles; ++index)
        labels[index]->setText(index < set.names.size() ? set.names[index] : "");
    showPicture(set.id);
}

void GuildTitleItem::showPicture(int set) {
    // Must come before the early returns, or a cell filled again for the own set would keep the
    // picture of its former set.
    iconHolder->removeAllChildren();
    if (!set) return;
    engine::Sprite* const picture =
        engine::Sprite::create(engine::formatText("icon/panelGuild_familyNameItem_%d.png", {set}));
    // Without a picture for this id the holder stays empty.
    if (!picture) return;
    const engine::Size room = iconHolder->contentSize(), size = picture->contentSize();
    // The smaller ratio makes the whole picture fit and keeps its proportions: a 200 by 100
    // picture in a 100 by 100 holder gets min(0.5, 1) = 0.5.
    picture->setScale(std::min(room.width / size.width, room.height / size.height));
    picture->setPosition({room.width / 2, room.height / 2});
    iconHolder->addChild(picture);
}

void GuildTitleItem::_onSelect() {
    selected_();
}
void GuildTitleItem::_onCustom() {
    if (guilds()->IsGuildCreater()) guilds()->ShowGuildTtileEditDialog(true);
}

// --- All sets.

bool GuildTitleTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {145, 410}, .grid = false});
}

void GuildTitleTableView::setData() {
    sets_ = allSets();
    chosen_ = guildData()->GetGuildTitleID();
    reload();
}

void GuildTitleTableView::fillCell(engine::TableCell* cell, int row) {
    auto* const item = static_cast<GuildTitleItem*>(cell);
    const TitleSet& set = sets_[static_cast<size_t>(row)];
    item->setData(set, set.id == chosen_);
    // Captures the row and not the set, because setData() replaces sets_ and a reference into the
    // old list would dangle. The callback is set again at each filling, so it fits the row the
    // cell now shows.
    item->whenSelected([this, row] { choose(row); });
}

// Reached both from the button of a set and from a touch on its cell, so the checks stand here and
// not in the cell. Other members can look but not move the mark, and an own set without names is
// refused. The choice stays in chosen_ until OK is pressed.
void GuildTitleTableView::choose(int row) {
    const TitleSet& set = sets_[static_cast<size_t>(row)];
    if (!guilds()->IsGuildCreater() || !set.canBeChosen()) return;
    chosen_ = set.id;
    refresh();
}

// --- The window.

const LayoutBinding GuildTitleDialog::layout{
    "panelGuild_familyName_layer",
    "UI/Guild/panelGuild_familyName.ccbi",
    {member<&GuildTitleDialog::itemHolder>("itemHolder"), member<&GuildTitleDialog::btnHelp>("btnHelp")},
    {button<&GuildTitleDialog::_pressHelp>("pressHelp"), button<&GuildTitleDialog::_onOK>("pressOk")},
    &AbstractDialog::layout};

void GuildTitleDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<GuildTitleTableView>(itemHolder);
}

void GuildTitleDialog::_onOK() {
    // For anyone but the creator OK just closes the window.
    if (!guilds()->IsGuildCreater()) return show(false);
    const int chosen = list_->getChooseItemId();
    // Pressing OK with the guild's present set still marked sends nothing.
    if (chosen != guildData()->GetGuildTitleID()) guilds()->SendSelectTitleReq(chosen);
}

void GuildTitleDialog::_pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 356;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}
