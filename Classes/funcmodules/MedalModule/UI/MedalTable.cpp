/*
 * Lists a profile's medals and opens the one that is touched. The table keeps the full lists and
 * builds from them one flat list of what the tags let through. Rows are indexes into that flat
 * list, so a change of medals or tags rebuilds it and reloads the cells.
 */
#include "Classes/funcmodules/MedalModule/UI/MedalTable.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MedalModule/MedalMgr.h"
#include "Classes/funcmodules/MedalModule/UI/MedalFace.h"
#include "data/tables/Social.records.h"

const LayoutBinding MedalItem::layout{
    "panelPlayerInfo_metalItemLayer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfo_metalItem.ccbi",
    {member<&MedalItem::bg0>("bg0"), member<&MedalItem::bg1>("bg1"), member<&MedalItem::bg2>("bg2"),
     member<&MedalItem::bg3>("bg3"), member<&MedalItem::mask0>("mask0"), member<&MedalItem::mask1>("mask1"),
     member<&MedalItem::mask2>("mask2"), member<&MedalItem::mask3>("mask3"),
     member<&MedalItem::iconEnabled>("iconEnabled"), member<&MedalItem::iconHolder>("iconHolder"),
     member<&MedalItem::tfTitle>("tfTitle"), member<&MedalItem::tfInfo>("tfInfo")},
    {}};

void MedalItem::setData(const Medal_Info& medal) {
    constexpr int most = 18, cut = 14;
    const MedalFace face{{bg0, bg1, bg2, bg3}, {mask0, mask1, mask2, mask3}, iconHolder, tfTitle};
    const tagMedal_Client* const row = face.show(medal);
    // The cell keeps its former look if the medal has no row.
    if (!row) return;
    tfInfo->setText(PelkoUtil::restrictStr(row->astCondition[0].szDesc, most, cut));
    iconEnabled->setVisible(medal.state == Medal_Info::completed);
}

bool MedalTable::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {160, 187}, .direction = engine::Direction::vertical});
}

void MedalTable::setData(const AllMedals& medals) {
    medals_ = medals;
    fill();
}

void MedalTable::setShowTag(bool inProgress, bool completed, bool claimed) {
    showsRunning_ = inProgress;
    showsCompleted_ = completed;
    showsClaimed_ = claimed;
    fill();
}

// The order of the three calls is the order on screen. With 2 completed, 3 claimed and 4 running,
// rows 0 to 1, 2 to 4 and 5 to 8 hold them; hiding the claimed ones moves the running ones up to
// row 2.
void MedalTable::fill() {
    shown_.clear();
    const auto add = [this](bool isShown, const std::vector<Medal_Info>& medals) {
        if (isShown) shown_.insert(shown_.end(), medals.begin(), medals.end());
    };
    add(showsCompleted_, medals_.completed);
    add(showsClaimed_, medals_.rewarded);
    add(showsRunning_, medals_.inProgress);
    // Must come last, as cellCount and fillCell read shown_.
    reload();
}

const Medal_Info* MedalTable::getMedalByIndex(unsigned index) const {
    return index < shown_.size() ? &shown_[index] : nullptr;
}

// With contents 900 high and an offset of -500 this gives 400. In a view 400 high, setOffsetY(400)
// then passes 0 to returnTo. The two belong together: the view's height is taken off there, not
// here.
float MedalTable::getOffsetY() const {
    return getTableView()->container()->contentSize().height + getTableView()->contentOffset().y;
}

void MedalTable::setOffsetY(float offset) {
    returnTo(offset - getTableView()->viewSize().height);
}

void MedalTable::fillCell(engine::TableCell* cell, int row) {
    static_cast<MedalItem*>(cell)->setData(shown_[static_cast<size_t>(row)]);
}

void MedalTable::cellTouched(engine::TableCell*, int row) {
    MedalMgr::GetInstance()->showMedal(shown_[static_cast<size_t>(row)]);
}
