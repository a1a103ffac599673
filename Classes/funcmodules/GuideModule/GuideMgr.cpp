#include "Classes/funcmodules/GuideModule/GuideMgr.h"

#include <iterator>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuideModule/Guide.records.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/GuideModule/action/BaseGuideAction.h"
#include "Classes/funcmodules/GuideModule/action/FactoryGuideAction.h"
#include "Classes/funcmodules/GuideModule/questGuide/QuestGuideMgr.h"
#include "Classes/funcmodules/LoginModule/view/VersionIntoPage.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MapItemModule/MainBuildingItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/GuideConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"
#include "net/MessageManager.h"

using namespace PelkoProtocol;

namespace {

constexpr int completed = 999, skipped = 10000;
constexpr const char *stepEnded = "gotoNextGuide", *newsRead = "closeVersionInto";

// The player's own values that the tutorial covers with its own and restores at its end, in this order. Diamonds
// aren't among them, because the server sends those.
constexpr int covered[] = {BASEINFO_TYPE_GOLD,
                           BASEINFO_TYPE_GREEN,
                           BASEINFO_TYPE_EXP,
                           BASEINFO_TYPE_LEVEL,
                           BASEINFO_TYPE_HEART,
                           BASEINFO_TYPE_PROSPERITY,
                           BASEINFO_TYPE_HIGHESTPROSPERITY,
                           BASEINFO_TYPE_RECHARGE};

// Some steps need what the ones before them have left in the town: they begin with the first of these.
int resumedAt(int step) {
    constexpr struct {
        int first, last, beginning;
    } parts[] = {{3, 8, 2}, {10, 10, 9}, {13, 21, 12}, {23, 25, 22}, {28, 30, 27}, {32, 38, 31}};
    for (const auto& part : parts) {
        if (step >= part.first && step <= part.last) return part.beginning;
    }
    return step;
}

void showQuests(bool show) {
    if (QuestUI* column = quests()->getQuestUI()) column->showTableView(show);
}

// Ends whatever the player is doing when he skips the rest of the tutorial.
void putAway() {
    if (layers()->getOperationStatus() != OPERATION_NORMAL)
        EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
    DialogsManager::GetInstanse()->CloseAllDialog();
}

}  // namespace

GuideMgr* GuideMgr::GetInstance() {
    return singleton<GuideMgr>();
}

GuideMgr::GuideMgr() = default;
GuideMgr::~GuideMgr() = default;

bool GuideMgr::Init() {
    if (!questGuides_) {
        questGuides_ = new QuestGuideMgr;
        questGuides_->Init();
    }
    return IModuleMgr::Init();
}

bool GuideMgr::Finalize() {
    endAction();
    step_ = nullptr;
    EventDispacher::getInstance()->removeEvent(this, stepEnded);
    if (questGuides_) questGuides_->Finalize();
    questGuides_ = nullptr;
    return IModuleMgr::Finalize();
}

// Called at the logout, and at the tutorial's end.
bool GuideMgr::ResetModuleData() {
    skipTimer_.stop();
    endAction();
    step_ = nullptr;
    for (const char* event : {stepEnded, newsRead, "loginSuccess"})
        EventDispacher::getInstance()->removeEvent(this, event);
    if (questGuides_) questGuides_->reset();
    if (!std::exchange(isActive_, false)) return true;
    if (MainUI* hud = MainUIMgr::getUI()) {
        hud->setLeftBackGroupButtonVisible(true);
        hud->setRightGroupButtonVisible(true);
    }
    return true;
}

// --- Steps.

void GuideMgr::SetStartGuideId(int step) {
    // Whoever has experience is past the tutorial, whatever the server remembers.
    SetGuideId(player()->getCurExp() <= 0 ? resumedAt(step) : 0);
}

// Tells the server again that the tutorial has ended: the connection may have been lost before it heard of that.
void GuideMgr::tellEndAgain(int serverStep) {
    if (!step_ && config<GuideConfigData>().getGuideConfigByID(serverStep)) UpdateGuideStep(completed);
}

