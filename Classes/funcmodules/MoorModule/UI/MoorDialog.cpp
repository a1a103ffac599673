/*
 * Shows one berth with its ship, crew and owner, and once the mooring is finished the goods that
 * can be collected. The window works on berth_, a copy of the record it was opened with, while
 * status() asks the module's data for the berth's present state; UpdateUI lays both over the
 * layout. showGoods hands the goods to MoorTableView, whose cells report presses by row number.
 * The list changes the counts and calls back _updateLoad, which draws the load against capacity().
 * Parking, collecting, expelling and calling back go out as requests through berths().
 */
#include "Classes/funcmodules/MoorModule/UI/MoorDialog.h"

#include <algorithm>
#include <span>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ChipConfigData.h"
#include "data/tables/SailConfigData.h"

using engine::formatText;

namespace {

// Callers test the result for null: a cell then shows no name or load, and the sums of the list
// pass over the item.
const tagExchangeStuff_Client* rowOf(int itemId) {
    return config<ChipConfigData>().GetConfigById(itemId);
}

}  // namespace

// --- One of the goods.

const LayoutBinding MoorDialogItem::layout{
    "panelMoor_rewardsItem_layer",
    "UI/Port/moor/panelMoor_rewardsItem.ccbi",
    {member<&MoorDialogItem::thumbHolder>("thumbHolder"), member<&MoorDialogItem::tfLoadValue>("tfLoadValue"),
     member<&MoorDialogItem::tfNumber>("tfNumber"), member<&MoorDialogItem::tfName>("tfName"),
     member<&MoorDialogItem::btnDel>("btnDel")},
    {button<&MoorDialogItem::pressDel>("pressDel"), button<&MoorDialogItem::pressAdd>("pressAdd")}};

void MoorDialogItem::SetData(const MoorRewardData& line, MoorTableView* list) {
    list_ = list;
    const auto* row = rowOf(line.itemId);
    icon_.show(thumbHolder, line.itemId);
    tfLoadValue->setText(row ? std::to_string(row->dwLoad) : "");
    tfName->setText(row ? row->szName : "");
    tfNumber->setText(formatText("%d/%d", {line.chosen, line.held}));
    btnDel->setVisible(line.chosen > 0);
}

void MoorDialogItem::pressDel(engine::Node*, unsigned event) {
    list_->pressed(row(), -1, event);
}

void MoorDialogItem::pressAdd(engine::Node*, unsigned event) {
    // Away from home the press is dropped here, before it can start the list's timer.
    if (isAtHome()) list_->pressed(row(), 1, event);
}

// --- The list of goods.

bool MoorTableView::init(engine::Size size, engine::Callback<> changed) {
    changed_ = std::move(changed);
    return ListLayer::init(size, {.cell = {150, 140}, .grid = false});
}

void MoorTableView::SetData(std::vector<MoorRewardData> lines) {
    lines_ = std::move(lines);
    refresh();
    // Comes after lines_ is replaced, because _updateLoad reads the new choice back through
    // load().
    changed_();
}

void MoorTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<MoorDialogItem*>(cell)->SetData(lines_[static_cast<size_t>(row)], this);
}

int MoorTableView::load() const {
    // Added up in 64 bits and capped at the end, so that a huge total stays large instead of
    // turning negative and passing for a small load. Three pieces of load 20 and two of load 15
    // make 90.
    int64_t sum = 0;
    for (const MoorRewardData& line : lines_) {
        if (const auto* row = rowOf(line.itemId)) sum += int64_t{row->dwLoad} * line.chosen;
    }
    return static_cast<int>(std::min<int64_t>(sum, INT32_MAX));
}

bool MoorTableView::hasMoreFor(int room) const {
    // One more piece of one item is enough. With room for 10, an item of load 8 of which 2 out of
    // 5 are chosen counts, and an item of load 12 doesn't.
    return std::ranges::any_of(lines_, [room](const MoorRewardData& line) {
        const auto* const row = rowOf(line.itemId);
        return row && line.chosen < line.held && static_cast<int>(row->dwLoad) <= room;
    });
}

