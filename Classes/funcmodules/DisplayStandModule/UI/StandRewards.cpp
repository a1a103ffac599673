/*
 * Presents what the stand pays out, in two windows. One plays an opening animation and, once it
 * has finished closing, queues a popup with the items. The other asks the server for the payout
 * record and turns the answer into rows of text, which it keeps so that a later showing has
 * something to display while a new answer is on its way.
 */
#include "Classes/funcmodules/DisplayStandModule/UI/StandRewards.h"

#include <algorithm>
#include <map>
#include <span>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/Texts.h"

using namespace PelkoProtocol;

// --- A payout.

using Opening = DisplayStandRewardAnimationDialog;
const LayoutBinding Opening::layout{"displayStand_BoxAnimLayer",
                                    "UI/Panel/panelDisplayStand/baoxiang_Animation.ccbi",
                                    {},
                                    {},
                                    &AbstractDialog::layout};
const LayoutBinding Opening::bottle{"displayStand_BottleAnimLayer",
                                    "UI/Panel/panelDisplayStand/pingzi_Animation.ccbi",
                                    {},
                                    {},
                                    &AbstractDialog::layout};

// Both members are set before show(), because layoutBinding() reads animation_ to choose between
// box and bottle. The items wait in things_ until _onQuitAniEnd() needs them.
void Opening::showReward(int animation, std::vector<Item> things) {
    animation_ = animation;
    things_ = std::move(things);
    show(true);
}

void Opening::_onQuitAniEnd(engine::Node* node) {
    constexpr int rewards = 1;
    AbstractDialog::_onQuitAniEnd(node);
    std::vector<tagGeneralThing> things;
    // The popup takes tagGeneralThing, so each protocol item is reduced to its id and its count.
    for (const Item& thing : things_) things.push_back({thing.iItemID, thing.iItemNumber});
    popups()->AddDialogQueue(CommDialogType::moreItems, 0, static_cast<int>(things.size()), "", things.data(),
                             rewards, true);
}

// --- The list of payouts.

const LayoutBinding DisplayStandRewardRecordItem::layout{
    "dispayStandRewardRecordItem",
    "UI/Panel/panelDisplayStand/displayStandReward_recordItemccb.ccbi",
    {member<&DisplayStandRewardRecordItem::info>("info")},
    {}};

using Record = DisplayStandRewardRecordDlg;
const LayoutBinding Record::layout{
    "panelDisplayStand_rewardRecord",
    "UI/Panel/panelDisplayStand/panelDisplayStand_rewardRecord.ccbi",
    {member<&Record::holder>("holder"), extraMember<&Record::noRewards>("noRewards")},
    {button<&Record::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void Record::_initUI() {
    AbstractDialog::_initUI();
    // The new list starts with the rows of the last answer, if there was one.
    list_ = ListLayer::createIn<DisplayStandRewardRecordTable>(holder);
    list_->setData(rows_);
}

void Record::fetch() {
    stands()->FetchGoldHandRewardRecord();
}

// Groups the items by payout number, one row for each. Items numbered 2, 1, 2 give two rows:
// payout 1 with one item, and payout 2 with two.
void Record::updataRecordData(const DisplayAward& record) {
    enum Text { payout = 687, itemAndCount = 688 };
    std::map<int, std::string> payouts;  // by their numbers
    for (const DisplayAwardItem& item : std::span(record.astDisplayAwardItem, record.wNumber)) {
        std::string& row = payouts[item.wIdx];
        // The first item of a payout finds an empty string, made by operator[], and puts the
        // heading there. Later items are only appended.
        if (row.empty()) row = gameText(payout, {item.wIdx});
        const std::string name = PelkoUtil::getNameInSentence(static_cast<int>(item.dwID), item.wAwardNum);
        row += "  " + gameText(itemAndCount, {name, item.wAwardNum});
    }
    // The note appears only if there is nothing at all to list. An empty answer leaves earlier
    // rows in place, and the return below keeps them from being overwritten.
    noRewards->setVisible(payouts.empty() && rows_.empty());
    if (payouts.empty()) return;
    // The time goes in first and the map adds its rows in rising order, so the reversal puts the
    // highest number at the front. Payouts 1 and 2 end up as 2, 1, time.
    rows_ = {PelkoUtil::GetTimeStr(record.dwAwardTime)};
    for (const auto& [number, row] : payouts) rows_.push_back(row);
    std::ranges::reverse(rows_);
    list_->setData(rows_);
}

void Record::pressHelp(engine::Node* sender, unsigned) {
    constexpr int help = 682;
    DefaultTipDown::getInstance()->show(gameText(help), sender, 304, engine::Align::left, 30);
}
