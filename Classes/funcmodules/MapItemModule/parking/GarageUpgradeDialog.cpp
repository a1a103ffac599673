/*
 * Raises the level of one car, car_, first for gold and later by feeding it another car or a stack
 * of parts. updateDialog() draws the window from car_, and showPhase() decides which of the two
 * ways is offered, if any. For feeding, addMaterialCar() stores the choice in material_ and
 * previews the gain, feed() checks it, fill() plays the bar, and the request goes out when the bar
 * is done. Neither way changes car_ by itself; upgradeCar() does so once the new level is known.
 */
#include "Classes/funcmodules/MapItemModule/parking/GarageUpgradeDialog.h"

#include <algorithm>

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/MainUIModule/HudLayer.h"
#include "Classes/funcmodules/MapItemModule/parking/CarTips.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/tables/ParkingConfigData.h"
#include "rules/CarIncome.h"

using engine::formatText;

namespace {

enum {  // numbers of texts
    levelUpForGold = 76,
    level = 133,
    gold = 138,
    experience = 139,
    hearts = 140,
    stay = 141,
    goodMaterial = 160,
    helpText = 163,
    moreHelp = 168
};
enum { valuableGrade = 86 };  // the number of a parameter

}  // namespace

const LayoutBinding GarageUpgradeDialog::layout{
    "panelCarUpgradeLayer",
    "UI/Panel/panelParking/panelCarUpgrade.ccbi",
    {member<&GarageUpgradeDialog::tfName>("tfName"),
     member<&GarageUpgradeDialog::tfInfo>("tfInfo"),
     member<&GarageUpgradeDialog::tfLevel>("tfLevel"),
     member<&GarageUpgradeDialog::tfLevel2>("tfLevel2"),
     member<&GarageUpgradeDialog::tfLevelLimit>("tfLevelLimit"),
     member<&GarageUpgradeDialog::tfUpgradeMoney>("tfUpgradeMoney"),
     member<&GarageUpgradeDialog::tfCurrentLevel>("tfCurrentLevel"),
     member<&GarageUpgradeDialog::tfCurrentMoneyGain>("tfCurrentMoneyGain"),
     member<&GarageUpgradeDialog::tfCurrentExpGain>("tfCurrentExpGain"),
     member<&GarageUpgradeDialog::tfCurrentHeartGain>("tfCurrentHeartGain"),
     member<&GarageUpgradeDialog::tfCurrentTime>("tfCurrentTime"),
     member<&GarageUpgradeDialog::tfNextLevel>("tfNextLevel"),
     member<&GarageUpgradeDialog::tfNextMoneyGain>("tfNextMoneyGain"),
     member<&GarageUpgradeDialog::tfNextExpGain>("tfNextExpGain"),
     member<&GarageUpgradeDialog::tfNextHeartGain>("tfNextHeartGain"),
     member<&GarageUpgradeDialog::tfNextTime>("tfNextTime"),
     member<&GarageUpgradeDialog::tffExpAdd>("tffExpAdd"),
     member<&GarageUpgradeDialog::tfExpNeed>("tfExpNeed"),
     member<&GarageUpgradeDialog::tfSelectCarNumber>("tfSelectCarNumber"),
     member<&GarageUpgradeDialog::thumbHolder>("thumbHolder"),
     member<&GarageUpgradeDialog::addThumbHolder>("addThumbHolder"),
     member<&GarageUpgradeDialog::iconMaxLevel>("iconMaxLevel"),
     member<&GarageUpgradeDialog::nextLevel>("nextLevel"),
     member<&GarageUpgradeDialog::groupRight>("groupRight"),
     member<&GarageUpgradeDialog::groupCar>("groupCar"),
     member<&GarageUpgradeDialog::tipSelectCar>("tipSelectCar"),
     member<&GarageUpgradeDialog::level5Info>("level5Info"),
     member<&GarageUpgradeDialog::tipExpAdd>("tipExpAdd"),
     member<&GarageUpgradeDialog::expGroup>("expGroup"),
     member<&GarageUpgradeDialog::currentMoney>("currentMoney"),
     member<&GarageUpgradeDialog::currentExp>("currentExp"),
     member<&GarageUpgradeDialog::currentHeart>("currentHeart"),
     member<&GarageUpgradeDialog::nextMoney>("nextMoney"),
     member<&GarageUpgradeDialog::nextExp>("nextExp"),
     member<&GarageUpgradeDialog::nextHeart>("nextHeart"),
     member<&GarageUpgradeDialog::barBg>("barBg"),
     member<&GarageUpgradeDialog::barBlue>("barBlue"),
     member<&GarageUpgradeDialog::barYellow>("barYellow"),
     member<&GarageUpgradeDialog::expBarBlueBg>("expBarBlueBg"),
     member<&GarageUpgradeDialog::expBarBlueBar>("expBarBlueBar"),
     member<&GarageUpgradeDialog::expBarGreenBg>("expBarGreenBg"),
     member<&GarageUpgradeDialog::expBarGreenBar>("expBarGreenBar"),
     member<&GarageUpgradeDialog::btnGroupGoldUpgrade>("btnGroupGoldUpgrade"),
     member<&GarageUpgradeDialog::btnUpgrade>("btnUpgrade"),
     member<&GarageUpgradeDialog::btnGoldUpgrade>("btnGoldUpgrade"),
     member<&GarageUpgradeDialog::btnSelectCar>("btnSelectCar"),
     member<&GarageUpgradeDialog::btnSelectCarRe>("btnSelectCarRe"),
     member<&GarageUpgradeDialog::btnDetail>("btnDetail"),
     member<&GarageUpgradeDialog::btnHelp>("btnHelp")},
    {button<&GarageUpgradeDialog::pressUpgrade>("pressUpgrade"),
     button<&GarageUpgradeDialog::pressSelectCar>("pressSelectCar"),
     button<&GarageUpgradeDialog::pressDetail>("pressDetail"),
     button<&GarageUpgradeDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

// The sprites of the layout serve as patterns that are replaced by working bars. resetSelect() has
// to come last, because it stops gain_, which must exist by then.
void GarageUpgradeDialog::_initUI() {
    AbstractDialog::_initUI();
    tfLevelLimit->setText(std::to_string(gameParameter(parameters::goldLevels)));
    picture_ = VehicleImage::createIn(thumbHolder);
    materialPicture_ = VehicleImage::createIn(addThumbHolder);
    learnt_ = engine::ProgressBar::replace(expBarBlueBar, expBarBlueBg);
    learnt_->setZ(1);
    gain_ = LevelBar::replace(expBarGreenBar, expBarGreenBg);
    // The bar of what the car has learnt belongs to its present level. It is emptied when the gain's bar reaches
    // the next.
    gain_->onStep([this](LevelPoint shown) {
        if (shown.level > car_.wCarLv) learnt_->setPercentage(0);
    });
    resetSelect();
}

// car_ must be set before the window is shown, since the whole content is drawn from it.
void GarageUpgradeDialog::_beforeShow() {
    updateDialog();
}

// --- What the window shows.

bool GarageUpgradeDialog::paysGold() const {
    return car_.wCarLv < gameParameter(parameters::goldLevels) - 1;
}

// A car without a row leaves the window as it was. This check also covers showPhase() and
// showEarnings(), which use the row without asking again.
void GarageUpgradeDialog::updateDialog() {
    const auto* row = rowOf(car_);
    if (!row) return;
    const int id = static_cast<int>(car_.dwCarID);
    const VehicleFacts facts = vehicleFacts(id, car_.wCarLv);
    // The details are offered only if the table lists effects for this car at this level.
    btnDetail->setVisible(!config<ParkingConfigData>().getEffectInfo(car_.wCarLv, id).empty());
    picture_->show(id, car_.wCarLv);
    tfName->setText(facts.name);
    tfInfo->setText(row->szDesc);
    tfLevel->setText(std::to_string(facts.level));
    showCarStar(getLayoutRoot(), facts.grade);
    levelBar_.show(barBg, barYellow, barBlue, facts);
    showEarnings({tfCurrentLevel, tfCurrentTime, tfCurrentMoneyGain, tfCurrentExpGain, tfCurrentHeartGain,
                  currentMoney, currentExp, currentHeart, true},
                 car_.wCarLv);
    showPhase();
    showExperience();
}

// With a need of 200 and 50 learnt, 150 are shown as missing and the bar stands at 25 percent.
// Where the ladder has no need, the bar is full. gain_ is set back to the car's real state, which
// wipes out an earlier preview.
void GarageUpgradeDialog::showExperience() {
    const LevelLadder ladder = LevelLadder::of(static_cast<int>(car_.dwCarID));
    const int64_t need = ladder.need(car_.wCarLv);
    tfExpNeed->setText(std::to_string(std::max<int64_t>(need - car_.dwCurExp, 0)));
    learnt_->setPercentage(need > 0 ? 100.f * static_cast<float>(car_.dwCurExp) / static_cast<float>(need) : 100);
    gain_->show(ladder, {car_.wCarLv, car_.dwCurExp});
}

// Exactly one of three phases holds: at the top, for gold, or learning. Expects a car with a row.
void GarageUpgradeDialog::showPhase() {
    const auto* row = rowOf(car_);
    // The top is reached one below bMaxLevel, as stored levels start at 0: with a bMaxLevel of 30
    // it is 29.
    const bool isAtTop = car_.wCarLv + 1 >= row->bMaxLevel, forGold = !isAtTop && paysGold(),
               learns = !isAtTop && !forGold;
    iconMaxLevel->setVisible(isAtTop);
    groupRight->setVisible(!isAtTop);
    // Material is either a car or parts with an id; if neither is set nothing has been chosen, and
    // the group stays hidden.
    groupCar->setVisible(learns && (material_.isCar || material_.parts.dwAcceID));
    expGroup->setVisible(learns);
    btnUpgrade->setVisible(learns);
    btnUpgrade->setEnabled(learns);
    btnSelectCar->setVisible(learns);
    level5Info->setVisible(forGold);
    btnGroupGoldUpgrade->setVisible(forGold);
    btnGoldUpgrade->setEnabled(forGold);
    nextLevel->setVisible(forGold);
    // For gold the next level is certain and is shown at once. While learning it depends on the
    // material, so addMaterialCar() shows it instead.
    if (!forGold) return;
    // The entry of a level holds the price of leaving it, so the present level is the right index.
    // It is within the table because the car is not at the top here.
    Price{BASEINFO_TYPE_GOLD, row->astLevel[car_.wCarLv].dwUpgradeGold}.show(tfUpgradeMoney, nullptr, onDark);
    showNext(car_.wCarLv + 1);
}

// Compares the present level with the one that would be reached. If the gain is too small to pass
// a level, the column is hidden, though its labels are still filled.
void GarageUpgradeDialog::showNext(int reached) {
    nextLevel->setVisible(reached > car_.wCarLv);
    showEarnings({tfNextLevel, tfNextTime, tfNextMoneyGain, tfNextExpGain, tfNextHeartGain, nextMoney, nextExp,
                  nextHeart, false},
                 reached);
}

// Fills one of the two columns; the left one has captions before its values, the right one just
// the values. A level without a row leaves the column as it was.
void GarageUpgradeDialog::showEarnings(const Column& column, int atLevel) {
    const tagCarLevel* row = carLevel(static_cast<int>(car_.dwCarID), atLevel);
    if (!row) return;
    const auto put = [&column](engine::Label* label, int caption, std::string_view value) {
        label->setText(column.hasCaptions ? formatText("%s %s", {gameText(caption), value}) : value);
    };
    // Visibility follows the rate and not the gain, so a kind that the car does earn stays in view
    // even if its gain comes out as 0.
    const auto showGain = [&put](engine::Node* icon, engine::Label* label, int caption, int rate, int64_t gain) {
        icon->setVisible(rate);
        label->setVisible(rate);
        put(label, caption, std::to_string(gain));
    };
    // Worked out for the full parking time of that level, so the two columns can also differ
    // through their times.
    const CarIncome income(*row, row->dwParkTime);
    // Keeps the number on the right from falling below the one on the left: with a bMaxLevel of 20
    // and a stored level of 22, it reads 23/23 and not 23/20.
    const int top = std::max<int>(rowOf(car_)->bMaxLevel, atLevel + 1);  // it may bring more from another look
    column.level->setText(formatText("%s %d/%d", {gameText(level), atLevel + 1, top}));
    put(column.time, stay, PelkoUtil::toHHMMSS(row->dwParkTime));
    showGain(column.goldIcon, column.gold, gold, row->dwGoldRate, income.gold);
    showGain(column.experienceIcon, column.experience, experience, row->dwExpRate, income.experience);
    showGain(column.heartIcon, column.hearts, hearts, row->dwHeartRate, income.hearts);
}

// Draws the whole window again, since a new level can bring another phase: with a gold limit of 5,
// going from stored level 3 to 4 replaces the gold button by feeding.
void GarageUpgradeDialog::upgradeCar(int reached) {
    car_.wCarLv = static_cast<uint16_t>(reached);
    updateDialog();
}

// --- Gold.

void GarageUpgradeDialog::pressUpgrade() {
    paysGold() ? payGold() : feed();
}

// The price is read again at the press, from the same entry that showPhase() displays. The
// callback keeps a copy of the index and not the window, so it does not matter if the window
// closes before the answer.
void GarageUpgradeDialog::payGold() {
    const auto* row = rowOf(car_);
    if (!row || car_.wCarLv >= row->bMaxLevel) return;
    const Price price{BASEINFO_TYPE_GOLD, row->astLevel[car_.wCarLv].dwUpgradeGold};
    askThenPay(gameText(levelUpForGold, {price.amount}), price, [index = static_cast<int>(car_.dwCarIdx)] {
        parking()->getHandler()->SendCarUpgradeRequest(index);
    });
}

// --- Experience.

void GarageUpgradeDialog::resetSelect() {
    material_ = {};
    for (engine::Button* button : {btnUpgrade.get(), btnSelectCar.get(), btnSelectCarRe.get()})
        button->setEnabled(true);
    for (engine::Node* node : {nextLevel.get(), tipExpAdd.get(), tipSelectCar.get(), groupCar.get()})
        node->setVisible(false);
    tfSelectCarNumber->setText("");
    gain_->stop();
}

// A car is worth what carAsFood() gives for its model and level, a stack its dwExp times its
// count, such as 50 * 12 = 600. With nothing chosen the result is 0, which feed() relies on.
int64_t GarageUpgradeDialog::materialExperience() const {
    if (material_.isCar) return carAsFood(static_cast<int>(material_.car.dwCarID), material_.car.wCarLv);
    const auto* row = config<ParkingConfigData>().getPartsConfigByID(static_cast<int>(material_.parts.dwAcceID));
    // Widened before the multiplication, so that a large stack does not overflow 32 bits: 500000 *
    // 10000 is already 5000000000.
    return row ? int64_t{row->dwExp} * material_.parts.dwCount : 0;
}

// Only previews: car_ stays as it is until the answer to the request. A new choice simply replaces
// the previous one.
void GarageUpgradeDialog::addMaterialCar(const GarageItemData& item) {
    material_ = item;
    showExperience();  // removes the gain of a refused request
    const int id = static_cast<int>(item.isCar ? item.car.dwCarID : item.parts.dwAcceID);
    // Parts have no level, so 0 is passed for them.
    const VehicleFacts facts = vehicleFacts(id, item.isCar ? item.car.wCarLv : 0);
    groupCar->setVisible(true);
    tipSelectCar->setVisible(false);
    materialPicture_->show(id, item.car.wCarLv);
    // The car itself has its stars in the same layout root; the suffix keeps those of the material
    // apart from them.
    showCarStar(getLayoutRoot(), facts.grade, "2");
    tfLevel2->setText(std::to_string(facts.level));
    tfSelectCarNumber->setText(item.isCar ? "" : formatText("x%d", {item.parts.dwCount}));

    const int64_t gain = materialExperience();
    tipExpAdd->setVisible(true);
    tffExpAdd->setText(std::to_string(gain));
    // Adds the gain to what the car has already learnt and finds the level this leads to, possibly
    // several steps up. If there is no result, the column keeps its present state.
    const auto reached = LevelLadder::of(static_cast<int>(car_.dwCarID)).after({car_.wCarLv, car_.dwCurExp}, gain);
    if (reached) showNext(reached->level);
}

// Without a choice the player gets a hint instead of a request. Material that is worth nothing is
// not used up.
void GarageUpgradeDialog::feed() {
    const bool isChosen = material_.isCar || material_.parts.dwAcceID;
    tipSelectCar->setVisible(!isChosen);
    if (!isChosen || materialExperience() <= 0) return;
    const auto* row = rowOf(material_.car);
    // Parts, cars without a row and cars below the grade in the parameter are used without a
    // question. With a parameter of 4, a car of grade 3 goes straight to fill(), and one of grade
    // 4 needs a confirmation.
    if (!material_.isCar || !row || row->dwGrade < gameParameter(valuableGrade)) return fill();
    askThen(gameText(goodMaterial), [this, index = material_.car.dwCarIdx] {
        // The player may have closed the window or chosen other material before answering. The
        // index is compared so that the answer holds only for the car it was asked about.
        if (isShowing() && material_.car.dwCarIdx == index) fill();
    });
}

// The request is sent at the end of the bar and reads material_ only then. The buttons are locked
// meanwhile, so that the choice cannot change and a second press cannot start another run.
void GarageUpgradeDialog::fill() {
    SoundManager::GetInstance()->PlayEffect("sound/CarIncExp.mp3");
    for (engine::Button* button : {btnUpgrade.get(), btnSelectCar.get(), btnSelectCarRe.get()})
        button->setEnabled(false);
    gain_->fill(materialExperience(), LevelBar::quick, {this, &GarageUpgradeDialog::_requestAddExp});
}

// The buttons are enabled as the request is sent, so that the player can try again if it is refused.
void GarageUpgradeDialog::_requestAddExp() {
    for (engine::Button* button : {btnUpgrade.get(), btnSelectCar.get(), btnSelectCarRe.get()})
        button->setEnabled(true);
    ParkingHandler* handler = parking()->getHandler();
    const int index = static_cast<int>(car_.dwCarIdx);
    // A car is named by its index in the garage, because several can share a model; parts are
    // named by their id.
    if (material_.isCar) {
        handler->SendCarAddExpRequest(index, static_cast<int>(material_.car.dwCarIdx));
    } else {
        // The whole stack is given, which is the same count that materialExperience() used for the
        // preview.
        handler->SendAddExpByPartsRequest(index, static_cast<int>(material_.parts.dwAcceID),
                                          static_cast<int>(material_.parts.dwCount));
    }
}

// The hint from feed() goes as soon as the player follows it. The index tells the selection which
// car is to be fed.
void GarageUpgradeDialog::pressSelectCar() {
    tipSelectCar->setVisible(false);
    parking()->showCarSelectDialog(true, SELECT_CAR_AS_MATERIAL, static_cast<int>(car_.dwCarIdx));
}

// --- Explanations.

void GarageUpgradeDialog::pressDetail() {
    CarLevelUpTip::getInstance()->show(static_cast<int>(car_.dwCarID), car_.wCarLv, getLayoutRoot(),
                                       hud::placeOf(btnDetail));
}

// Both texts share one tip, joined by a line break, so that the second does not replace the first.
void GarageUpgradeDialog::pressHelp(engine::Node*, unsigned) {
    DefaultTipR::getInstance()->show(formatText("%s\n%s", {gameText(helpText), gameText(moreHelp)}), btnHelp, 304,
                                     engine::Align::left, -20);
}
