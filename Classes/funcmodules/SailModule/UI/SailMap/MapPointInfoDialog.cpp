/*
 * Shows a voyage: its remaining time, a log of its events and, once the reply has come, the gains.
 * showDialog empties the view, and updateRewardInfo later fills it from the reply for the same
 * ship. updateTime runs the clock and, when it reaches zero, switches the dialog from under way to
 * finished and asks for the data again. The log is rebuilt from the stored event lines whenever
 * either of these changes it.
 */
#include "Classes/funcmodules/SailModule/UI/SailMap/MapPointInfoDialog.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/PlayerAttributes.h"
#include "data/tables/SailConfigData.h"

using PelkoProtocol::Item;
using PelkoProtocol::Port;
using PelkoProtocol::SailEvent;

namespace {

enum { found = 280 };  // the number of a text
constexpr int logFontSize = 22;

// Only the first wNumber places of the array are in use. The span points into the event, so it
// must not outlive it.
std::span<const Item> findsOf(const SailEvent& event) {
    return {event.stEventAwardItemList.astItem, event.stEventAwardItemList.wNumber};
}

// What happened and what was found; empty for an event that the tables don't know.
std::string lineOf(const SailEvent& event) {
    const auto* row = config<SailConfigData>().getEventDescConfigByID(static_cast<uint32_t>(event.iEventDescID));
    return row ? row->szText + textOfFinds(findsOf(event)) : "";
}

void add(std::vector<Item>& sum, const Item& item) {
    // Equal items are joined into one entry, so finds of 2 and 3 of the same item become a single
    // 5; new items go to the end, which keeps the earlier places unchanged.
    const auto same = std::ranges::find(sum, item.iItemID, &Item::iItemID);
    if (same == sum.end()) {
        sum.push_back(item);
    } else {
        same->iItemNumber += item.iItemNumber;
    }
}

}  // namespace

std::string listOfFinds(std::span<const Item> finds) {
    std::string list;
    for (const Item& item : finds) {
        if (!list.empty()) list += ", ";
        list +=
            PelkoUtil::getNameInSentence(item.iItemID, item.iItemNumber) + " +" + std::to_string(item.iItemNumber);
    }
    return list;
}

std::string textOfFinds(std::span<const Item> finds) {
    return finds.empty() ? "" : gameText(found) + listOfFinds(finds);
}

// --- The log.

const LayoutBinding MapPointInfoItem::layout{"panelSai_getLogItemLayer",
                                             "UI/Port/panelSail_getLogItem.ccbi",
                                             {member<&MapPointInfoItem::tfLog>("tfLog")},
                                             {}};

bool MapPointInfoTable::init(engine::Size size) {
    constexpr float margins = 20;  // beside a line's text, as in its layout
    // This label only measures: it has the width of a line's text and a free height, so its size
    // tells how tall the wrapped text gets.
    ruler_ = engine::TextLabel::create("", "", logFontSize);
    ruler_->setDimensions({size.width - margins, 0});
    return ListLayer::init(size,
                           {.cell = {size.width, 40}, .direction = engine::Direction::vertical, .grid = false});
}

engine::Size MapPointInfoTable::tableCellSizeForIndex(engine::TableView*, int row) {
    constexpr float gap = 14;
    ruler_->setText(data_[static_cast<size_t>(row)]);
    return {contentSize().width, ruler_->contentSize().height + gap};
}

// --- The voyage.

const LayoutBinding MapPointInfoDialog::layout{
    "panelSail_getLayer",
    "UI/Port/panelSail_get.ccbi",
    {member<&MapPointInfoDialog::tfName>("tfName"), member<&MapPointInfoDialog::tfLeftTime>("tfLeftTime"),
     member<&MapPointInfoDialog::tfMoney>("tfMoney"), member<&MapPointInfoDialog::tfExp>("tfExp"),
     member<&MapPointInfoDialog::tfHeart>("tfHeart"), member<&MapPointInfoDialog::tfRep>("tfRep"),
     member<&MapPointInfoDialog::logHolder>("logHolder"),
     member<&MapPointInfoDialog::rewardsHolder>("rewardsHolder"),
     member<&MapPointInfoDialog::btnGetRewards>("btnGetRewards"),
     member<&MapPointInfoDialog::defaultGroup>("defaultGroup"),
     member<&MapPointInfoDialog::tfResultInfo>("tfResultInfo")},
    {button<&MapPointInfoDialog::pressGetRewards>("pressGetRewards")},
    &AbstractDialog::layout};

void MapPointInfoDialog::_initUI() {
    AbstractDialog::_initUI();
    log_ = ListLayer::createIn<MapPointInfoTable>(logHolder);
    rewards_ = ListLayer::createIn<SailRewardThingTable>(rewardsHolder);
}

