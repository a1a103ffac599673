#pragma once

#include <set>
#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/innergame/mall/MainUIModule/UI/MallMoneyUI.h"
#include "Classes/innergame/mall/ShopModule/MallSubMenu.h"
#include "data/tables/Malls.records.h"

// What is on sale, side by side.
class MallShopTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {304, 440}, .grid = false}); }
    void setData(std::vector<tagMallShop_Client> offers, bool staysInPlace);

private:
    int cellCount() override { return static_cast<int>(offers_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    std::vector<tagMallShop_Client> offers_;
};

// The mall's shop: goods and skins by the kind of shelf that sells them, decorations by where they go.
class MallShopDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallShopDialog; }

    void showDialog(bool show, int mainClass, int subClass);
    void SetDataBySubClass(int mainClass, int subClass);
    bool CanSellBySubClass(int goodsClass) const { return soldClasses_.contains(goodsClass); }
    void ResetTablePosition();

    // --- For the tutorial: tabs in the world, the rest within its list.

    engine::Point getGoodPagePos() const { return middleOf(goodsTab); }
    engine::Point getShelfPagePos() const { return middleOf(shelvesTab); }
    engine::Node* getSecondTableView() const;
    engine::Point getSecondMenuFirstPos() const;
    engine::Node* getItemListTableView() const;
    engine::Point getItemListFirstPos() const;

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void pressShopMenu(engine::Node* sender);
    void subMenuPressed(int row);
    void storageChanged(engine::Object*);

    void learnWhatShelvesSell();
    void showLacks();
    void _selectSecondMenu(int mainClass, int subClass, bool staysInPlace);
    MallSubMenuEntry entryOf(int subClass) const;
    static engine::Point middleOf(const engine::Node* tab);

    engine::Weak<engine::Node> goodsTab, shelvesTab;
    engine::Weak<engine::Node> contentHolder, contentHolder2, subMenuHolder, subHolder, baseValueHolder,
        iconGoodsLack;
    engine::Weak<MallShopTableView> allWidth_, besideMenu_;
    engine::Weak<MallSubMenu> subMenu_;
    engine::Ref<MallMoneyUI> money_;
    Tabs tabs_;

    int mainClass_ = 2, subClass_ = 0;  // at first the page with goods
    std::set<int> shelves_;             // kinds of shelves that the shown mall may have
    std::set<int> soldClasses_;         // classes of goods that any of the player's malls can sell
};
