/*
 * Keeps the state of a dancing stage and shows it: the owner, a partner if there is one, and a
 * balloon. New data restarts a countdown, and the status is worked out from that countdown
 * whenever it is asked for, not stored. updateDancers then carries the status to the image's
 * timer, the balloon and the figures. The figures are made when first needed and reused until
 * reset removes them, so they must never outlive the stage they point to.
 */
#include "Classes/funcmodules/MapItemModule/StageItem.h"

#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/StageDancerItem.h"
#include "Classes/funcmodules/MapItemModule/image/BaseDancerMapitemImage.h"
#include "Classes/funcmodules/MapItemModule/image/StageMapitemImage.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"

using engine::Point;
using PelkoProtocol::DancingInfo;

// Defaulted here and not in the header, where StageDancerItem is only declared: the Ref members
// need the whole type.
StageItem::StageItem() = default;
StageItem::~StageItem() = default;

StageItem* StageItem::create(int viewType) {
    return prepare(engine::Ref<StageItem>(new StageItem), viewType);
}

void StageItem::initController(int viewType) {
    makeImage(&StageMapitemImage::create, viewType);
}

StageMapitemImage* StageItem::image() const {
    return static_cast<StageMapitemImage*>(getItemImage());
}

const tagBuilding_Client* StageItem::getConfig() {
    return config<BuildingConfigData>().getBuildingConfigByID(id_);
}

void StageItem::setData(uint64_t ownerUid, int stageId, const tagBuilding_Client* row, int password, bool visited,
                        std::span<const DancingInfo> dancers) {
    ownerUid_ = ownerUid;
    id_ = stageId;
    password_ = password;
    visited_ = visited;
    direction_ = 0;
    if (row) setTileSize({static_cast<float>(row->bWidth), static_cast<float>(row->bHeight)});
    image()->setImage();
    // Comes last because it draws at once, using the owner, the password, the visited flag and the
    // tile size set above. An empty list becomes a record of zeros.
    updateDancerData(dancers.empty() ? DancingInfo{} : dancers.front());
}

// --- Who dances, and how long.

void StageItem::updateDancerData(const DancingInfo& dancer) {
    dancer_ = dancer;
    // The countdown and dwRemainTime must start from the same value, because getDancingInfo takes
    // the time passed from their difference.
    left_.start(static_cast<int>(dancer.dwRemainTime));
    updateDancers();
}

const DancingInfo& StageItem::getDancingInfo() {
    const auto left = static_cast<uint32_t>(left_.left());
    // Moves the seconds gone since the last call from one field to the other. With 100 passed and
    // 50 remaining, a call ten seconds later finds 40 left and makes it 110 and 40. Another call
    // in the same second adds nothing.
    dancer_.dwPassTime += dancer_.dwRemainTime - left;
    dancer_.dwRemainTime = left;
    return dancer_;
}

StageItemStatus StageItem::getStatus() {
    const DancingInfo& dancer = getDancingInfo();
    if (!dancer.ullDancerUid) return STAGE_EMPTY;
    if (dancer.dwRemainTime) return STAGE_DANCING;
    // A partner with neither time left nor time passed has not danced, so no share is due.
    return dancer.dwPassTime ? STAGE_DONE : STAGE_EMPTY;
}

void StageItem::updateLeftTime() {
    // Nothing changes while the dance goes on. Once the time is up, updateDancers stops the
    // image's timer, changes the balloon and makes the figures stand still.
    if (getStatus() != STAGE_DANCING) updateDancers();
}

// --- What is seen of it.

bool StageItem::isOpen() {
    return visited_ || player()->getCurLevel() >= gameParameter(parameters::danceLevel);
}

void StageItem::updateDancers() {
    if (!isOpen()) return;
    if (getStatus() == STAGE_DANCING) {
        image()->startTimer();
    } else {
        image()->stopTimer();
    }
    tellStatus();
    placeFigures();
}

void StageItem::tellStatus() {
    image()->setStatus(getStatus(), !visited_, dancer_.ullDancerUid, password_ != 0);
    // Follows every setStatus, so a balloon that was switched off stays off through later changes
    // of status.
    if (!showsTip_) image()->showTopTips(false);
}