void MapPointInfoDialog::showDialog(const Port& port) {
    portId_ = port.dwPortID;
    ship_ = port.stShip.dwShipIdx;
    // Has to be set before updateTime below, which takes the step to the finished state only for a
    // voyage that was under way here.
    isUnderWay_ = port.dwLeftTime > 0;
    events_.clear();
    show(true);
    const auto* place = config<SailConfigData>().getExplorePointConfigByID(port.dwMapID);
    tfName->setText(place ? place->szName : "");
    for (engine::Label* label :
         std::initializer_list<engine::Label*>{tfMoney, tfExp, tfHeart, tfRep, tfResultInfo})
        label->setText("");
    defaultGroup->setVisible(false);
    btnGetRewards->setVisible(!isUnderWay_);
    updateTime();
}

void MapPointInfoDialog::fetch() {
    sail()->sendFetchSailRewardReq(ship_);
}

const Port* MapPointInfoDialog::port() const {
    const PortData* port = sail()->getSailData()->getPortDataByID(portId_);
    // A port without a map number has no voyage to show, so it counts as missing.
    return port && port->portInfo.dwMapID ? &port->portInfo : nullptr;
}

void MapPointInfoDialog::updateTime() {
    const Port* voyage = port();
    if (!voyage) return;
    tfLeftTime->setText(PelkoUtil::toHHMMSS(voyage->dwLeftTime));
    // The exchange clears the flag as it tests it, so the lines below run once for each voyage.
    // With 2, 1, 0, 0 seconds left, they run at the first 0; a dialog opened for a finished voyage
    // never gets there.
    if (voyage->dwLeftTime || !std::exchange(isUnderWay_, false)) return;
    btnGetRewards->setVisible(true);
    // The flag is already cleared here, so the log loses its line about being under way.
    _updateLog();
    fetch();  // also brings what was found last
}

void MapPointInfoDialog::updateRewardInfo(const PelkoProtocol::FetchSailRewardRsp& voyage) {
    const Port* from = port();
    const auto* place = from ? config<SailConfigData>().getExplorePointConfigByID(from->dwMapID) : nullptr;
    // A reply for another ship is dropped, since the dialog may have been opened for a different
    // voyage in the meantime.
    if (!place || voyage.dwShipIdx != ship_) return;

    // The four attributes take fixed places at the front, so that finds of the same kind are added
    // to them and the labels can read them by index. The last one has no base value and starts at
    // 0.
    std::vector<Item> gains = {{.iItemID = BASEINFO_TYPE_GOLD, .iItemNumber = place->iRewardGold},
                               {.iItemID = BASEINFO_TYPE_EXP, .iItemNumber = place->iRewardExp},
                               {.iItemID = BASEINFO_TYPE_HEART, .iItemNumber = place->iRewardHeart},
                               {.iItemID = BASEINFO_TYPE_SAIL}};
    const size_t attributes = gains.size();
    events_.clear();
    for (const SailEvent& event : std::span(voyage.stSailEventList.astSailEvent, voyage.stSailEventList.wNumber)) {
        // An event without a text gets no line in the log, but its finds still count below.
        if (std::string line = lineOf(event); !line.empty()) events_.push_back(std::move(line));
        for (const Item& item : findsOf(event)) add(gains, item);
    }

    // The bonus is a share for each unit of wNumber on top of 100. With a parameter of 10 and a
    // wNumber of 2, this gives 120, so 57 gold becomes 57 * 120 / 100 = 68, rounded down. The
    // 64-bit type leaves room for the product.
    const int64_t percent = int64_t{100} + gameParameter(parameters::crewMemberProfit) * from->wNumber;
    engine::Label* const labels[] = {tfMoney, tfExp, tfHeart};
    for (size_t i = 0; i < std::size(labels); ++i)
        labels[i]->setText(std::to_string(gains[i].iItemNumber * percent / 100));
    // The last attribute is shown as it was summed, without the percentage.
    tfRep->setText(std::to_string(gains[attributes - 1].iItemNumber));

    // What is left after the attributes are the items for the reward table. This must follow the
    // labels, which still read the front places.
    gains.erase(gains.begin(), gains.begin() + static_cast<std::ptrdiff_t>(attributes));
    defaultGroup->setVisible(gains.empty());
    rewards_->setData(std::move(gains));
    _updateLog();
    const auto* luck = config<SailConfigData>().getLuckDescConfigByID(voyage.wSailLuckID);
    if (luck) tfResultInfo->setText(luck->szText);
}

void MapPointInfoDialog::_updateLog() {
    // Works on a copy, so the line about being under way never ends up among the stored events.
    std::vector<std::string> lines = events_;
    if (isUnderWay_) lines.push_back(gameText(texts::underWay));
    log_->setData(std::move(lines));
}

void MapPointInfoDialog::pressGetRewards() {
    show(false);
    sail()->sendSailAwardReq(ship_);
}
