#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/UIComponent/Tabs.h"

class DisplayStandShopTable : public ListLayer {
public:
    bool init(engine::Size size, engine::Callback<int> chosen);
    void setData(std::vector<int> ids, bool fromStart);  // else the list stays where it was scrolled to

private:
    int cellCount() override { return static_cast<int>(ids_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell*, int row) override { chosen_(ids_[static_cast<size_t>(row)]); }

    std::vector<int> ids_;
    engine::Callback<int> chosen_;
};

// Backgrounds and effects for the player's stand, which he can try on before he buys them; and how transparent the
// things on it are drawn, which costs nothing.
class DisplayStandShop : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandShop; }

    void updateShopData();  // what the player owns has come

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    enum Tab { backgrounds, effects, opacities };
    static std::vector<int> goodsOf(int tab);
    void switchMenu(int tab);
    void pressTab(engine::Node* sender);
    void choose(int id);

    engine::Weak<engine::Node> contentHolder;
    engine::Weak<engine::MenuItem> menuBg, menuEffect, menuOpca;
    Tabs tabs_;
    engine::Weak<DisplayStandShopTable> list_;
    int tab_ = backgrounds;
};
