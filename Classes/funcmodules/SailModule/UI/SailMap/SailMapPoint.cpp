/*
 * Draws one place of the sea map and reacts to a press on it. setData keeps copies of the port and
 * the place, and state() derives from them, the opened places and the player's items which one of
 * five buttons is visible. _onPress asks state() again, so it acts on what holds at that moment
 * and not on what was drawn. It then opens the voyage dialog, explains what is lacking, or offers
 * to open the place.
 */
#include "Classes/funcmodules/SailModule/UI/SailMap/SailMapPoint.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogType.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/Texts.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Events.h"
#include "idstorage/IDStorageMgr.h"

namespace {

enum { missing = 295, openIt = 296, tooWeak = 297 };  // numbers of texts

int held(int chipId) {
    return IDStorageMgr::GetInstance()->getItemNumByID(chipId);
}

}  // namespace

const LayoutBinding SailMapPoint::layout{
    "panelPort_mapItemLayer",
    "UI/Port/panelPort_mapItem.ccbi",
    {member<&SailMapPoint::tfIndex>("tfIndex"), member<&SailMapPoint::btnNormal>("btnNormal"),
     member<&SailMapPoint::btnUnlock>("btnUnlock"), member<&SailMapPoint::btnToLock>("btnToLock"),
     member<&SailMapPoint::btnLock>("btnLock"), member<&SailMapPoint::btnDisabled>("btnDisabled"),
     member<&SailMapPoint::iconEffect>("iconEffect")},
    {button<&SailMapPoint::_onPress>("pressTarget")}};

// Fails when the layout can't be created, so a marker that exists has its bound labels and
// buttons.
bool SailMapPoint::init() {
    LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (root) addChild(root);
    return root;
}

bool SailMapPoint::isInReach() const {
    const auto* ship =
        config<SailConfigData>().getSailShipUpgradeInfo({port_.stShip.dwShipID, port_.stShip.wShipLevel});
    // Power depends on the ship's model and level together. Equality is enough: a power of 300
    // reaches a place that needs 300 but not one that needs 301. A ship without a row reaches
    // nothing.
    return ship && ship->iPower >= place_.iNeedPower;
}

// The order of the tests matters. An open place is judged by the ship's power alone, and items
// count only once the place before it is open. With 10 needed, 10 held gives canBeOpened and 9
// gives lacksChips.
SailMapPoint::State SailMapPoint::state() const {
    SailMgr* ships = sail();
    if (ships->isMapPointOpen(static_cast<int>(place_.dwID))) return isInReach() ? State::open : State::tooFar;
    if (!ships->isMapPointOpen(place_.iPrePointID)) return State::unknown;
    return held(place_.iNeedItemID) >= place_.iNeedItemNum ? State::canBeOpened : State::lacksChips;
}

void SailMapPoint::setData(const PelkoProtocol::Port& port, const tagSailExplorePoint_Client& place, int number) {
    port_ = port;
    place_ = place;
    const State now = state();
    tfIndex->setText(std::to_string(number));
    // The buttons' names don't tell their states: btnLock stands for an open place beyond the
    // ship's power, btnUnlock for too few items, and btnToLock for a place that can be opened now.
    btnNormal->setVisible(now == State::open);
    iconEffect->setVisible(now == State::open);
    btnLock->setVisible(now == State::tooFar);
    btnDisabled->setVisible(now == State::unknown);
    btnDisabled->setEnabled(false);
    btnUnlock->setVisible(now == State::lacksChips);
    btnToLock->setVisible(now == State::canBeOpened);
}

void SailMapPoint::_onPress() {
    const int id = static_cast<int>(place_.dwID);
    switch (state()) {
        case State::open:
            sail()->showSailMapPointDialog(port_, id);
            // Place 1 is also the one whose position SailMapDialog::getFirstSailPlacePos gives to
            // the guide.
            if (id == 1) {
                fire("EVENT_FIRST_SAILPLACE_CLICK", DialogType::SailMapDialog);
            }
            return;
        case State::tooFar:
            return explain(gameText(tooWeak, {place_.iNeedPower}), 240, engine::Align::centre);
        // Ends in what is held against what is needed, such as "7/10".
        case State::lacksChips:
            return explain(engine::formatText("%s%s %d/%d",
                                              {gameText(missing), PelkoUtil::getNameInSentence(place_.iNeedItemID),
                                               held(place_.iNeedItemID), place_.iNeedItemNum}),
                           210, engine::Align::left);
        case State::canBeOpened:
            return askToOpen();
        case State::unknown:
            return;
    }
}

void SailMapPoint::explain(std::string_view text, float width, engine::Align align) {
    auto* tip = DefaultTipDown::getInstance();
    tip->show(text, nullptr, width, align, 30);
    const engine::Size size = btnUnlock->contentSize();
    // The tip hangs from the top middle of btnUnlock even when another button is the visible one,
    // as for a place that is too far. The point is converted because the tip lives in another
    // layer.
    tip->hangFrom(btnUnlock->pointTo(*layers()->getTipLayer(), {size.width / 2, size.height}));
}

// The "+" is for other tables' texts. Ours leaves it out, since before a price it reads as a gain.
void SailMapPoint::askToOpen() {
    // The lambda takes a copy of the id and not this marker, so the confirmation still works if
    // the map has been rebuilt in the meantime.
    askThen(gameText(openIt, {PelkoUtil::getNameInSentence(place_.iNeedItemID), "+", place_.iNeedItemNum}),
            [id = static_cast<int>(place_.dwID)] { sail()->sendOpenMapReq(id); });
}
