/*
 * Checks which batch actions the player may use, asks before some of them and sends the requests.
 * ShowDialog fills the view, where each locked button gets the reason in its label. A press then
 * either acts at once or opens a message box whose answer comes back to an _OnConfirm method.
 * Supplying can take two questions in a row, and covered_, toBuy_ and price_ carry its state from
 * the press to the last answer. The dialog closes once a request has gone out.
 */
#include "Classes/funcmodules/MapItemModule/dialog/BatchOperationDialog.h"

#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "protocol/town/Produce.records.h"

using namespace PelkoProtocol;

namespace {

// The levels from which on the buttons are open.
enum {
    PARAMETER_SUPPLY = 117,
    PARAMETER_OUTPUT = 118,
    PARAMETER_ACCEPT_HELP = 119,
    PARAMETER_SAIL = 324,
    PARAMETER_SAIL_VIP = 325,
    PARAMETER_AWARD = 349,
    PARAMETER_FARM = 350,
};

enum {
    TEXT_GUILD_LEVEL = 210,
    TEXT_WAREHOUSE_FULL = 211,
    TEXT_NOTHING_READY = 213,
    TEXT_NOBODY_WAITS = 214,
    TEXT_SUPPLY_ALL = 215,
    TEXT_BUY_MISSING = 216,
    TEXT_ACCEPT_ALL = 217,
    TEXT_NO_HELP = 218,
    TEXT_EXPLANATION = 219,
    TEXT_VIP_LEVEL = 350,
    TEXT_DISCOVER_FIRST = 569,
};

// Says which level the player needs. Empty when he has reached it.
std::string missingLevel(int level, int parameter, int text) {
    // If the parameter holds 5, level 4 gives the text with a 5 in it, and level 5 gives an empty
    // string.
    const int needed = gameParameter(parameter);
    return level < needed ? gameText(text, {needed}) : "";
}

void ask(std::string_view text, MessageBoxDialog::Answer answer, int widthStep = 0) {
    MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(text, std::move(answer), nullptr, widthStep);
}

}  // namespace

const LayoutBinding BatchOperationDialog::layout{
    "panelShortcutLayer",
    "UI/Panel/panelShortcut/panelShotcut.ccbi",
    {member<&BatchOperationDialog::btnHarvestsStart>("btnHarvestsStart"),
     member<&BatchOperationDialog::btnGoodsStart>("btnGoodsStart"),
     member<&BatchOperationDialog::btnHelpStart>("btnHelpStart"),
     member<&BatchOperationDialog::btnSailStart>("btnSailStart"),
     member<&BatchOperationDialog::btnHelp>("btnHelp"),
     member<&BatchOperationDialog::btnAwardStart>("btnAwardStart"),
     member<&BatchOperationDialog::btnFarmStart>("btnFarmStart"),
     member<&BatchOperationDialog::tfHarvestLevel>("tfHarvestLevel"),
     member<&BatchOperationDialog::tfGoodsLevel>("tfGoodsLevel"),
     member<&BatchOperationDialog::tfHelpLevel>("tfHelpLevel"),
     member<&BatchOperationDialog::tfSailLevel>("tfSailLevel"),
     member<&BatchOperationDialog::tfAwardLevel>("tfAwardLevel"),
     member<&BatchOperationDialog::tfFarmLevel>("tfFarmLevel")},
    {button<&BatchOperationDialog::_OnPressHarvest>("pressHarvestStart"),
     button<&BatchOperationDialog::_OnPressReplenishment>("pressGoodsStart"),
     button<&BatchOperationDialog::_OnPressHelp>("pressHelpStart"),
     button<&BatchOperationDialog::_OnPressSail>("pressSailStart"),
     button<&BatchOperationDialog::_OnPressHelpInfo>("pressHelp"),
     button<&BatchOperationDialog::_OnPressAward>("pressAwardStart"),
     button<&BatchOperationDialog::_OnPressFarm>("pressFarmStart")},
    &AbstractDialog::layout};

void BatchOperationDialog::ShowDialog() {
    show(true);
    _UpudateView();
}

void BatchOperationDialog::lock(engine::Button* button, engine::Label* label, std::string_view reason) {
    // One text drives both widgets: an empty reason enables the button and clears the label, and
    // any other disables the button and is shown. A widget that isn't there is skipped.
    if (button) button->setEnabled(reason.empty());
    if (label) label->setText(reason);
}

void BatchOperationDialog::_UpudateView() {
    const int level = player()->getCurLevel();
    const int guildLevel = guildData()->GetMyGuildLevel();

    std::string output = missingLevel(guildLevel, PARAMETER_OUTPUT, TEXT_GUILD_LEVEL);
    const bool hasRoom = storage()->getLeftMetarialNum() > 0;
    // The label has room for one reason, so a full warehouse is named only when the guild's level
    // is high enough. Otherwise it would overwrite the level that is needed.
    if (output.empty() && !hasRoom) output = gameText(TEXT_WAREHOUSE_FULL);
    // Sailing needs both a VIP level and a player level. The VIP level is named first, and the
    // other one only when that is reached.
    std::string sail = missingLevel(player()->getCurVipLevel(), PARAMETER_SAIL_VIP, TEXT_VIP_LEVEL);
    if (sail.empty()) sail = missingLevel(level, PARAMETER_SAIL, texts::opensAtLevel);

    lock(btnHarvestsStart, tfHarvestLevel, output);
    lock(btnGoodsStart, tfGoodsLevel, missingLevel(guildLevel, PARAMETER_SUPPLY, TEXT_GUILD_LEVEL));
    lock(btnHelpStart, tfHelpLevel, missingLevel(guildLevel, PARAMETER_ACCEPT_HELP, TEXT_GUILD_LEVEL));
    lock(btnSailStart, tfSailLevel, sail);
    lock(btnAwardStart, tfAwardLevel, missingLevel(level, PARAMETER_AWARD, texts::levelIsNeeded));
    lock(btnFarmStart, tfFarmLevel, missingLevel(level, PARAMETER_FARM, texts::levelIsNeeded));
}

