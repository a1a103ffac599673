/*
 * Fills one window for the quest whose id was last given to setQuestID, so the id has to be set
 * before the window is shown. Each opening runs updateUI, which reads the quest's record from the
 * tables and its progress from quests(), then sets the rewards, the rows of work, the clock and
 * the asking person. A timer named "time" refreshes the clock while a limited quest runs. The
 * buttons collect the reward, pay to finish a node, or go where its work is done.
 */
#include "Classes/funcmodules/QuestModule/UI/QuestDialog.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/CommUI/widgets/UINpc.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/QuestModule/WorkIcon.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/QuestConfigData.h"
#include "engine/core/Events.h"

using engine::formatText;

const LayoutBinding QuestDialog::layout{
    "panelQuestLayer",
    "UI/Panel/panelQuest/panelQuest.ccbi",
    {member<&QuestDialog::taskInfo>("taskInfo"),
     member<&QuestDialog::panelQuestBgLayer>("panelQuestBgLayer"),
     member<&QuestDialog::npcNpcHolder>("npcNpcHolder"),
     member<&QuestDialog::npcNameHolder>("npcNameHolder"),
     member<&QuestDialog::content1>("content1"),
     member<&QuestDialog::content2>("content2"),
     member<&QuestDialog::taskNumber0>("taskNumber0"),
     member<&QuestDialog::taskNumber1>("taskNumber1"),
     member<&QuestDialog::taskContent0>("taskContent0"),
     member<&QuestDialog::taskContent1>("taskContent1"),
     member<&QuestDialog::ObjectHolder0>("ObjectHolder0"),
     member<&QuestDialog::ObjectHolder1>("ObjectHolder1"),
     member<&QuestDialog::btnGet0>("btnGet0"),
     member<&QuestDialog::btnGet1>("btnGet1"),
     member<&QuestDialog::diamond0>("diamond0"),
     member<&QuestDialog::diamond1>("diamond1"),
     member<&QuestDialog::btnDetail0>("btnDetail0"),
     member<&QuestDialog::btnDetail1>("btnDetail1"),
     member<&QuestDialog::completeIcon0>("completeIcon0"),
     member<&QuestDialog::completeIcon1>("completeIcon1"),
     member<&QuestDialog::panelQuestRewards>("panelQuestRewards"),
     member<&QuestDialog::rewardHolder1>("rewardHolder1"),
     member<&QuestDialog::rewardHolder2>("rewardHolder2"),
     member<&QuestDialog::rewardHolder3>("rewardHolder3"),
     member<&QuestDialog::rewardTf1>("rewardTf1"),
     member<&QuestDialog::rewardTf2>("rewardTf2"),
     member<&QuestDialog::rewardTf3>("rewardTf3"),
     member<&QuestDialog::btnGetRewards>("btnGetRewards"),
     member<&QuestDialog::btnGetRewardsLarge>("btnGetRewardsLarge"),
     member<&QuestDialog::limitBalloon>("limitBalloon"),
     member<&QuestDialog::tfLeftTime>("tfLeftTime"),
     member<&QuestDialog::timeCount>("timeCount"),
     member<&QuestDialog::tfEnd>("tfEnd"),
     member<&QuestDialog::iconActivity>("iconActivity"),
     member<&QuestDialog::tfActivityProgress>("tfActivityProgress")},
    {button<&QuestDialog::_onGetRewards>("pressGetRewards"), button<&QuestDialog::_onGet0>("pressGet0"),
     button<&QuestDialog::_onGet1>("pressGet1"), button<&QuestDialog::_onDetail0>("pressDetail0"),
     button<&QuestDialog::_onDetail1>("pressDetail1")},
    &AbstractDialog::layout};

namespace {

constexpr int rows = 2;  // there is no place for a third node

// Null if the table has no such quest. updateUI returns on null before it calls the methods that
// fill the rows, which is why they use the record without asking again.
const tagQuest_Client* record(int questId) {
    return config<QuestConfigData>().GetQuestCfgByID(questId);
}

}  // namespace

// --- Opening and closing.