void MoorTableView::chooseAll(bool all) {
    for (MoorRewardData& line : lines_) line.chosen = all ? line.held : 0;
    // SetData takes its argument by value, so the list hands itself a copy, redraws and reports
    // the change. The choice may exceed the capacity here; PressRewards checks that.
    SetData(lines_);
}

void MoorTableView::step(int row, int by) {
    // Steps also come from the timer, and the list may have been filled with fewer rows since the
    // button went down.
    if (row < 0 || row >= cellCount()) return;
    MoorRewardData& line = lines_[static_cast<size_t>(row)];
    // The clamp needs a held count that isn't negative, which showGoods sees to. At 5 of 5 another
    // step up changes nothing.
    line.chosen = std::clamp(line.chosen + by, 0, line.held);
    getTableView()->updateCellAtRow(row);
    changed_();
}

void MoorTableView::pressed(int row, int by, unsigned event) {
    constexpr const char* timer = "count";
    constexpr float patience = 1, pace = 0.1f;
    // Any event ends the running count first, so lifting the finger stops it and a new press can't
    // leave two of them. A short tap steps once, on release. After a second of holding, the steps
    // come about ten times a second, and a release on the button adds one more.
    unschedule(timer);
    if (event == engine::touchUpInside) step(row, by);
    if (event == engine::touchDown)
        schedule(
            timer, [this, row, by](float) { step(row, by); }, pace, engine::forEver, patience);
}

// --- The window.

const LayoutBinding MoorDialog::layout{
    "panelMoor_layer",
    "UI/Port/moor/panelMoor.ccbi",
    {member<&MoorDialog::name>("name"),
     member<&MoorDialog::tfLevel>("tfLevel"),
     member<&MoorDialog::tfShipLevel>("tfShipLevel"),
     member<&MoorDialog::thumbHolder>("thumbHolder"),
     member<&MoorDialog::barBg>("barBg"),
     member<&MoorDialog::barYellow>("barYellow"),
     member<&MoorDialog::tfLoadValue>("tfLoadValue"),
     member<&MoorDialog::parkGroup>("parkGroup"),
     member<&MoorDialog::parkDoneGroup>("parkDoneGroup"),
     member<&MoorDialog::tfTime>("tfTime"),
     member<&MoorDialog::tfCrewBuff>("tfCrewBuff"),
     member<&MoorDialog::crewHolder1>("crewHolder1"),
     member<&MoorDialog::crewHolder2>("crewHolder2"),
     member<&MoorDialog::iconAddCrew_1>("iconAddCrew_1"),
     member<&MoorDialog::iconAddCrew_2>("iconAddCrew_2"),
     member<&MoorDialog::btnPark>("btnPark"),
     member<&MoorDialog::avatarHolder>("avatarHolder"),
     member<&MoorDialog::vipShellHolder>("vipShellHolder"),
     member<&MoorDialog::playerName>("playerName"),
     member<&MoorDialog::tfVisitorLevel>("tfVisitorLevel"),
     member<&MoorDialog::helpInfo>("helpInfo"),
     member<&MoorDialog::btnVisit>("btnVisit"),
     member<&MoorDialog::home>("home"),
     member<&MoorDialog::other>("other"),
     member<&MoorDialog::parkDone_sub>("parkDone_sub"),
     extraMember<&MoorDialog::collectGroup>("collectGroup"),
     member<&MoorDialog::rewradsGroup>("rewradsGroup"),
     member<&MoorDialog::bar_holder>("bar_holder"),
     member<&MoorDialog::bar_bar>("bar_bar"),
     member<&MoorDialog::tfLoadBar>("tfLoadBar"),
     member<&MoorDialog::ParkDone>("ParkDone"),
     member<&MoorDialog::btnRewards>("btnRewards"),
     member<&MoorDialog::btnCheck0>("btnCheck0"),
     member<&MoorDialog::btnCheck1>("btnCheck1")},
    {button<&MoorDialog::pressInfoTip>("pressInfoTip"), button<&MoorDialog::pressVisit>("pressVisit"),
     button<&MoorDialog::pressKickOff>("pressKickOff"), button<&MoorDialog::pressGetBack>("pressGetBack"),
     button<&MoorDialog::PressRewards>("PressRewards"), button<&MoorDialog::pressPark>("pressPark"),
     button<&MoorDialog::pressCrew>("pressCrew1"), button<&MoorDialog::pressCrew>("pressCrew2"),
     button<&MoorDialog::pressCheck>("pressCheck")},
    &AbstractDialog::layout};

