// Guides through the port and the exchange.
#include "Classes/funcmodules/GuideModule/questGuide/BaseQuestGuide.h"

namespace {

constexpr const char* traffic = "EVENT_CLICK_BTN_TRAFFIC ";  // the blank belongs to the name

// The port's button stands in the traffic menu.
class PortGuide : public BaseQuestGuide {
protected:
    // Both port guides share these two steps, and inPort takes over once the sail button is
    // tapped.
    void afterWindow() override {
        closeHudMenus();
        ShowArrowOnTrafficBtn();
        next(traffic, &PortGuide::toPort);
    }
    void toPort() {
        ShowArrowOnSailBtn();
        next("EVENT_CLICK_BTN_SAIL", &PortGuide::inPort);
    }

private:
    virtual void inPort() = 0;
};

class QuestShipUpgradeGuide : public PortGuide {
    using Self = QuestShipUpgradeGuide;

    void inPort() override {
        ShowArrowOnDockBtn();
        // hear is used because the handler wants to see the value itself: _onGoToFourth notes the
        // tap whatever window it carries, and _onGoToExtra compares the window that closes.
        hear("EVENT_SAIL_DOCKDIALOG_CLICK", &Self::_onGoToFourth);
        hear("closeDialog", &Self::_onGoToExtra);
    }
    // Opening the dock closes the port as well. The guide ends only if the port closes without that.
    void _onGoToExtra(int dialog) {
        // The exchange reads the flag and clears it in one go. If the dock was tapped, the port's
        // closing finds true, sets false and the guide goes on; a further closing finds false and
        // stops it. Other windows fail the first test and leave the flag alone.
        if (dialog == of(DialogType::PortDialog) && !std::exchange(goesToDock_, false)) StopGuide();
    }
    void _onGoToFourth(int dialog) {
        // Set before the test, so that the tap is remembered even when the event carries another
        // window than the port.
        goesToDock_ = true;
        if (dialog != of(DialogType::PortDialog)) return;
        // The port's two handlers go before closeDialog is heard again below; otherwise
        // _onGoToExtra would still answer to closings while the dock is in use.
        forget("EVENT_SAIL_DOCKDIALOG_CLICK");
        forget("closeDialog");
        ShowArrowOnShipItemUpgradePos();
        next("EVENT_SAIL_SHIP_UPGRADE_BTN_CLICK", &Self::_onGoToFifth);
        hear("closeDialog", &Self::_onGoToNineth);
    }
    void _onGoToFifth() {
        ShowArrowOnChooseMaterialBtn();
        next("EVENT_SAIL_SHIP_CHOOSE_MATERIAL_CLICK", &Self::_onGoToSixth, of(DialogType::DockUpgradeDialog));
    }
    void _onGoToSixth() {
        ShowArrowOnFirstMaterial();
        next("EVENT_SAIL_SHIP_CHOOSE_MATERIAL", &Self::_onGoToSeventh);
    }
    void _onGoToSeventh() {
        // _onGoToNineth also stops the guide when the part selection closes. Once a material is
        // chosen that closing no longer matters, so from here only the upgrade window's closing
        // counts.
        forget("closeDialog");
        ShowArrowOnUpgradeBtn();
        next("EVENT_SAIL_SHIP_UPGRADE", &Self::StopGuide, of(DialogType::DockUpgradeDialog));
        next("closeDialog", &Self::StopGuide, of(DialogType::DockUpgradeDialog));
    }
    // Takes the window as a value because three of them count, where next can name just one.
    void _onGoToNineth(int dialog) {
        if (dialog == of(DialogType::DockDialog) || dialog == of(DialogType::DockUpgradeDialog) ||
            dialog == of(DialogType::DockPartSelectDialog)) {
            StopGuide();
        }
    }

    bool goesToDock_ = false;
};

class QuestBeginSailGuide : public PortGuide {
    using Self = QuestBeginSailGuide;

    void inPort() override {
        ShowArrowOnFirstShip();
        next("EVENT_SAIL_PORT_FIRST_SHIP", &Self::_onGoToFifth, of(DialogType::PortDialog));
        // Stays in force while the arrow moves from the ship to the button for sailing, as both
        // stand in the port.
        next("closeDialog", &Self::StopGuide, of(DialogType::PortDialog));
    }
    void _onGoToFifth() {
        ShowArrowOnBeginSailBtn();
        next("EVENT_BEGIN_SAIL_BTN", &Self::_onGoToSixth, of(DialogType::PortDialog));
    }
    void _onGoToSixth() {
        // The port's closing must no longer end the guide now that the arrow stands on the map.
        // Instead the map and its point window are watched, by _onGoToTenth.
        forget("closeDialog");
        ShowArrowOnFirstSailPlace();
        next("EVENT_FIRST_SAILPLACE_CLICK", &Self::_onGoToSeventh, of(DialogType::SailMapDialog));
        hear("closeDialog", &Self::_onGoToTenth);
    }
    void _onGoToSeventh() {
        ShowArrowOnMapInfoBeginSailBtnPos();
        next("EVENT_FIRST_SAILPLACE_BEGINSAIL_CLICK", &Self::StopGuide, of(DialogType::SailMapPointDialog));
    }
    void _onGoToTenth(int dialog) {
        if (dialog == of(DialogType::SailMapDialog) || dialog == of(DialogType::SailMapPointDialog)) StopGuide();
    }
};

// The exchange is reached straight from the HUD, without the traffic menu, so this guide does not
// derive from PortGuide.
class QuestExchangeGuide : public BaseQuestGuide {
    using Self = QuestExchangeGuide;

    void afterWindow() override {
        closeHudMenus();
        ShowArrowOnExchangeBtn();
        next("EVENT_SAIL_EXCHANGEDIALOG_CLICK", &Self::_onGoToSixth);
    }
    void _onGoToSixth() {
        showArrowOnFirstZhenBao();
        next("EVENT_SAIL_FIRST_ZHENBAO_CLICK", &Self::_onGoToSeventh, of(DialogType::ExchangeDialog));
    }
    void _onGoToSeventh() {
        ShowArrowOnFirstExchangeBtnPos();
        next("EVENT_SAIL_EXCHANGE_FIRST_BTN_CLICK", &Self::StopGuide, of(DialogType::ExchangeConfirmDialog));
    }
};

// The keys continue after the town guides' 12, and guildGuides goes on from 16.
const FactoryQuestGuide seaGuides{
    {13, guide<QuestShipUpgradeGuide>}, {14, guide<QuestBeginSailGuide>}, {15, guide<QuestExchangeGuide>}};

}  // namespace