void GuideMgr::SetGuideId(int id) {
    const tagGuide_Client* row = config<GuideConfigData>().getGuideConfigByID(id);
    // A copy, since the tables may be loaded anew.
    step_ = row ? std::make_unique<const tagGuide_Client>(*row) : nullptr;
    if (!row) return;
    endAction();
    action_ = FactoryGuideAction::GetActionByType(*row);
}

void GuideMgr::endAction() {
    if (action_) action_->Finalize();
    action_ = nullptr;
}

int GuideMgr::GetCurGuideId() const {
    return step_ ? step_->dwID : 0;
}
int GuideMgr::getCurGuideActionType() const {
    return step_ ? step_->dwActionType : 0;
}

void GuideMgr::StartGuide(engine::Object*) {
    constexpr int hiddenBuilding = 550001, patience = 60'000;
    if (isActive_ || !step_ || player()->getCurExp() > 0) return;
    engine::log("StartGuide");
    initGuideDate(step_->dwID);
    engine::log("initGuideDate");

    isActive_ = true;
    showQuests(false);
    hideOtherButtons();
    auto* const items = townItems();
    items->removePeople();
    items->removeItemById(hiddenBuilding);
    if (auto* mansion = dynamic_cast<MainBuildingItem*>(items->getMapItemById(CityData::mansionId)))
        mansion->setBuildingLevel(1);
    dataManager()->getCityData()->setMansionLevel(1);

    BaseGuideAction::offerToSkip(false);
    skipTimer_.once(patience, [this] { _onShowOutBtn(nullptr); });
    EventDispacher::getInstance()->addEvent(this, &GuideMgr::_OnGoToNextGuide, stepEnded);
    EventDispacher::getInstance()->addEvent(this, &GuideMgr::loggedInAgain, "loginSuccess");
    if (!VersionIntoPage::isShown()) return void(DoCurAction());
    // The first step waits until the player has closed the pages about the game: its words would shine through
    // them.
    EventDispacher::getInstance()->addEvent(
        this,
        [this](engine::Object*) {
            EventDispacher::getInstance()->removeEvent(this, newsRead);
            DoCurAction();
        },
        newsRead);
}

bool GuideMgr::DoCurAction() {
    if (!step_ || !action_) return false;
    const int id = step_->dwID;
    UpdateGuideStep(id);
    action_->DoAction();
    engine::log("GuideMgr::DoCurAction -------- %d!!!!", id);
    return true;
}

void GuideMgr::UpdateGuideStep(int step) {
    GamePlay::MessageManager::GetInstance()->Ask<Guild_Request>(
        [step](Guild_Request& request) { request.wGuildStep = static_cast<uint16_t>(step); });
}

void GuideMgr::_OnGoToNextGuide(engine::Object* payload) {
    const auto* ended = dynamic_cast<EventTypes::EventGuideData*>(payload);
    if (!ended) return;
    const int next = ended->stepId + 1;
    SetGuideId(next);
    if (!DoCurAction()) FinishGuide(next > skipped ? next : completed);
}

void GuideMgr::_onShowOutBtn(engine::Object*) {
    BaseGuideAction::offerToSkip(true);
    if (action_) action_->setBtnOutVisible(true);
}

void GuideMgr::FinishGuide(int result) {
    engine::log("GuideMgr::FinishGuide!!!!");
    // The map is open to touches from here on, and would take the end of the one that has finished the tutorial.
    engine::TouchDispatcher::get().cancelAll();
    UpdateGuideStep(result);
    ResetModuleData();
    restorePlayer();
    putAway();
    showQuests(true);
    questGuides_->StartFristQuestGuide();
    // Clouds close over the town, and it is loaded anew as the server has it.
    townItems()->ResetInitMapItem();
    MainUIMgr::getInstance()->PlayStartEnterFriendCloudEffect(true);
    storage()->sendStorageReq();
    friends()->InitFriendsData();
}

