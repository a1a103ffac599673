/*
 * Runs a production building through its round: it is built, wants supply, produces and has its
 * output ready. Changes go through setStatus, where enter starts or clears the countdown, and
 * updateLeftTime makes the change that is due when the time is up. The owner's tap does what the
 * status asks for; supply and output go to the server as requests, with the building marked as
 * clicked. Help from friends runs alongside in its own state, which can take over a tap. A
 * visitor's tap deals with that help only.
 */
#include "Classes/funcmodules/MapItemModule/ProductBuildingItem.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/ProductBuildItemImage.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"
#include "protocol/town/Produce.records.h"

using namespace PelkoProtocol;

namespace {

constexpr int tutorialBakery = 530002, tutorialSeconds = 3;

}  // namespace

ObjectPool<ProductBuildingItem>& ProductBuildingItem::m_gItemPool = *new ObjectPool<ProductBuildingItem>(10);

ProductBuildingItem* ProductBuildingItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void ProductBuildingItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void ProductBuildingItem::reset() {
    ProducingItem::reset();
    help_ = HELP_NONE;
}

void ProductBuildingItem::initController(int viewType) {
    makeImage(&ProductBuildItemImage::create, viewType);
}

// The cast holds because initController makes no other kind of image.
ProductBuildItemImage* ProductBuildingItem::getItemImage() const {
    return static_cast<ProductBuildItemImage*>(BaseItem::getItemImage());
}

// --- What it does.

int ProductBuildingItem::productionTime() {
    // A guide that holds back free play counts as the tutorial. Only the tutorial's bakery is
    // shortened then, to 3 seconds; other buildings keep the time of their row.
    const bool tutorial = !guideAllows();
    return tutorial && id_ == tutorialBakery ? tutorialSeconds : growthTime();
}

void ProductBuildingItem::enter(ProduceState status) {
    status_ = status;
    if (status == STATE_PRODUCING || status == STATE_BUILDING) {
        const auto* row = getConfig();
        // beginTime keeps a countdown that is already set. After setLeftTime(40), entering
        // STATE_PRODUCING goes on from 40 instead of the full time.
        beginTime(status == STATE_PRODUCING ? productionTime() : row ? row->dwBuildTime : 0);
        getItemImage()->startTimer();
    } else if (status == STATE_WANTS_SUPPLY || status == STATE_OUTPUT_READY) {
        // Without clearing, the next beginTime would find the old countdown still set and not
        // start a new one.
        clearTime();
        getItemImage()->stopTimer();
    }
    // Help belongs to a single round, so the friend is forgotten when the next one begins.
    if (status == STATE_WANTS_SUPPLY) {
        help_ = HELP_NONE;
        friendUid_ = 0;
        friendLevel_ = 0;
    }
}

void ProductBuildingItem::setStatus(ProduceState status) {
    if (!getItemImage()) return;
    // An unchanged status leaves the countdown alone but is still drawn, because setClicked(false)
    // relies on that to bring the balloon back.
    if (status != status_) enter(status);
    redraw();
}

void ProductBuildingItem::redraw() {
    getItemImage()->setStatus(status_, help_, ownTown_, helpActive_);
}

// Construction ends in the wish for supply, production in a ready output, and only the latter
// fires the event. In other statuses there is no time to follow, so nothing happens.
void ProductBuildingItem::updateLeftTime() {
    if (status_ != STATE_PRODUCING && status_ != STATE_BUILDING) return;
    if (GetLeftTime() > 0) {
        getItemImage()->refreshPicture();
    } else if (status_ == STATE_BUILDING) {
        setStatus(STATE_WANTS_SUPPLY);
    } else {
        setStatus(STATE_OUTPUT_READY);
        fire("growItemComplete");
    }
}

void ProductBuildingItem::setActivatingHelp(bool active) {
    const bool changed = active != helpActive_;
    helpActive_ = active;
    // Before there is an image the switch is merely remembered, and the next redraw takes it into
    // account.
    if (changed && getItemImage()) redraw();
}

void ProductBuildingItem::showTopTips(bool show) {
    if (!getItemImage()) return;
    if (show) {
        // Which tip is due depends on status and help, so showing goes through a full redraw,
        // while hiding needs neither.
        redraw();
    } else {
        getItemImage()->showTopTips(false);
    }
}

void ProductBuildingItem::playImmediatelyCompleteAni() {
    if (getItemImage()) getItemImage()->playImmediatelyCompleteAni();
}

void ProductBuildingItem::playFoisonAni() {
    if (getItemImage()) getItemImage()->playFoisonAni();
}

// --- Taps in the player's own town.

