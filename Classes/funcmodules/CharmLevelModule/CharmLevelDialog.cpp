/*
 * Lists the charm levels with their badges, marks one and scrolls to it. showDialog stores the
 * level, opens the window and then passes the level to the list, which fills its cells straight
 * from the configuration table. A cell creates its badge once and reuses it for whatever row it
 * shows next. The layout of the level-up celebration is defined here as well.
 */
#include "Classes/funcmodules/CharmLevelModule/CharmLevelDialog.h"

#include "Classes/funcmodules/CharmLevelModule/CharmLevelEffectDialog.h"
#include "Classes/funcmodules/CharmLevelModule/CharmLevelIcon.h"
#include "Classes/funcmodules/CharmLevelModule/CharmLevelMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/CharmLevelConfigData.h"

namespace {

// A view into the configuration's own rows; nothing is copied, and an index into it is also the
// row in the list.
std::span<const tagCharmLevel_Client> levels() {
    return config<CharmLevelConfigData>().getCharmLevels();
}

// Where the list must stand to show a level, in rows from its end. The window has room for five rows.
int offsetOf(int level) {
    // The offset reaches from -95 rows, the top of the list, to 0, its end. Level 30 gives 30 -
    // 100 = -70, which makes it the lowest of the five visible rows. `last` has to agree with the
    // number of rows in the table.
    constexpr int last = 100, shown = 5;
    // Unknown levels and those below 5 show the top: 5 - 100 = -95. Without this, level 3 would
    // give -97 and scroll past the first row.
    if (!CharmLevelMgr::GetInstance()->getCharmLevelByLevel(level) || level < shown) return shown - last;
    return level > last ? 0 : level - last;
}

}  // namespace

// --- A level.

const LayoutBinding CharmLevelItemCell::layout{"panelCharmItemLayer",
                                               "UI/Panel/panelCharm/panelCharmItem.ccbi",
                                               {member<&CharmLevelItemCell::tfNeedLevel>("tfNeedLevel"),
                                                member<&CharmLevelItemCell::currentGroup>("currentGroup"),
                                                member<&CharmLevelItemCell::charmTitleHolder>("charmTitleHolder")},
                                               {}};

void CharmLevelItemCell::fill(const tagCharmLevel_Client& level, bool isCurrent) {
    currentGroup->setVisible(isCurrent);
    tfNeedLevel->setText(std::to_string(level.iCharmLevel));
    // A cell is filled again for other rows, so the badge is added only the first time; otherwise
    // badges would pile up.
    if (!badge_) {
        badge_ = CharmLevelIcon::create();
        charmTitleHolder->addChild(badge_);
    }
    badge_->setCharmValue(&level);
}

// --- The list of levels.

bool CharmLevelTableView::init(engine::Size size) {
    return ListLayer::init(size,
                           {.cell = {310, rowHeight}, .direction = engine::Direction::vertical, .grid = false});
}

int CharmLevelTableView::cellCount() {
    return static_cast<int>(levels().size());
}

// The cast holds because createCell makes nothing but CharmLevelItemCell.
void CharmLevelTableView::fillCell(engine::TableCell* cell, int row) {
    const tagCharmLevel_Client& level = levels()[static_cast<size_t>(row)];
    static_cast<CharmLevelItemCell*>(cell)->fill(level, level.iCharmLevel == level_);
}

// level_ must be set before the reload, since fillCell compares each row with it. The offset comes
// last, so it holds whatever place the reload leaves; level 30 gives -70 * 80 = -5600.
void CharmLevelTableView::showLevel(int level) {
    level_ = level;
    reload();
    getTableView()->setContentOffset(
        {getTableView()->contentOffset().x, static_cast<float>(offsetOf(level)) * rowHeight});
}

// --- The window.

const LayoutBinding CharmLevelDialog::layout{"panelCharmLayer",
                                             "UI/Panel/panelCharm/panelCharm.ccbi",
                                             {member<&CharmLevelDialog::listHolder>("listHolder")},
                                             {},
                                             &AbstractDialog::layout};

void CharmLevelDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<CharmLevelTableView>(listHolder);
}

// The level is stored even when the window is being hidden. The list is used only when opening,
// and only after show, because it is _initUI that creates it.
void CharmLevelDialog::showDialog(bool shown, int level) {
    setCharmLevel(level);
    show(shown);
    if (shown) list_->showLevel(level);
}

// --- The celebration of a new level.

const LayoutBinding CharmLevelEffectDialog::layout{
    "panelCharmLevelUp", "UI/Panel/panelLevelUp/panelCharmLevelUp.ccbi", {}, {}, &AbstractDialog::layout};