void MoorDialog::showDialog(const PelkoProtocol::MoorPos& berth) {
    berth_ = berth;
    // Set before show(true), since _beforeShow draws from berth_ and crew_. wNumber tells how many
    // entries of shipMember are filled.
    crew_.assign(berth.shipMember, berth.shipMember + berth.wNumber);
    show(true);
}

void MoorDialog::_initUI() {
    AbstractDialog::_initUI();
    picture_ = VehicleImage::createIn(thumbHolder);
    levelBar_ = engine::ProgressBar::replace(barYellow, barBg);
    loadBar_ = engine::ProgressBar::replace(bar_bar, bar_holder);
    // The list calls back when it is filled or changed, not while it is being created, so goods_
    // is already set when _updateLoad uses it.
    goods_ = ListLayer::createIn<MoorTableView>(rewradsGroup, engine::Callback<>(this, &MoorDialog::_updateLoad));
    engine::Node* const places[] = {crewHolder1, crewHolder2};
    for (size_t i = 0; i < std::size(places); ++i) {
        crewPictures_[i] = engine::Sprite::create();
        places[i]->addChild(crewPictures_[i]);
    }
}

void MoorDialog::_beforeShow() {
    UpdateUI();
}

MoorItemStatus MoorDialog::status() const {
    const MoorDataStruct* berth = berths()->GetMoorData()->GetMoorDataByMoorID(berth_.wPosID);
    // A berth that isn't in the data counts as locked, and UpdateUI then hides both parking groups
    // and the park button.
    return berth ? berth->getStatus() : MOOR_LOCKED;
}

// The window closes when another ship, or none, lies at its berth by now.
void MoorDialog::berthsHaveChanged() {
    const MoorDataStruct* berth = berths()->GetMoorData()->GetMoorDataByMoorID(berth_.wPosID);
    if (!berth || berth->moorInfo.dwShipIdx != berth_.dwShipIdx || berth->moorInfo.ullOwnerID != berth_.ullOwnerID)
        return show(false);
    // Taken over only after the comparison, which needs the ship and owner from before.
    berth_ = berth->moorInfo;
    UpdateUI();
}

void MoorDialog::UpdateTime() {
    const MoorDataStruct* berth = berths()->GetMoorData()->GetMoorDataByMoorID(berth_.wPosID);
    // A berth whose time is already 0 is left alone. This keeps the full mooring time on show at
    // an empty berth, and lets the redraw below happen once, when the time goes from 1 to 0, and
    // not at each later call.
    if (!berth || !berth_.dwLeftTime) return;
    berth_.dwLeftTime = berth->moorInfo.dwLeftTime;
    if (!berth_.dwLeftTime) return UpdateUI();
    tfTime->setText(PelkoUtil::toHHMMSS(berth_.dwLeftTime));
}

void MoorDialog::UpdateUI() {
    const MoorItemStatus state = status();
    const bool isFull = state == MOOR_FINISHED;
    parkGroup->setVisible(state == MOOR_EMPTY || state == MOOR_EARNING);
    parkDoneGroup->setVisible(isFull);
    btnPark->setVisible(state == MOOR_EMPTY);
    showShip();
    showCrew();
    // Fills the list anew with nothing chosen, so an update of a finished berth also clears the
    // player's selection.
    if (isFull) showGoods();
    showOwner();
}