// The owner waits alone in the middle. With a partner both face the audience: they dance, and then stand still
// until the share has been paid.
void StageItem::placeFigures() {
    const auto* row = config<BuildingConfigData>().getBuildingResourceByKey(id_, 0, 1);
    if (!row) return;
    // Rounds half the height up: 5 tiles give 3 rows and a y of 50, 4 tiles give 2 rows and 30,
    // before the table's own offset is added.
    const int rows = static_cast<int>(getTileSize().height + 1) / 2;
    const auto aside = static_cast<float>(row->aiStagePos[0]);
    const auto height = static_cast<float>(20 * rows - 10 + row->aiStagePos[1]);
    const bool isAlone = !dancer_.ullDancerUid;
    place(owner_, ownerUid_, {isAlone ? 0 : -aside, height});
    if (!isAlone) {
        place(partner_, dancer_.ullDancerUid, {aside, height});
    } else if (partner_) {
        // The partner only leaves the picture. His object stays in partner_, and place uses it
        // again for the next one.
        partner_->stopAction();
        image()->removeDancer(partner_->getItemImage());
    }
    const bool isDancing = getStatus() == STAGE_DANCING;
    for (StageDancerItem* figure : {owner_.get(), isAlone ? nullptr : partner_.get()}) {
        if (!figure) continue;
        figure->setActionState(isDancing ? ROLE_DANCES : ROLE_STANDS);
        // Must follow place, whose reset takes the lock off again. A lone owner is never locked,
        // so he may wander.
        figure->setLockStandAction(!isAlone && !isDancing);
        figure->startAction();
    }
}

void StageItem::place(engine::Ref<StageDancerItem>& figure, uint64_t uid, Point at) {
    if (!figure) {
        figure = StageDancerItem::create(this);
    } else {
        figure->stopAction();
        figure->reset();
    }
    figure->setData(0, at, ROLE_PLAIN, uid);
    image()->addDancer(figure->getItemImage());
}

void StageItem::removeFigures() {
    // Goes through pointers to the two members, so that the members themselves are emptied and not
    // copies of them.
    for (auto* figure : {&owner_, &partner_}) {
        if (!*figure) continue;
        (*figure)->stopAction();
        image()->removeDancer((*figure)->getItemImage());
        (*figure)->finalize();
        *figure = nullptr;
    }
}

void StageItem::RefreshStageSkin(int stageId) {
    const bool isNew = stageId != id_;
    // Set before the rest, because placeFigures looks up the places on the stage by id_.
    id_ = stageId;
    image()->setImage();
    if (isNew) updateDancers();  // they have another place on it
}

void StageItem::setPosition(Point tile) {
    setTilePos(tile);
    // Places count from the stage, so figures move along with it. Only an owner caught walking is
    // set back to his starting place.
    if (owner_ && owner_->getActionState() == ROLE_WALKS) updateDancers();
}

void StageItem::setFlat(bool flat) {
    BaseItem::setFlat(flat);
    image()->setFlat(flat);
}

void StageItem::showTopTips(bool show) {
    showsTip_ = show;
    if (isOpen()) tellStatus();
}

// --- Taps.

void StageItem::onClick() {
    // The floor is tested first, so a tap on it gets the tip about tours whatever the stage is
    // doing.
    if (image()->isFloorTouched()) return image()->showOpenTourTip();
    if (getStatus() == STAGE_DANCING) {
        image()->setDancerUidForTipShowing(dancer_.ullDancerUid);
        image()->showTopTips(false);
    }
    if (!isOpen()) {
        return tell(gameText(texts::danceFromLevel, {gameParameter(parameters::danceLevel)}));
    }
    stage()->ShowStageDialog();
    GuideMgr::GetInstance()->ShowVersionIntoPage(2, false);
}

void StageItem::onVisitorClick() {
    if (townItems()->canOperateInVisitor()) stage()->ShowStageStrangersDialog();
}

// --- Leaving the map.

void StageItem::reset() {
    // Needs the image and the figures, so it runs before anything is reset.
    removeFigures();
    ownerUid_ = 0;
    password_ = 0;
    visited_ = false;
    showsTip_ = true;
    dancer_ = {};
    left_.clear();
    BaseItem::reset();
}
