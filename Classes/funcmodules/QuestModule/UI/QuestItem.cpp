/*
 * Fills one cell of the quest column and animates what has changed. setData may be called many
 * times with different quests: it first undoes what the last quest left behind, then sets picture,
 * badges, button and time, and at last the marks. Which quests have been animated is kept by quest
 * id for all cells together, since a cell doesn't stay with one quest. A press is handed on to
 * quests().
 */
#include "Classes/funcmodules/QuestModule/UI/QuestItem.h"

#include <set>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "data/Texts.h"
#include "data/tables/QuestConfigData.h"
#include "engine/core/Action.h"

namespace {

// An entry with the id -1 has no record in the quest table. It gets this fixed picture and its own
// badge, and never a mark for new, progressed or complete.
constexpr int sevenDays = -1, sevenDaysNpc = 600006;

// A quest's animations run once only, though its cell is filled again and again.
bool isFirstTime(std::set<int>& seen, int questId) {
    return seen.insert(questId).second;
}

}  // namespace

const LayoutBinding QuestItem::tipLayout{"questIconItemTipLayer", "UI/MainUI/QuestIconItemTip.ccbi", {}, {}};
const LayoutBinding QuestItem::layout{
    "questIconItemLayer",
    "UI/MainUI/QuestIconItem.ccbi",
    {member<&QuestItem::iconHolder>("iconHolder"), member<&QuestItem::tipLayer>("tipLayer"),
     member<&QuestItem::Tipnew>("Tipnew"), member<&QuestItem::TipProgress>("TipProgress"),
     member<&QuestItem::TipComplete>("TipComplete"), member<&QuestItem::tfTime>("tfTime"),
     member<&QuestItem::btnNormal>("btnNormal"), member<&QuestItem::btnLimit>("btnLimit"),
     member<&QuestItem::iconActivity>("iconActivity"), member<&QuestItem::iconMC>("iconMC"),
     member<&QuestItem::icon7Days>("icon7Days"), member<&QuestItem::iconSuperMajor>("iconSuperMajor")},
    {button<&QuestItem::_onBtnClick>("pressIcon")},
    &tipLayout,
    LayoutBinding::Also::otherFile};

void QuestItem::setData(const tagQuestDisplayInfo& quest) {
    if (!getLayoutRoot()) return;  // a broken file: the place stays empty
    btnNormal->setTouchPriority(2);
    btnLimit->setTouchPriority(2);
    if (!tip_) {
        tip_ = LayoutUiUtil::CreateLayoutSkin(tipLayout, this);
        // An empty layout takes the place of one that couldn't be created, so the later calls of
        // run need no check.
        if (!tip_) tip_ = engine::make<LayoutUI>();
        tipLayer->addChild(tip_);
    }
    tip_->run("keeping");
    quest_ = quest;
    // The cell may be taken over in the middle of the slide from _playNewAni, and would stay
    // shifted to the left. This has to come before _updateStatus, which may start a new slide.
    getLayoutRoot()->stopAllActions();
    getLayoutRoot()->setPosition({});

    const tagQuest_Client* record = config<QuestConfigData>().GetQuestCfgByID(quest.questId);
    if (quest.questId != sevenDays && !record) return;
    showBadges(record);
    showIcon(record ? record->iNpcID : sevenDaysNpc);
    const bool isLimited = QuestMgr::IsTimeLimitQuest(quest.questId);
    btnNormal->setVisible(!isLimited);
    btnLimit->setVisible(isLimited);
    tfTime->setText(!isLimited           ? ""
                    : quest.leftTime < 1 ? "end"
                                         : PelkoUtil::toDayHHMMSSInChinese(quest.leftTime, 1));
    if (record) {
        _updateStatus();
    } else {
        mark(nullptr);
    }
    // Set last, because _playNewAni must still find it false during the cell's first filling.
    hasData_ = true;
}

// Null stands for the seven days entry.
void QuestItem::showBadges(const tagQuest_Client* quest) {
    constexpr int superMayorQuest = 281;
    iconActivity->setVisible(quest && QuestConfigData::isTimeLimitContinueQuest(quest->bType));
    iconMC->setVisible(quest && QuestConfigData::isMonthQuest(quest->bType));
    icon7Days->setVisible(!quest);
    // 281 is the number of a game parameter; the parameter's value is the quest id to compare
    // with.
    iconSuperMajor->setVisible(quest && quest->iID == gameParameter(superMayorQuest));
}

void QuestItem::showIcon(int npcId) {
    icon_.show(iconHolder, engine::formatText("Npc/%d_icon.png", {npcId}));
}

// --- Marks and animations for what has changed.

void QuestItem::mark(engine::Node* shown) {
    for (engine::Node* mark : std::initializer_list<engine::Node*>{Tipnew, TipProgress, TipComplete}) {
        mark->setVisible(mark == shown);
    }
}

// Later lines overrule earlier ones: a quest that was never clicked but has progressed ends with
// TipProgress, not Tipnew.
void QuestItem::_updateStatus() {
    mark(quest_.clicked ? nullptr : Tipnew.get());
    if (!quest_.clicked) _playNewAni();
    if (quest_.status == tagQuestDisplayInfo::ready) _playCompleteAni();
    if (quest_.status == tagQuestDisplayInfo::progressed) mark(TipProgress);
}

void QuestItem::_playNewAni() {
    static std::set<int> seen;
    // The quest counts as seen even when the cell is filled for the first time and doesn't slide,
    // so it won't slide in later either.
    if (!isFirstTime(seen, quest_.questId) || !hasData_) return;
    getLayoutRoot()->setPosition({-100, 0});
    getLayoutRoot()->runAction(engine::moveTo(0.8f, {}));
}

void QuestItem::_playCompleteAni() {
    static std::set<int> seen;
    if (!isFirstTime(seen, quest_.questId)) return mark(TipComplete);
    // The first time, the progress mark leaves with "out", and 0.8 seconds later _inAni brings the
    // complete mark in. After that the complete mark is simply there.
    mark(TipProgress);
    tip_->run("out");
    schedule("completion", {this, &QuestItem::_inAni}, 0.8f, 0);
}

// The cell may show another quest by now.
void QuestItem::_inAni() {
    if (quest_.status != tagQuestDisplayInfo::ready) return;
    mark(TipComplete);
    tip_->run("in");
}

void QuestItem::_onBtnClick() {
    if (quests()->getQuestUI()->IsScrolling() || !guideAllows()) return;
    tip_->run("in");
    if (quest_.status == tagQuestDisplayInfo::progressed) TipProgress->setVisible(false);
    // Passes a copy, so that filling this cell anew during the call can't change the quest being
    // handled.
    quests()->ClickQuestItem(tagQuestDisplayInfo(quest_));
}
