/*
 * Runs two panels of figures for the display stand: the player's money, and the stand's prosperity
 * with its machines. The money panel hands its labels to MoneyUI, keyed by currency, and adds a
 * tip for cards. The prosperity panel reads its numbers from the stand manager when it opens and
 * again at each change event, and its buttons open tips beside the node that was pressed.
 */
#include "Classes/funcmodules/DisplayStandModule/UI/StandValues.h"

#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/TipModule/DisplayStandTips.h"
#include "data/player/PlayerAttributes.h"
#include "engine/core/Events.h"
#include "protocol/Items.records.h"

using namespace PelkoProtocol;

// --- Money.

const LayoutBinding DisplayStandBaseValue::layout{
    "displayBaseValueLayer",
    "UI/Panel/panelDisplayStand/display_base_value.ccbi",
    {member<&DisplayStandBaseValue::goldCoin>("goldCoin"), member<&DisplayStandBaseValue::cardValue>("cardValue"),
     member<&DisplayStandBaseValue::diamond>("diamond")},
    {button<&DisplayStandBaseValue::_onShowGold>("pressGold"),
     button<&DisplayStandBaseValue::pressCard>("pressCard"),
     button<&DisplayStandBaseValue::_onShowDiamond>("pressDiamond"),
     button<&DisplayStandBaseValue::_onShowPay>("pressRecharge")}};

// MoneyUI knows the labels only through this table, so a further currency needs an entry here as
// well as a label in the layout.
void DisplayStandBaseValue::_initUI() {
    AbstractPanel::_initUI();
    labels_ = {
        {BASEINFO_TYPE_GOLD, goldCoin}, {BASEINFO_TYPE_DISPLAYCARD, cardValue}, {BASEINFO_TYPE_DIAMOND, diamond}};
}

// Gold, diamonds and recharging use handlers inherited from MoneyUI; the cards need their own
// because their explanation belongs to the stand.
void DisplayStandBaseValue::pressCard(engine::Node* sender, unsigned) {
    constexpr int whatCardsAreFor = 675;
    _onShowTip(sender, whatCardsAreFor);
}

// --- The vehicles on the stand.

using Panel = DisplayStandProsperityValue;
const LayoutBinding Panel::layout{
    "displayProsperityValueLayer",
    "UI/Panel/panelDisplayStand/ProsperityValue.ccbi",
    {member<&Panel::prosperity>("prosperity"), member<&Panel::carNum>("carNum"),
     member<&Panel::shipNum>("shipNum"), member<&Panel::planeNum>("planeNum")},
    {button<&Panel::pressProsperity>("pressProsperity"), button<&Panel::pressMachines<ITEM_CAR>>("pressCar"),
     button<&Panel::pressMachines<ITEM_SHIP>>("pressShip"),
     button<&Panel::pressMachines<ITEM_PLANE>>("pressPlane")}};

// The holder is set before the panel is shown. The update() at the end fills in the first values,
// since the event only reports later changes.
void Panel::showUI(unsigned, engine::Node* holder) {
    setHolder(holder);
    show(true);
    update(nullptr);
}

// Listens only while the panel is shown. _beforeClose() has to remove the same event name, or a
// closed panel would still be called.
void Panel::_beforeShow() {
    EventDispacher::getInstance()->addEvent(this, &Panel::update, "EVENT_DISPLAY_PROSPERITY_CHANGE");
}
void Panel::_beforeClose() {
    EventDispacher::getInstance()->removeEvent(this, "EVENT_DISPLAY_PROSPERITY_CHANGE");
}

// The event's argument is ignored, which is why showUI() can pass nullptr.
void Panel::update(engine::Object*) {
    auto* const stand = stands();
    uint32_t cars = 0, ships = 0, planes = 0;
    prosperity->setText(std::to_string(stand->getCurrMachineProsperity(cars, ships, planes)));
    // Only the first entry spells out std::pair; the type of the whole list is deduced from it. A
    // new kind of machine needs a label and an entry here.
    for (const auto& [kind, label] :
         {std::pair{ITEM_CAR, carNum.get()}, {ITEM_SHIP, shipNum.get()}, {ITEM_PLANE, planeNum.get()}}) {
        label->setText(std::to_string(stand->countOf(kind)));
    }
}

void Panel::pressProsperity(engine::Node* sender, unsigned) {
    DisplayStandProsperityTip::getInstance()->show(sender, true);
}

// A button handler has no room for an extra argument, so the kind is a template parameter and each
// button in the layout gets its own instance. The body can stay in this .cpp because the layout
// above is what instantiates it.
template <int kind>
void Panel::pressMachines(engine::Node* sender, unsigned) {
    DisplayStandMachineTip::getInstance()->show(sender, kind);
}
