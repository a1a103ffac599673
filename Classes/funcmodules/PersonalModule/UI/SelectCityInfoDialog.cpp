/*
 * Lets the player choose the city he belongs to, or change it for diamonds. The city list is
 * opened through `profiles()`, and `UpdateDialog()` takes what was picked there into `area_`. The
 * two confirming buttons compare `area_` with the player's present area and end in `choose()`,
 * directly or after a paid question. `area_` is 0 until a city is picked in this showing, and is
 * set back to 0 on closing.
 */
#include "Classes/funcmodules/PersonalModule/UI/SelectCityInfoDialog.h"

#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/RankModule/RankMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/CityConfigData.h"

const LayoutBinding SelectCityInfoDialog::layout{
    "panelPlayerInfoSelectCityLayer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfoSelectCity.ccbi",
    {member<&SelectCityInfoDialog::selectCityContent>("selectCityContent"),
     member<&SelectCityInfoDialog::selectCityTips>("selectCityTips"),
     member<&SelectCityInfoDialog::ReviseLayer>("ReviseLayer"), member<&SelectCityInfoDialog::btnOk>("btnOk"),
     member<&SelectCityInfoDialog::btnRevise>("btnRevise"), member<&SelectCityInfoDialog::cityName>("cityName"),
     member<&SelectCityInfoDialog::tfNumber>("tfNumber")},
    {button<&SelectCityInfoDialog::_onBtnSelectCity>("pressSelectCity"),
     button<&SelectCityInfoDialog::_onBtnSelectCity>("pressReviseCity"),
     button<&SelectCityInfoDialog::_onBtnOK>("pressOk"),
     button<&SelectCityInfoDialog::_pressBtnModify>("pressRevise")},
    &AbstractDialog::layout};

std::string nameOfCity(int areaId) {
    // Area 0 means no city and isn't looked up. It gives the same empty name as an area without a
    // row.
    const tagCity_Client* const city =
        areaId ? config<CityConfigData>().GetCityConfigDataByAreaID(areaId) : nullptr;
    if (!city) return {};
    // The row of a whole province has the province's name already in `szCity`.
    if (!city->dwCitySortID) return city->szCity;
    return engine::formatText("%s %s", {city->szProvince, city->szCity});
}

namespace {

Price priceOfCity() {
    return {BASEINFO_TYPE_DIAMOND, gameParameter(parameters::movePrice)};
}

}  // namespace

void SelectCityInfoDialog::_beforeShow() {
    const bool isFirst = !player()->HasSelectCity();
    selectCityContent->setVisible(isFirst);
    selectCityTips->setVisible(false);
    btnOk->setVisible(isFirst);
    // The element type is spelled out because these members are weak pointers to different
    // classes, nodes and a label.
    for (engine::Node* change : std::initializer_list<engine::Node*>{ReviseLayer, btnRevise, tfNumber})
        change->setVisible(!isFirst);
    cityName->setText(nameOfCity(player()->GetAreaID()));
    priceOfCity().show(tfNumber, nullptr, onDark);
}

void SelectCityInfoDialog::UpdateDialog() {
    const int area = profiles()->GetCurAreaID();
    const std::string city = nameOfCity(area);
    // Without a name there is nothing to show, so an earlier pick in `area_` stays in force.
    if (city.empty()) return;
    area_ = area;
    selectCityContent->setVisible(false);
    selectCityTips->setVisible(false);
    cityName->setText(city);
}

void SelectCityInfoDialog::_onBtnSelectCity() {
    selectCityTips->setVisible(false);
    profiles()->ShowSelectCityDialog(true);
}

void SelectCityInfoDialog::choose() {
    // Sent before closing, since `_beforeClose()` sets `area_` to 0.
    profiles()->SendChangeCity(area_);
    show(false);
}

void SelectCityInfoDialog::_onBtnOK() {
    if (!area_) return selectCityTips->setVisible(true);
    if (area_ != player()->GetAreaID()) choose();
}

void SelectCityInfoDialog::_pressBtnModify() {
    constexpr int sameCity = 159;
    if (!area_ || area_ == player()->GetAreaID()) {
        return tell(sameCity);
    }
    // The area is copied when the question is put, as `area_` can be changed or zeroed before the
    // answer. The copy is put back because `choose()` reads the member.
    askThenPay(gameText(texts::askToPay, {priceOfCity().amount}), priceOfCity(), [this, area = area_] {
        area_ = area;
        choose();
    });
}

void SelectCityInfoDialog::_beforeClose() {
    area_ = 0;
}

void SelectCityInfoDialog::_afterClose() {
    AbstractDialog::_afterClose();
    if (!profiles()->GetHasShowRankDialog()) return;
    // Cleared before the ranking opens, so that one request brings it back once.
    profiles()->SetHasShowRankDialog(false);
    ranking()->ShowDialogToggle(true);
}
