/*
 * Draws the bag window: a column with the parts of the bag and a list of the entries in the chosen
 * part. A touch in the column goes through BagMgr to BagDialog::OnSecMenuClick, which stores the
 * part and calls UpdateUI. That method is the single place where both lists get their data, and
 * BagMgr calls it too when the bag changes. The list remembers its scroll offset for each part, so
 * that switching to and fro doesn't lose the place.
 */
#include "Classes/funcmodules/BagModule/UI/BagDialog.h"

#include "Classes/funcmodules/BagModule/UI/BagItem.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "data/Texts.h"

// --- The column with the bag's parts.

const LayoutBinding BagSecMenuItem::layout{
    "panelBag_packageSubMenuItemLayer",
    "UI/Panel/panelBag/panelBag_packageSubMenuItem.ccbi",
    {member<&BagSecMenuItem::subMenu>("subMenu"), member<&BagSecMenuItem::subMenuIconHolder>("subMenuIconHolder"),
     member<&BagSecMenuItem::iconMessageNew>("iconMessageNew"), member<&BagSecMenuItem::tfCount>("tfCount")},
    {button<&BagSecMenuItem::_pressIcon>("pressSubMenuItem")}};

void BagSecMenuItem::setData(BAG_TYPE type, bool isCurrent) {
    const BagMgr* bag = BagMgr::GetInstance();
    // The picture's name is built from the number of the part: BAG_FRUIT_TREES, 2, gives
    // icon/2_package.png.
    picture_.show(subMenuIconHolder, engine::formatText("icon/%d_package.png", {static_cast<int>(type)}));
    // The current part can't be pressed again. Filling the cells anew also enables the part that
    // was left.
    subMenu->setEnabled(!isCurrent);
    iconMessageNew->setVisible(bag->isExistRemind(type));
    // Counts entries, not buildings: one entry with 5 buildings adds 1.
    tfCount->setText(std::to_string(bag->GetBagDataByType(type).size()));
}

bool BagSecMenu::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {105, 97}, .direction = engine::Direction::vertical});
}

void BagSecMenu::setData(BAG_TYPE current) {
    current_ = current;
    refresh();
}

void BagSecMenu::fillCell(engine::TableCell* cell, int row) {
    // Rows start at 0 and parts at 1, so row 0 is BAG_PRODUCTION and row 3 is BAG_MIRACLES.
    // cellTouched must use the same shift.
    const auto type = static_cast<BAG_TYPE>(row + 1);
    static_cast<BagSecMenuItem*>(cell)->setData(type, type == current_);
}

void BagSecMenu::cellTouched(engine::TableCell*, int row) {
    if (BagDialog* dialog = BagMgr::GetInstance()->GetBagDialog())
        dialog->OnSecMenuClick(static_cast<BAG_TYPE>(row + 1));
}

// --- The list of buildings.

std::map<BAG_TYPE, float> BagTableView::s_offsetMap;

bool BagTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {304, 440}});
}

void BagTableView::setData(std::vector<bagInfo> entries, BAG_TYPE type) {
    entries_ = std::move(entries);
    // The same part with new entries is only refreshed. Another part needs a full reload, and only
    // after it can the list return to the offset kept for that part.
    if (type_ == type) return refresh();
    type_ = type;
    reload();
    if (const auto left = s_offsetMap.find(type); left != s_offsetMap.end()) returnTo(left->second);
}

engine::TableCell* BagTableView::createCell() {
    return engine::make<BagItem>();
}

void BagTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<BagItem*>(cell)->setData(entries_[static_cast<size_t>(row)]);
}

void BagTableView::scrollViewDidStop(engine::ScrollView*) {
    // An empty list has no place worth keeping and would overwrite the one kept for the part.
    if (!entries_.empty()) s_offsetMap[static_cast<BAG_TYPE>(type_)] = scrolledBy();
}

// --- The window.

const LayoutBinding BagDialog::layout{
    "panelBag_packageLayer",
    "UI/Panel/panelBag/panelBag_package.ccbi",
    {member<&BagDialog::menu1>("menu1"), member<&BagDialog::menu>("menu"),
     member<&BagDialog::contentHolder2>("contentHolder2"), member<&BagDialog::subMenuHolder>("subMenuHolder"),
     member<&BagDialog::tfCapacity>("tfCapacity")},
    {menuItem<&BagDialog::pressShopMenu>("pressShopMenu")},
    &AbstractDialog::layout};

void BagDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<BagTableView>(contentHolder2);
    types_ = ListLayer::createIn<BagSecMenu>(subMenuHolder);
    tabs_.build({{menu1.get(), {contentHolder2.get(), subMenuHolder.get()}}});
    tabs_.select(0);
}

void BagDialog::_beforeShow() {
    constexpr int questBagOpened = 28;
    BagMgr* bag = BagMgr::GetInstance();
    // The answer comes later and reaches UpdateUI through BagMgr::changed; until then the window
    // shows what there is.
    if (!bag->GetBagInit()) bag->SendFetchBagDataRequest();
    UpdateUI();
    quests()->SendFinishCondRequest(questBagOpened);
}

void BagDialog::UpdateUI() {
    constexpr int textCapacity = 578, nothingHere = 1282, capacity = 1000;
    BagMgr* bag = BagMgr::GetInstance();
    // The part on view counts as seen. This must precede types_->setData, which reads the marks
    // for the column.
    bag->removeRemindNew(current_);
    // Before the first fetch an empty list doesn't mean an empty bag, so the message waits for
    // GetBagInit.
    list_->sayWhenEmpty(bag->GetBagInit() ? gameText(nothingHere) : "");
    list_->setData(bag->GetBagDataByType(current_), current_);
    types_->setData(current_);
    // The capacity is compared with the number of entries over all parts, not with the buildings
    // in them.
    tfCapacity->setText(gameText(textCapacity, {bag->GetAllBagData().size(), capacity}));
}

void BagDialog::OnSecMenuClick(BAG_TYPE type) {
    current_ = type;
    UpdateUI();
}