void QuestDialog::_initUI() {
    AbstractDialog::_initUI();
    npc_ = UINpc::create();
    npcNpcHolder->addChild(npc_);
    name_ = engine::Sprite::create();
    npcNameHolder->addChild(name_);
    // The numbers run crosswise here: the first row lies in content2, the second in content1. A
    // quest with one node therefore hides content1, and the second arrow goes with it.
    engine::Node* const places[rows] = {content2, content1};
    engine::Node* const holders[rows] = {ObjectHolder0, ObjectHolder1};
    for (int i = 0; i < rows; ++i) {
        nodeIcons_[i] = engine::Sprite::create();
        holders[i]->addChild(nodeIcons_[i]);
        arrows_[i] =
            LayoutUiUtil::CreateLayoutSkin("iconNewArrowLayer", "UI/Panel/panelNew/iconNewArrow.ccbi", this);
        // The button's position is taken over as it stands, so the arrow has to be placed in the
        // same parent as the button to land on it.
        arrows_[i]->setPosition(row(i).btnDetail->position());
        places[i]->addChild(arrows_[i]);
    }
}

void QuestDialog::tell(std::string_view event) {
    fire(event, questId_);
}

void QuestDialog::_beforeShow() {
    // The same window may be opened again after a reward was collected, and must then close with
    // the plain animation.
    collects_ = false;
    updateUI();
    // Fired after updateUI, so that whoever hears it can already ask pointsAtWork about this
    // quest's arrows.
    tell("openQuestDialog");
}
void QuestDialog::_beforeClose() {
    unschedule("time");
    tell("closeQuestDialog");
}

void QuestDialog::_aniInOther() {
    getLayoutRoot()->run("in");
}
void QuestDialog::_aniOutOther() {
    playOut(collects_ ? "outComplete" : "out");
}

// --- What it shows.

void QuestDialog::updateUI() {
    const tagQuest_Client* quest = record(questId_);
    if (!quest) return;
    iconActivity->setVisible(QuestConfigData::isTimeLimitContinueQuest(quest->bType));
    const std::vector<int>* series = config<QuestConfigData>().getTimeContinueQuestByType(quest->bType);
    // Counted from 1: in a series of 11, 12, 13 the quest 12 is found at index 1 and gives "2/3".
    // A quest whose type has no series gives "0/0".
    const auto place = series ? std::ranges::find(*series, questId_) - series->begin() + 1 : 0;
    tfActivityProgress->setText(formatText("%d/%d", {place, series ? series->size() : 0}));

    rewards_.show(*quest, {{{rewardHolder1, rewardTf1}, {rewardHolder2, rewardTf2}, {rewardHolder3, rewardTf3}}});
    _updateProgress();
    _updateTime();
    taskInfo->setText(quest->szDesc);
    name_->setPicture(formatText("Npc/%d_name.png", {quest->iNpcID}));
    name_->setAnchor({0, 0});
    npc_->speakIn(npcNpcHolder->contentSize(), quest->iNpcID);
}

// Lets both rows be filled by the same code. Node 0 is the first row, any other number the second.
QuestDialog::NodeRow QuestDialog::row(int node) const {
    if (node) {
        return {taskNumber1, taskContent1, diamond1, ObjectHolder1, btnGet1, btnDetail1, completeIcon1};
    }
    return {taskNumber0, taskContent0, diamond0, ObjectHolder0, btnGet0, btnDetail0, completeIcon0};
}

void QuestDialog::_updateProgress() {
    PelkoProtocol::QuestProgress progress;
    quests()->GetQuestProgress(questId_, progress);
    // A single node needs one row less. The background shrinks from 265 to 200 and the rewards
    // move up from -239 to -174, both by 65, so these four numbers have to change together.
    const bool isShort = record(questId_)->bNodeNum == 1;
    const bool allDone = quests()->IsNodesAllCompleted(questId_);
    panelQuestBgLayer->setContentSize({panelQuestBgLayer->contentSize().width, isShort ? 200.f : 265.f});
    panelQuestRewards->setPosition({panelQuestRewards->position().x, isShort ? -174.f : -239.f});
    content1->setVisible(!isShort);
    // At most one of the two buttons is seen: the normal one in the short window, the large one
    // otherwise, and neither before all nodes are completed.
    btnGetRewards->setVisible(allDone && isShort);
    btnGetRewardsLarge->setVisible(allDone && !isShort);
    for (int i = 0; i < std::min<int>(rows, record(questId_)->bNodeNum); ++i)
        showNode(i, progress.astNodeProgress[i].iBigProgressValue, allDone);
}