// --- Production.

void BatchOperationDialog::_OnPressHarvest() {
    std::vector<uint32_t> ready;
    townItems()->getCanOutputListProducingBuilding(ready);
    if (ready.empty()) {
        tell(TEXT_NOTHING_READY);
        return;
    }
    townItems()->doProduceBatchOp(BATCH_OUTPUT, ready);
    show(false);
}

void BatchOperationDialog::_OnPressReplenishment() {
    // These members outlive the call because the answers to the message boxes read them. What an
    // earlier press left must go first, or its buildings and price could mix with the new ones.
    covered_.clear();
    toBuy_.clear();
    price_ = 0;
    townItems()->getCanSupplyListProducingBuilding(covered_, toBuy_, price_);
    // Buildings that lack materials count as waiting too, so it takes two empty lists to say that
    // nobody waits.
    if (covered_.empty() && toBuy_.empty()) {
        tell(TEXT_NOBODY_WAITS);
    } else {
        ask(gameText(TEXT_SUPPLY_ALL), {this, &BatchOperationDialog::_OnConfirmSupplyCallback});
    }
}

void BatchOperationDialog::_OnConfirmSupplyCallback(int result, engine::Object*) {
    if (result != MESSAGE_BOX_OK) return;
    // With nothing to buy, the first OK is enough. Otherwise nothing is sent yet, and a second
    // question names the price.
    if (toBuy_.empty()) {
        townItems()->doProduceBatchOp(BATCH_SUPPLY, covered_);
        show(false);
    } else {
        ask(gameText(TEXT_BUY_MISSING, {price_}), {this, &BatchOperationDialog::_OnConfirmSupplyByGoldCallback});
    }
}

// If the player doesn't buy what is missing, the buildings that the warehouse covers are supplied all the same.
void BatchOperationDialog::_OnConfirmSupplyByGoldCallback(int result, engine::Object*) {
    if (result == MESSAGE_BOX_OK) {
        // Too little gold only leaves out the buildings in toBuy_; those in covered_ are still
        // sent below.
        if (player()->getGoldCoin() < price_) {
            tell(texts::tooLittleGold);
        } else {
            // Both groups go out in one request: covered_ with 3 and 5 and toBuy_ with 8 become 3,
            // 5 and 8.
            covered_.insert(covered_.end(), toBuy_.begin(), toBuy_.end());
        }
    }
    // The list is empty if every waiting building lacked something and the player declined or
    // couldn't pay. Then no request is sent, but the dialog closes all the same.
    if (!covered_.empty()) townItems()->doProduceBatchOp(BATCH_SUPPLY, covered_);
    show(false);
}

void BatchOperationDialog::_OnPressHelp() {
    if (townItems()->needHelpAcceptProduceBuilding()) {
        ask(gameText(TEXT_ACCEPT_ALL), {this, &BatchOperationDialog::_OnConfirmHelpCallback});
    } else {
        tell(TEXT_NO_HELP);
    }
}

void BatchOperationDialog::_OnConfirmHelpCallback(int result, engine::Object*) {
    if (result != MESSAGE_BOX_OK) return;
    // No buildings are listed here, unlike for output and supply.
    townItems()->doProduceBatchOp(BATCH_ACCEPT_HELP, {});
    show(false);
}

// --- Ships, cars, planes, fields.

void BatchOperationDialog::_OnPressSail() {
    if (sail()->checkOnekeySailOpenNew()) {
        ask(gameText(TEXT_DISCOVER_FIRST), {this, &BatchOperationDialog::_OnConfirmSailCallback}, 2);
    } else {
        // With no question to ask, the callback is run as if the player had pressed OK, so that
        // sending and closing stay in one place.
        _OnConfirmSailCallback(MESSAGE_BOX_OK, nullptr);
    }
}

void BatchOperationDialog::_OnConfirmSailCallback(int result, engine::Object*) {
    if (result != MESSAGE_BOX_OK) return;
    sail()->onekeySail();
    show(false);
}

void BatchOperationDialog::_OnPressAward() {
    // Cars and planes have separate managers, so one press sends two requests. Neither depends on
    // a check here that there is something to fetch.
    parking()->getHandler()->SendBatchCarFetchProfitRequest();
    planes()->sendBatchFetchFlightAwardReq();
    show(false);
}

void BatchOperationDialog::_OnPressFarm() {
    townItems()->sendBatchHarvestRequest();
    show(false);
}

void BatchOperationDialog::_OnPressHelpInfo() {
    DefaultTip::getInstance()->show(gameText(TEXT_EXPLANATION), btnHelp, 400, engine::Align::left, -20);
}