void MoorDialog::showShip() {
    const int id = static_cast<int>(berth_.dwShipID);
    const VehicleFacts facts = vehicleFacts(id, berth_.wShipLevel);
    picture_->show(id, berth_.wShipLevel);
    name->setText(facts.name);
    tfLevel->setText(facts.letter);
    tfShipLevel->setText(std::to_string(berth_.wShipLevel));
    levelBar_->setPercentage(facts.levelShare * 100);
    const auto* mooring = config<SailConfigData>().getSailMoorConfigInfo({berth_.dwShipID, berth_.wShipLevel});
    const uint32_t whole = mooring ? static_cast<uint32_t>(mooring->iMoorTime) : 0;
    // At an empty berth no time is running yet, so the ship's whole mooring time is shown, or 0 if
    // the config has no row for this ship and level.
    tfTime->setText(PelkoUtil::toHHMMSS(status() == MOOR_EMPTY ? whole : berth_.dwLeftTime));
}

// --- The crew. Each member adds a tenth to the load.

int MoorDialog::capacity() const {
    const auto* mooring = config<SailConfigData>().getSailMoorConfigInfo({berth_.dwShipID, berth_.wShipLevel});
    // The product is cut to a whole number: a load of 15 with one member gives 16.5, so 16.
    // Without a config row the capacity is 0, and PressRewards refuses whatever is chosen.
    const float more = static_cast<float>(crew_.size()) / 10 + 1;
    return mooring ? static_cast<int>(static_cast<float>(mooring->iLoad) * more) : 0;
}

void MoorDialog::setCrew(std::vector<int> crew) {
    crew_ = std::move(crew);
    UpdateUI();
}

void MoorDialog::showCrew() {
    // In percent; it has to agree with the tenth that capacity() adds for each member. Two members
    // show as "+20%".
    constexpr int shareOfOne = 10;
    const auto* level = config<SailConfigData>().getSailShipUpgradeInfo({berth_.dwShipID, berth_.wShipLevel});
    for (size_t i = 0; i < std::size(crewPictures_); ++i) {
        engine::Sprite& picture = *crewPictures_[i];
        // The size is tested first, so crew_ isn't read past its end. A place also stays hidden
        // when its picture can't be set.
        picture.setVisible(i < crew_.size() && picture.setPicture(PelkoUtil::getNPCIconPath(crew_[i])));
        PelkoUtil::fitInto(&picture, picture.parent()->contentSize());
    }
    const bool canChoose = status() == MOOR_EMPTY;
    iconAddCrew_1->setVisible(canChoose && crew_.empty());
    // The second place needs a ship whose level allows more than one member. With one chosen on
    // such a ship, only this icon is left; with none chosen, both show.
    iconAddCrew_2->setVisible(canChoose && crew_.size() < 2 && level && level->bCrew > 1);
    tfCrewBuff->setText(formatText("+%d%%", {crew_.size() * shareOfOne}));
    tfLoadValue->setText(std::to_string(capacity()));
}

void MoorDialog::pressCrew() {
    // Both crew buttons lead here. Once a ship is moored its crew can't be changed, so the press
    // does nothing then.
    if (status() == MOOR_EMPTY) berths()->ShowMoorNpcSelectDialog(berth_, crew_);
}

// --- The goods.

void MoorDialog::showGoods() {
    constexpr int mostOfOne = 255;  // the largest number that a request can hold
    std::vector<MoorRewardData> lines;
    // Each line starts with nothing chosen. A count of 300 is held as 255, and a negative one as
    // 0.
    for (const auto& item : std::span(berth_.stShipMoorReward.astItem, berth_.stShipMoorReward.bRewardNum))
        lines.push_back({item.iItemID, std::clamp(item.iItemNumber, 0, mostOfOne), 0});
    btnCheck0->setVisible(true);
    btnCheck1->setVisible(false);
    btnRewards->setVisible(isAtHome());
    ParkDone->setVisible(!isAtHome() && berth_.ullOwnerID != DataManager::getInstance()->getCurrentUid());
    // Also refreshes the load bar, through the list's callback.
    goods_->SetData(std::move(lines));
}

void MoorDialog::_updateLoad() {
    const int load = goods_->load(), most = capacity();
    tfLoadBar->setText(formatText("%d/%d", {load, most}));
    // 12 of 48 gives 25 percent. A capacity of 0 would divide by zero, so the bar is empty then.
    loadBar_->setPercentage(most ? static_cast<float>(load) * 100 / static_cast<float>(most) : 0);
}

