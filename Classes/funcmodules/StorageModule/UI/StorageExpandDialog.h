#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "data/tables/Common.records.h"
#include "engine/draw/Label.h"

// A material that the next level of the warehouse costs: there, or to be bought.
class StorageExpandItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    StorageExpandItem() : LayoutCell(layout) {}
    void updateItem(const tagGeneralThing& need);

private:
    void pressBuy();
    int missing() const;

    engine::Weak<engine::Node> materialHolder, lackIcon, completeIcon;
    engine::Weak<engine::Label> number, money;
    engine::Weak<engine::Button> btnBuy;
    tagGeneralThing need_;
    ItemIcon icon_;
};

class StorageExpandTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void SetStorageExpandData(std::vector<tagGeneralThing> needs);

private:
    int cellCount() override { return static_cast<int>(needs_.size()); }
    engine::TableCell* createCell() override { return engine::make<StorageExpandItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<tagGeneralThing> needs_;
};

// Raises the warehouse by a level.
class StorageExpandDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::StorageExpandDialog; }
    void ShowDialog(bool show);  // at the highest level it only tells that there is none above it

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;

private:
    void _onUpdateDialog(engine::Object*);
    void pressUpgrade();

    engine::Weak<engine::Node> listRect;
    engine::Weak<engine::Label> tfCurrent, tfNext;
    engine::Weak<engine::Button> btnUpgrade;
    engine::Weak<StorageExpandTableView> list_;
};

// Tells the player that his warehouse has reached a new level.
class StorageUpGradeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::StorageUpGradeDialog; }

protected:
    void playOpenSound() override;
};
