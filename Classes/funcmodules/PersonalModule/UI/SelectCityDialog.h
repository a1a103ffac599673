#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "data/tables/Town.records.h"

enum SELECTCITYTYPE { SELECT_PROVINCE = 1, SELECT_CITY = 2 };

class SelectCityItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    SelectCityItem() : LayoutCell(layout) {}
    void SetSelectCityData(const tagCity_Client& row, SELECTCITYTYPE type);

private:
    engine::Weak<engine::Label> cityName;
    engine::Weak<engine::Node> selectStatus;
};

// Provinces, or the cities of one.
class SelectCityTableView : public ListLayer {
public:
    using Touched = std::function<void(const tagCity_Client&)>;
    bool init(engine::Size size, SELECTCITYTYPE type, Touched touched);
    void setData(std::vector<tagCity_Client> rows);

private:
    int cellCount() override { return static_cast<int>(rows_.size()); }
    engine::TableCell* createCell() override { return engine::make<SelectCityItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    SELECTCITYTYPE type_ = SELECT_CITY;
    Touched touched_;
    std::vector<tagCity_Client> rows_;
};

// Provinces on the left, the cities of the chosen one on the right.
class SelectCityDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::SelectCityDialog; }

protected:
    void _initUI() override;
    void _beforeShow() override;
    // The first province that can be chosen, and which rows are offered: a city 0 stands for its whole province,
    // and a province 0 for all of them.
    virtual int firstProvince() const { return 1; }
    virtual bool offersProvince(const tagCity_Client& row) const { return row.dwProvinceSortID; }
    virtual bool offersCity(const tagCity_Client& row) const { return row.dwCitySortID; }

private:
    void chooseProvince(int province);
    void _pressBtnOk();

    engine::Weak<engine::Node> listLeftRect, listRightRect;
    engine::Weak<SelectCityTableView> provinces_, cities_;
};

// Lets the player choose a whole province.
class SelectProvince : public SelectCityDialog {
public:
    DialogType GetDialogType() override { return DialogType::SelectProvince; }

protected:
    int firstProvince() const override { return 0; }
    bool offersProvince(const tagCity_Client&) const override { return true; }
    bool offersCity(const tagCity_Client& row) const override { return !row.dwCitySortID; }
};
