/*
 * Declares the research window as three layers: the dialog owns the timer and the note counts, the
 * list has one row for each slot of the study manager, and a cell shows a single slot. Only the
 * slot's index passes down through them, and the cell looks up the rest itself.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/StudyModule/UI/StudyPage.h"
#include "engine/ui/Button.h"

// A slot: free, or with what is researched in it.
class StudyItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    StudyItemCell() : LayoutCell(layout) {}
    void setData(int slot);

private:
    void OnPressAddStudy();

    engine::Weak<engine::Button> BtnAddStudy;
    engine::Weak<engine::Node> NodeStudy, StudyIconHolder;
    engine::Weak<engine::Label> StudyTitle, StudyInfo, StudyLeftTime;
    ItemIcon icon_;
    // Set by `setData()`, and read when the button is pressed. A cell that is filled again for
    // another row therefore acts on the new one.
    int slot_ = 0;
};

class StudyTableView : public ListLayer {
public:
    bool init(engine::Size size);

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<StudyItemCell>(); }
    // The cast holds because `createCell()` makes nothing but `StudyItemCell`. The row is used
    // directly as the slot's index.
    void fillCell(engine::TableCell* cell, int row) override { static_cast<StudyItemCell*>(cell)->setData(row); }
};

// The three slots, and the notes that the player has.
class StudyDialog : public StudyPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::StudyDialog; }
    StudyDialog();

    // Needs the list that `_initUI()` creates.
    void updateDialog();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    void tick(float);

    engine::Weak<engine::Node> listRect;
    engine::Weak<engine::Label> YellowNum, GreenNum, RedNum, PurpleNum, tfStudyTips;
    engine::Weak<engine::Button> btnHelp;
    engine::Weak<StudyTableView> list_;
};
