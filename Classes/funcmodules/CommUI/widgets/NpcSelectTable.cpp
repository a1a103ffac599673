/*
 * Lets the player pick a crew from a grid of residents. `Crew` holds the choice and works out
 * which candidates are chosen or locked, and it knows nothing of the screen. `NpcSelectTable`
 * shows one `NpcSelectItem` for each candidate, passes a touch to `Crew::toggle` and, if that
 * changed something, refreshes the cards and tells its owner.
 */
#include "Classes/funcmodules/CommUI/widgets/NpcSelectTable.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"

// --- The choice of a crew.

Crew::Crew(int places, const std::vector<int>& free, const std::vector<int>& chosen)
    : chosen_(chosen), places_(places) {
    // Chosen residents who have moved out meanwhile leave their places to others.
    std::erase_if(chosen_, [&free](int npcId) { return !std::ranges::count(free, npcId); });
    for (int npcId : free) candidates_.push_back({npcId});
    update();
}

// Derives the marks of all candidates from `chosen_`, so it has to run after each change there.
// With 2 places and residents 7 and 9 chosen, 12 is locked; once 9 is taken out, 12 is free again.
void Crew::update() {
    for (NpcItemData& npc : candidates_) {
        npc.isChosen = std::ranges::count(chosen_, npc.npcId) > 0;
        npc.isLocked = !npc.isChosen && count() >= places_;
    }
}

bool Crew::toggle(int npcId) {
    const auto npc = std::ranges::find(candidates_, npcId, &NpcItemData::npcId);
    // Chosen residents are never locked, so one can be taken out even when the crew is full.
    if (npc == candidates_.end() || npc->isLocked) return false;
    // `erase` returns how many it removed; 0 means that the resident wasn't in the crew and joins
    // at the end.
    if (!std::erase(chosen_, npcId)) chosen_.push_back(npcId);
    update();
    return true;
}

// Follows the candidates' order: if they are 4 and 9, and 9 was chosen first, this gives 4, 9
// while `chosen` gives 9, 4.
std::vector<int> Crew::chosenInListOrder() const {
    std::vector<int> ids;
    for (const NpcItemData& npc : candidates_) {
        if (npc.isChosen) ids.push_back(npc.npcId);
    }
    return ids;
}

// --- The cards of the candidates.

const LayoutBinding NpcSelectItem::layout{
    "panelOffice_npcItemLayer",
    "UI/Panel/panelOffice/panelOffice_npcItem.ccbi",
    {member<&NpcSelectItem::holder>("holder"), member<&NpcSelectItem::tfName>("tfName"),
     member<&NpcSelectItem::iconShow>("iconShow"), member<&NpcSelectItem::iconNew>("iconNew"),
     member<&NpcSelectItem::iconSearch>("iconSearch"), member<&NpcSelectItem::mcLockBg>("mcLockBg")},
    {}};

void NpcSelectItem::setData(const NpcItemData& npc) {
    constexpr engine::Colour greyed{130, 123, 118}, plain{255, 255, 255};
    // A card can be filled more than once, so the sprite is made at the first filling and then
    // kept.
    if (!picture_) {
        picture_ = engine::Sprite::create();
        picture_->setAnchor({0.5f, 0});
        picture_->setPosition({holder->contentSize().width / 2, holder->contentSize().height / 2});
        holder->addChild(picture_);
    }
    if (!picture_->setPicture(PelkoUtil::getNPCIconPath(npc.npcId))) picture_->setPicture("icon/default.png");
    picture_->setColour(npc.isLocked ? greyed : plain);
    tfName->setText(PelkoUtil::getNameByItemID(npc.npcId));
    iconNew->setVisible(false);
    iconSearch->setVisible(false);
    iconShow->setVisible(npc.isChosen);
    mcLockBg->setVisible(npc.isLocked);
}

bool NpcSelectTable::init(engine::Size size, engine::Callback<> changed) {
    changed_ = std::move(changed);
    return ListLayer::init(size, {.cell = {190, 215}});
}

// The owner's callback isn't called here, only after a touch that changes the crew.
void NpcSelectTable::setCrew(Crew crew) {
    crew_ = std::move(crew);
    reload();
}

void NpcSelectTable::fillCell(engine::TableCell* cell, int row) {
    static_cast<NpcSelectItem*>(cell)->setData(crew_.candidates()[static_cast<size_t>(row)]);
}

void NpcSelectTable::cellTouched(engine::TableCell*, int row) {
    if (!crew_.toggle(crew_.candidates()[static_cast<size_t>(row)].npcId)) return;
    // One choice can lock or unlock all the other cards, so refreshing the touched one alone
    // wouldn't do.
    getTableView()->refreshInPlace();
    changed_();
}
