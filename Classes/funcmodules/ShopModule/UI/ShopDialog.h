#pragma once

#include <span>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/funcmodules/MainUIModule/MoneyUI.h"
#include "engine/draw/Sprite.h"

class ListLayer;
class ShopExpGiftTableView;
class ShopFashionTableView;
class ShopMapSavingTableView;
class ShopOtherTableView;
class ShopSecondMenu;
class ShopTableView;
class ShopThemeTableview;

// The shop: its main classes, beside them the parts of the chosen one, and the goods in one of eight lists.
class ShopDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static ShopDialog* create() { return engine::make<ShopDialog>(); }
    DialogType GetDialogType() override { return DialogType::ShopDialog; }

    // A class of 0 stands for the one that was shown last. The list is scrolled to the building, if there is one.
    void showDialog(bool show, int mainClass, int subClass, int buildingId);
    void setIsFromGuild(bool isFromGuild) { isFromGuild_ = isFromGuild; }  // it offers outfits only
    void setSubClass(int subClass);
    void refreshTableList(bool inPlace = true);  // something has been bought; inPlace: the list stays where it is
    int getCurMenu() const { return mainClass_; }
    int getCurSubMenu() const { return subClass_; }
    int getServerTimeForShopDialog() const;  // seconds

    // For the guide, on the screen; (0, 0) while they are hidden.
    engine::Point getMapExpandPagePos();
    engine::Point getPlantingPagePos();
    engine::Point getMenuItem8Pos();        // the menu's entry for goods that are sold for a time
    engine::Point getSubClassBubbleItem();  // the part with the chat bubbles
    engine::Point getBubble681001Item();    // the button that buys the first chat bubble
    void SetTableViewLock(bool locked);     // the lists don't scroll

private:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;
    void _afterClose() override;
    bool _needRecycle() override { return false; }
    void onBtnClose(engine::Node* sender) override;
    void onClose(engine::Node* sender, unsigned event) override;

    void _onMenuItemClick(engine::Node* sender);
    // Finds the class and the part of the shop in which a good is sold.
    void SetQuestGuideByBuildingID(int commodityId, int& mainClass, int& subClass);
    void showMainMenus();
    void selectMainMenu();
    bool offersOnlyOutfits() const;
    void updateMainNewVisible();
    void _setSecondMenuData(int mainClass, int subClass);
    void _updateListSize();
    void _updateTableList(bool inPlace);
    bool hasSubMenu() const;
    ListLayer* listShown() const;
    void goodsChanged(engine::Object*) { refreshTableList(); }

    struct MainMenu;
    static std::span<const MainMenu> mainMenus();
    engine::MenuItem* menuItemOf(int mainClass) const;

    engine::Weak<engine::Menu> menu;
    engine::Weak<engine::MenuItem> menu1, menu8;
    engine::Weak<engine::Node> contentHolder, contentHolder2, subMenuHolder, subHolder, baseValueHolder;
    engine::Weak<engine::Sprite> avatarInfoTf;
    engine::Weak<engine::Node> noMoreLand;
    // Numbered as the main menu's items. New goods have badges, and what nobody has looked at yet has dots.
    engine::Weak<engine::Sprite> iconNew0, iconNew1, iconNew2, iconNew3, iconNew7, iconNew9, iconNew10;
    engine::Weak<engine::Sprite> iconMessageNew0, iconMessageNew1, iconMessageNew2, iconMessageNew3,
        iconMessageNew7, iconMessageNew8, iconMessageNew10;

    Tabs tabs_;
    engine::Ref<MoneyUI> money_;
    engine::Weak<ShopSecondMenu> subMenu_;
    engine::Weak<ShopTableView> goodsBesideMenu_, goods_;
    engine::Weak<ShopThemeTableview> themes_;
    engine::Weak<ShopFashionTableView> outfitsForATime_, outfits_;
    engine::Weak<ShopExpGiftTableView> experience_;
    engine::Weak<ShopOtherTableView> others_;
    engine::Weak<ShopMapSavingTableView> layouts_;

    int mainClass_ = 0, subClass_ = 0;
    int guideIndex_ = -1;  // of the good that a guide wants; -1 for none
    bool isFromGuild_ = false;
};
