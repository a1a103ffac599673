/*
 * Offers planes and stacks of parts as cards to choose from. The dialog's showDialog takes the
 * entries together with an apron number, where 0 stands for no apron. The dialog and its table
 * both have a list of entries and an apron number, and the table makes a card for a row and fills
 * it by row number. The card keeps its own entry and apron, so it can act on a click without
 * asking the table.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/CommUI/widgets/GradeFilter.h"
#include "Classes/funcmodules/PlaneModule/UI/Info/PlaneItemPage.h"
#include "engine/draw/Label.h"

// A plane or a stack of parts; the card is a button as a whole.
class PlaneSelectionItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    PlaneSelectionItemCell() : LayoutCell(layout) {}
    void setData(const PlaneData& entry, uint16_t apron);

private:
    void _onClickItem();
    void park();
    void takePlane();
    void takeParts();

    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Node> contentHolder;
    engine::Weak<PlaneItemPage> page_;
    // A copy, so a click still has its entry after the table's list has been replaced.
    PlaneData entry_;
    uint16_t apron_ = 0;
};

class PlaneSelectionTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {300, 200}, .grid = false}); }
    void setData(std::vector<PlaneData> entries, uint16_t apron);

private:
    // Rows are indexes into entries_, so a new list needs a reload before rows are filled again.
    int cellCount() override { return static_cast<int>(entries_.size()); }
    engine::TableCell* createCell() override { return engine::make<PlaneSelectionItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<PlaneData> entries_;
    uint16_t apron_ = 0;
};

// The player picks a plane for a friend's apron; or, without an apron, what another plane is to learn from.
class PlaneSelectionDialong : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PlaneSelectionDialong; }

    void showDialog(std::vector<PlaneData> entries, uint16_t apron);

protected:
    void _initUI() override;
    void _beforeClose() override;

private:
    void updataFilter();

    engine::Weak<engine::Node> listRect;
    engine::Weak<engine::Label> tfTitle, tfDefaultInfo;
    // Made together with the dialog, before any layout exists to hold it, hence a Ref where the
    // others are Weak.
    engine::Ref<GradeFilter> filter_ = new GradeFilter;
    engine::Weak<PlaneSelectionTableView> list_;
    std::vector<PlaneData> entries_;
    uint16_t apron_ = 0;
};