bool ProductBuildingItem::_checkAndSendProductCost() {
    const auto* row = getConfig();
    if (!row) return false;
    std::vector<tagGeneralThing> needs = BuildingConfigData::materialsOf(*row);
    // Material already promised elsewhere is added to the need: with 3 needed and 2 promised, the
    // storage is asked about 5. The request itself is sent later, by playSupply.
    for (tagGeneralThing& need : needs) need.dwItemNum += townItems()->getPromisedMaterial(need.dwItemID);
    return storage()->consumeMetarial(needs);
}

void ProductBuildingItem::onClick() {
    if (!getItemImage() || layers()->getOperationStatus() != OPERATION_NORMAL) return;
    // A building that is still playing its animation or waiting for an answer takes no further
    // tap, so the same supply or output isn't requested twice.
    if (getIsOpAniPlaying() || isClicked() || !getConfig()) return;
    if (!guideAllows(GUIDE_PRODUCTION, id_, getTileIndex())) return;

    // An open offer of help takes over the tap while the building produces or has its output
    // ready. In the other two statuses the offer is ignored, and with helpActive_ off the tap
    // works as if there were none.
    const bool offered = help_ == HELP_OFFERED && helpActive_;
    if (status_ == STATE_BUILDING) {
        SoundManager::GetInstance()->PlayEffect("sound/Building.mp3");
        showDialog();
    } else if (status_ == STATE_WANTS_SUPPLY) {
        supply();
    } else if (status_ == STATE_PRODUCING && !offered) {
        SoundManager::GetInstance()->PlayEffect("sound/Production.mp3");
        showDialog();
        getItemImage()->announce("clickProductItem");
    } else if (status_ == STATE_OUTPUT_READY && !offered) {
        collect();
    } else if (offered) {
        // The flag tells the menu which of the two statuses it opens for.
        getItemImage()->showHelpMenu(status_ == STATE_PRODUCING);
    }
}

void ProductBuildingItem::supply() {
    // If the storage can't cover the cost, the dialog opens instead and no request is sent.
    if (_checkAndSendProductCost()) {
        playSupply();
    } else {
        showDialog();
        getItemImage()->announce("clickProductItem");
    }
}

void ProductBuildingItem::collect() {
    // With a full warehouse the player is told so, and the building keeps its output.
    if (!storesProduct()) return;
    playOutput();
    SoundManager::GetInstance()->PlayEffect("sound/Collect.mp3");
}

void ProductBuildingItem::playSupply() {
    playTap("sound/AddMaterial.mp3");
    townItems()->sendBuildingProduceRequest(uid_, PRODUCE_SUPPLY);
}

// Doesn't ask whether the warehouse has room; collect does that before calling it.
void ProductBuildingItem::playOutput() {
    playTap("sound/Delivery.mp3");
    townItems()->sendBuildingProduceRequest(uid_, PRODUCE_OUTPUT);
}

void ProductBuildingItem::showDialog() {
    // A building that wants supply has had its countdown cleared, so the dialog gets a plain 0.
    const int left = status_ == STATE_WANTS_SUPPLY ? 0 : GetLeftTime();
    townItems()->showItemDialog(uid_, getConfig(), status_, left, friendUid_);
}

// Asks neither the guide nor whether a tap is pending, unlike onClick, and sends no request. The
// dialog opens only during construction; the announcement is made in any status.
void ProductBuildingItem::processClick() {
    if (!getConfig()) return;
    if (status_ == STATE_BUILDING) showDialog();
    getItemImage()->announce("clickProductItem");
}

// --- Taps of a visitor.

void ProductBuildingItem::onVisitorClick() {
    const auto* row = getConfig();
    if (!row) return;
    MapItemMgr* map = townItems();
    if (help_ == HELP_NONE) {
        // Without any help so far, a visitor can offer his only during production, and only for
        // buildings whose row permits it.
        if (status_ != STATE_PRODUCING || !row->bCanHelp) return;
        if (!map->canOperateInVisitorByHelp(PelkoProtocol::ENROLL_PRODUCE)) return;
        // The alert takes the place of the dialog, so a single tap never opens both.
        if (help()->needShowAlert(PelkoProtocol::ENROLL_PRODUCE)) {
            map->showHelpAlert(PelkoProtocol::ENROLL_PRODUCE, uid_);
        } else {
            map->showItemHelpDialog(uid_, row, UserData::g_UserId, GetLeftTime());
        }
    } else if (help_ == HELP_OFFERED || help_ == HELP_ACCEPTED) {
        // Once a friend is involved, the tap shows the profile of friendUid_, provided that the
        // current uid is that of a friend.
        if (friends()->IsMyFriend(DataManager::getInstance()->getCurrentUid())) {
            profiles()->ShowStrangerInfoDialog(true, friendUid_);
        }
    }
}