// Hides the HUD's buttons except those for the shop and the warehouse, which the lessons need.
void GuideMgr::hideOtherButtons() {
    MainUI* const hud = MainUIMgr::getUI();
    if (!isActive_ || !hud) return;
    hud->setLeftBackGroupButtonVisible(getCurGuideActionType() == GUIDE_OTHER_MENU);
    hud->setRightBackGroupButtonVisible(true);
    hud->setRightGroupButtonVisible(false);
}

// --- The values that the player has in the tutorial.

void GuideMgr::initGuideDate(int step) {
    for (const int id : covered) attributes_[id] = player()->GetAttributeValueByID(id);
    int32_t values[BASEINFO_TYPE_LAST + 1]{};
    for (const auto& [id, value] : player()->getArrayAttribute()) {
        if (id >= 0 && id <= BASEINFO_TYPE_LAST) values[id] = value;
    }
    // What he would have by now, had he played all steps before this one.
    constexpr int startingGold = 1, startingDiamonds = 2;
    const int gold = gameParameter(startingGold), diamonds = gameParameter(startingDiamonds);
    const struct {
        int lastStep, id, value;
    } course[] = {
        {0, BASEINFO_TYPE_GOLD, gold},
        {0, BASEINFO_TYPE_GREEN, -100},
        {0, BASEINFO_TYPE_HEART, 0},
        {0, BASEINFO_TYPE_DIAMOND, diamonds},
        {0, BASEINFO_TYPE_EXP, 0},
        {0, BASEINFO_TYPE_LEVEL, 1},
        {0, BASEINFO_TYPE_PROSPERITY, 186},
        {0, BASEINFO_TYPE_HIGHESTPROSPERITY, 190},
        {0, BASEINFO_TYPE_RECHARGE, 0},
        {8, BASEINFO_TYPE_GOLD, gold - 1},
        {8, BASEINFO_TYPE_EXP, 1},
        {21, BASEINFO_TYPE_DIAMOND, diamonds - 1},
        {26, BASEINFO_TYPE_GOLD, gold + 1},
        {26, BASEINFO_TYPE_EXP, 3},
        {30, BASEINFO_TYPE_GOLD, gold - 399},
        {30, BASEINFO_TYPE_GREEN, 100},
        {30, BASEINFO_TYPE_PROSPERITY, 226},
        {38, BASEINFO_TYPE_GOLD, gold - 10399},
        {38, BASEINFO_TYPE_GREEN, 2600},
    };
    for (const auto& [lastStep, id, value] : course) {
        if (step > lastStep) values[id] = value;
    }
    player()->updateAttrs(values);

    constexpr int firstAvatar = 610001;
    AvatarFetchRsp avatars;
    avatars.wNumber = 1;
    avatars.iAvatarID = firstAvatar;
    avatars.astAvatarInfo[0].iAvatarID = firstAvatar;
    player()->SetListGotAvatarId(avatars);
    player()->SetCurAvartar(firstAvatar);
    if (MainUI* hud = MainUIMgr::getUI()) {
        hud->updateMainUI();
        hud->getMoneyUI()->update();
    }
}

// The login has brought the player's own values, so the tutorial covers them again.
void GuideMgr::loggedInAgain(engine::Object*) {
    if (step_) initGuideDate(step_->dwID);
}

void GuideMgr::restorePlayer() {
    for (const int id : covered) dataManager()->updateUserData(id, attributes_[id]);
    player()->SetListGotAvatarId({});  // the server sends the list anew with the town
    if (MainUI* hud = MainUIMgr::getUI()) hud->getMoneyUI()->update();
}

// --- The gate, which lets only the step's own action through.

int GuideMgr::CheckGuideAction(int action, int id1, int id2, int id3) {
    if (!isActive_ || !step_) return 0;
    if (action >= GUIDE_ASK_SOW) return _CreateFakeData(action, id1, id2, id3);
    if (action_ && !action_->CanDoAction()) return 1;
    if (action != step_->dwActionType) return 1;
    if (step_->dwTargetID) return id1 != step_->dwTargetID || id2 != step_->dwTileIndex;
    return step_->dwThirdID && id3 != step_->dwThirdID;
}

bool GuideMgr::isInQuestGuideAction() const {
    return questGuides_ && questGuides_->isGuiding();
}
