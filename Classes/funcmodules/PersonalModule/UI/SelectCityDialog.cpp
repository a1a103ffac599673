#include "Classes/funcmodules/PersonalModule/UI/SelectCityDialog.h"

#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/CityConfigData.h"

const LayoutBinding SelectCityDialog::layout{
    "panelPlayerInfoSelectCity_selectStatusLayer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfoSelectCity_selectStatus.ccbi",
    {member<&SelectCityDialog::listLeftRect>("listLeftRect"),
     member<&SelectCityDialog::listRightRect>("listRightRect")},
    {button<&SelectCityDialog::_pressBtnOk>("pressOk")},
    &AbstractDialog::layout};

const LayoutBinding SelectCityItem::layout{
    "panelPlayerInfoSelectCity_selectStatusItem",
    "UI/Panel/panelPlayerInfo/panelPlayerInfoSelectCity_selectStatusItem.ccbi",
    {member<&SelectCityItem::cityName>("cityName"), member<&SelectCityItem::selectStatus>("selectStatus")},
    {}};

void SelectCityDialog::_initUI() {
    AbstractDialog::_initUI();
    provinces_ = ListLayer::createIn<SelectCityTableView>(
        listLeftRect, SELECT_PROVINCE,
        [this](const tagCity_Client& row) { chooseProvince(row.dwProvinceSortID); });
    cities_ = ListLayer::createIn<SelectCityTableView>(listRightRect, SELECT_CITY, [](const tagCity_Client& row) {
        profiles()->SetCurCitySortID(row.dwCitySortID);
    });
}

void SelectCityDialog::_beforeShow() {
    std::vector<tagCity_Client> provinces = config<CityConfigData>().GetProvinceDataVec();
    std::erase_if(provinces, [this](const tagCity_Client& row) { return !offersProvince(row); });
    provinces_->setData(std::move(provinces));
    chooseProvince(firstProvince());
}

void SelectCityDialog::chooseProvince(int province) {
    profiles()->SetCurProvinceSortID(province);
    profiles()->SetCurCitySortID(0);
    std::vector<tagCity_Client> cities;
    if (const auto* const all = config<CityConfigData>().GetCityByProvinceSortID(province)) {
        for (const tagCity_Client* row : *all) {
            if (offersCity(*row)) cities.push_back(*row);
        }
    }
    cities_->setData(std::move(cities));
    provinces_->refresh();
}

void SelectCityDialog::_pressBtnOk() {
    profiles()->cityPicked();
    show(false);
}

// --- The lists of provinces and cities.

bool SelectCityTableView::init(engine::Size size, SELECTCITYTYPE type, Touched touched) {
    type_ = type;
    touched_ = std::move(touched);
    return ListLayer::init(size, {.cell = {194, 54}, .direction = engine::Direction::vertical, .grid = false});
}

void SelectCityTableView::setData(std::vector<tagCity_Client> rows) {
    rows_ = std::move(rows);
    reload();
}

void SelectCityTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<SelectCityItem*>(cell)->SetSelectCityData(rows_[static_cast<size_t>(row)], type_);
}

void SelectCityTableView::cellTouched(engine::TableCell*, int row) {
    touched_(rows_[static_cast<size_t>(row)]);
    refresh();
}

void SelectCityItem::SetSelectCityData(const tagCity_Client& row, SELECTCITYTYPE type) {
    const bool isProvince = type == SELECT_PROVINCE;
    cityName->setText(isProvince ? row.szProvince : row.szCity);
    selectStatus->setVisible(isProvince ? row.dwProvinceSortID == profiles()->GetCurProvinceSortID()
                                        : row.dwCitySortID == profiles()->GetCurCitySortID());
}
