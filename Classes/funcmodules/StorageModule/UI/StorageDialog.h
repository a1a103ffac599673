#pragma once

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/StorageModule/StorageGoods.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"

namespace EventTypes {

// The item that was tapped in the warehouse.
class EventStorageItemData : public Payload<EventStorageItemData> {
public:
    int itemId = 0;
};

}  // namespace EventTypes

// A place of the warehouse's grid.
class StorageItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    StorageItem() : LayoutCell(layout) {}
    void updateItem(const std::vector<StorageData>& goods, int row);  // empty past the last one

private:
    engine::Weak<engine::Node> itemHolder;
    engine::Weak<engine::Label> number;
    engine::Weak<engine::Sprite> shadow;
    ItemIcon icon_;
};

// The goods, and empty places after them. A tap opens what fits the item.
class StorageTableView : public ListLayer {
public:
    bool init(engine::Size size);
    // The list stays where it was scrolled to.
    void setData(std::vector<StorageData> goods);

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<StorageItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    void askToUseBubble(int itemId);
    void sell(const StorageData& entry);

    std::vector<StorageData> goods_;
};

// The warehouse.
class StorageDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::StorageDialog; }

    engine::Point getBtnClosePosition();  // in the dialog's space
    void SetStorageTableviewEnable(bool enable);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void _afterClose() override;
    void onBtnClose(engine::Node* sender) override;
    void onClose(engine::Node* sender, unsigned event) override;

private:
    void updateDialog(engine::Object*);
    void pressStall();
    void pressExpand();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> contentHolder;
    engine::Weak<engine::Label> max;
    engine::Weak<engine::Menu> menu;
    engine::Weak<engine::MenuItem> menu1, menu2;
    engine::Weak<engine::Button> btnHelp;
    engine::Weak<StorageTableView> list_;
};

// A box that says what a material is called.
class StorageInfo : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::StorageInfo; }
    void ShowDialog(bool show, int itemId);

private:
    void pressOk() { show(false); }
    engine::Weak<engine::Label> info;
};
