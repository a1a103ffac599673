/*
 * Declares the window that offers technologies, its list and the cell for one of them. Rows travel
 * by value from the dialog to the list and on to the cells, so none of the three relies on the
 * lifetime of another's record.
 */
#pragma once

#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/StudyModule/UI/StudyPage.h"
#include "data/tables/Levels.records.h"

// What can be researched: how long it takes, and how many notes of each colour.
class TechnologyItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    TechnologyItemCell() : LayoutCell(layout) {}
    // Fills the labels from the record and keeps a copy for `OnPressStudy()`.
    void setData(const tagSciTech_Client& technology);

private:
    void OnPressStudy();

    engine::Weak<engine::Node> BtnStudy, StudyIconHolder;
    engine::Weak<engine::Label> StudyTitle, StudyInfo, LeftTime, YellowNum, GreenNum, RedNum, PurpleNum;
    ItemIcon icon_;
    // A copy, which stays valid when the list's vector is replaced.
    tagSciTech_Client technology_;
};

class TechnologyTableView : public DataList<TechnologyItemCell, tagSciTech_Client> {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {186, 364}}); }
    // Takes the vector by value, so a caller can move its own in. The refresh has to follow the
    // change of `data_`, or the cells on screen would still show the former rows.
    void setData(std::vector<tagSciTech_Client> technologies) {
        data_ = std::move(technologies);
        refresh();
    }
};

// Everything that isn't under research yet.
class TechnologyDialog : public StudyPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TechnologyDialog; }
    TechnologyDialog();
    // Can be called again at any time after `_initUI()`, which makes the first call.
    void _resetDialog();

protected:
    void _initUI() override;

private:
    engine::Weak<engine::Node> listRect;
    engine::Weak<engine::Label> yellowDiaNum, greenDiaNum, RedDiaNum, purpleDiaNum, tfTechTips;
    engine::Weak<TechnologyTableView> list_;
};