// With 3 of 5 done the row reads "3/5" and may offer quick completion and the way to the work. At
// 5 of 5 both offers go and the row's own mark appears, until the whole quest is done and the
// reward button takes over.
void QuestDialog::showNode(int index, int progress, bool allDone) {
    const tagQuestNode& node = record(questId_)->astNode[index];
    const NodeRow shown = row(index);
    const bool isDone = progress >= node.iNeedNum;
    shown.number->setText(formatText("%d/%d", {progress, node.iNeedNum}));
    shown.text->setText(node.szNodeDesc);
    shown.diamond->setText(std::to_string(node.wQuickPrice));
    nodeIcons_[index]->setPicture(iconOfWork(node.wNodeType, node.iItemID));
    PelkoUtil::fitInto(nodeIcons_[index], shown.holder->contentSize());

    // A price of 0 means that this node can't be finished with diamonds, so neither button nor
    // price is shown.
    shown.btnGet->setVisible(!isDone && node.wQuickPrice);
    shown.diamond->setVisible(!isDone && node.wQuickPrice);
    shown.btnDetail->setVisible(!isDone && node.bShowGo);
    shown.done->setVisible(isDone && !allDone);
    // Reads the visibility set for the detail button just above, so it has to stay below that
    // line. An arrow without its button would point at nothing.
    arrows_[index]->setVisible(shown.btnDetail->visible() && needShowArrow(index));
    arrows_[index]->run("left");
}

// The parent counts too, because _updateProgress hides content1 without touching the second arrow,
// which may still be marked visible from an earlier quest with two nodes. Before _initUI there are
// no arrows and the answer is false.
bool QuestDialog::pointsAtWork() const {
    return std::ranges::any_of(
        arrows_, [](const auto& arrow) { return arrow && arrow->visible() && arrow->parent()->visible(); });
}

// Beginners are shown where their first work is done.
bool QuestDialog::needShowArrow(int node) const {
    constexpr int beginners = 20;
    // Kinds of work which goWhereQuestIsDone leads to the shop.
    constexpr int shopWork[] = {4, 6, 7, 16};
    const tagQuest_Client* quest = record(questId_);
    // The node is compared with bNodeNum before its entry is read; keep that order.
    return quest->iNeedLevel <= beginners && node < quest->bNodeNum &&
           std::ranges::count(shopWork, quest->astNode[node].wNodeType);
}

void QuestDialog::_updateTime() {
    // updateUI may run again while the window is open. The old timer goes first, so that a quest
    // without a limit doesn't inherit the clock of the one before.
    unschedule("time");
    const bool isLimited = QuestMgr::IsTimeLimitQuest(questId_);
    limitBalloon->setVisible(isLimited);
    tfLeftTime->setText("");
    if (!isLimited) return;
    schedule("time", {this, &QuestDialog::tick}, 1);
    // Fills in the time at once; otherwise the text would stay empty until the timer's first
    // second is over.
    tick(0);
}

// Shows the time that is left. `QuestMgr` counts it down.
void QuestDialog::tick(float) {
    PelkoProtocol::QuestProgress progress;
    quests()->GetQuestProgress(questId_, progress);
    const bool runs = progress.iLeftTime > 0;
    tfLeftTime->setText(runs ? PelkoUtil::toDayHHMMSSInChinese(progress.iLeftTime, 4) : "");
    timeCount->setVisible(runs);
    tfEnd->setVisible(!runs);
    // Once the time is up, the end label stays and there is nothing more to count, so the timer
    // stops itself.
    if (!runs) unschedule("time");
}

// --- Buttons.

void QuestDialog::_onGetRewards() {
    quests()->showCompleteDialog(questId_);
    // Has to be set before show(false), as _aniOutOther chooses between "outComplete" and "out" by
    // it.
    collects_ = true;
    show(false);
}

void QuestDialog::_QuickCompleteNode(int node) {
    const tagQuest_Client* quest = record(questId_);
    const Price price{BASEINFO_TYPE_DIAMOND, quest ? quest->astNode[node].wQuickPrice : 0};
    // Covers both a missing record and a node without a quick price: nothing is asked and nothing
    // is sent.
    if (!price.amount) return;
    // Quest and node are copied into the answer's function. If the window shows another quest by
    // the time the player agrees, the request still names the one that was asked about.
    askThenPay(gameText(texts::askToPayDiamonds, {price.amount}), price,
               [id = questId_, node] { quests()->SendQuickCompleteNode(id, node); });
}

// The window closes even if the work has no place of its own. The link runs first, while this
// window is still open; shareScreen relies on that.
void QuestDialog::_linkToShopIndex(int node) {
    if (const tagQuest_Client* quest = record(questId_)) goWhereQuestIsDone(quest->astNode[node]);
    show(false);
}