void MoorDialog::pressCheck() {
    // The visible one of the two buttons is the only record of the state: btnCheck0 means that the
    // next press chooses everything. showGoods puts it back whenever it refills the list.
    const bool all = btnCheck0->visible();
    btnCheck0->setVisible(!all);
    btnCheck1->setVisible(all);
    goods_->chooseAll(all);
}

void MoorDialog::PressRewards() {
    constexpr int textDoesntFit = 497, textHasRoom = 1380;
    const int load = goods_->load();
    // An empty choice and one above the capacity get the same message, and nothing is sent.
    if (load <= 0 || load > capacity()) return tell(textDoesntFit);
    // Holds copies of the berth number and the lines, so a late answer to the question still sends
    // what was chosen at the press, whatever the window shows by then.
    const auto collect = [berth = berth_.wPosID, lines = goods_->lines()] {
        berths()->SendFetchProfitReq(berth, lines);
    };
    // Asks first if another piece would still fit. With a capacity of 240 and a load of 200, an
    // unchosen piece of load 40 brings up the question, while one of load 50 doesn't.
    goods_->hasMoreFor(capacity() - load) ? askThen(gameText(textHasRoom), collect) : collect();
}

// --- Whose ship it is, and what can be done with it.

void MoorDialog::showOwner() {
    const bool isOwn = berth_.ullOwnerID == UserData::g_UserId;
    const bool hasTime = berth_.dwLeftTime;
    helpInfo->setVisible(berth_.ullOwnerID);
    // An owner of 0 means that nobody's ship lies here; the face is then left untouched within the
    // hidden helpInfo.
    if (berth_.ullOwnerID)
        face_.show(berth_.ullOwnerID, {.head = avatarHolder,
                                       .vipFrame = vipShellHolder,
                                       .name = playerName,
                                       .shortensName = true,
                                       .level = tfVisitorLevel});
    btnVisit->setVisible(!isOwn);
    home->setVisible(isAtHome() && hasTime);
    other->setVisible(isOwn && hasTime);
    // Away from home some layouts have "Visit" there.
    parkDone_sub->setVisible(isAtHome() ? !hasTime && berth_.dwShipIdx : berth_.ullOwnerID && !isOwn);
    collectGroup->setVisible(isAtHome());
}

void MoorDialog::pressInfoTip(engine::Node* sender, unsigned) {
    sail()->showShipInfoTipLayer(sender->toWorld(engine::Point{}),
                                 {.dwShipID = berth_.dwShipID, .wShipLevel = berth_.wShipLevel});
}

void MoorDialog::pressVisit() {
    show(false);
    friends()->VisitFriends(berth_.ullOwnerID);
}

void MoorDialog::pressKickOff() {
    show(false);
    // Expelling goes by the number of the berth, while pressGetBack names the ship by its index.
    berths()->SendExpelReq(berth_.wPosID);
}

void MoorDialog::pressGetBack() {
    show(false);
    berths()->SendBackHomeReq(berth_.dwShipIdx);
}

void MoorDialog::pressPark() {
    // Gathered by value before the window closes or the question opens, so the request keeps the
    // ship, berth and crew of this press.
    const Mooring mooring{berth_.dwShipIdx, DataManager::getInstance()->getCurrentUid(), berth_.wPosID, crew_};
    if (berths()->GetMoorTimes().left) {
        show(false);
        return berths()->SendMoorReq(mooring);
    }
    // No mooring is left, so one is offered for diamonds. The purchase is sent ahead of the
    // mooring that uses it. The window may have closed while the question was open, for instance
    // through berthsHaveChanged, hence the test before closing it.
    askForOneMore(texts::askForMoreMooring, {BASEINFO_TYPE_DIAMOND, berths()->priceOfNextTime()}, [this, mooring] {
        berths()->SendAddMoorTimesReq();
        berths()->SendMoorReq(mooring);
        if (isShowing()) show(false);
    });
}
