/*
 * Declares the exchange window and the lists and cells that it is built from. The window hands
 * data down by value: tabs to ExchangeSecondMenu, offers to ExchangeTableview, whose rows look up
 * the terms and pass the costs on to a list of their own. The lists keep what they were given and
 * fill their cells from it whenever cells are needed, so a cell's content lasts only until its
 * next filling.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeOffers.h"
#include "Classes/funcmodules/MainUIModule/MoneyUI.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// --- The tabs: a kind of offers each.

struct ExchangeSecondData {
    int kind = EXCHANGE_UNLIMITED;
    bool isSelected = false, isNew = false;
};

class ExchangeSecondMenuItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ExchangeSecondMenuItem() : LayoutCell(layout) {}
    void setData(const ExchangeSecondData& tab);

private:
    engine::Weak<engine::Button> subMenu;
    engine::Weak<engine::Node> subMenuIconHolder, iconMessageNew;
    ItemIcon icon_;
};

// The tabs as a list. Its data are replaced as a whole by SetData(), and the row number is the
// index into them.
class ExchangeSecondMenu : public ListLayer {
public:
    bool init(engine::Size size);
    void SetData(std::vector<ExchangeSecondData> tabs);

private:
    int cellCount() override { return static_cast<int>(tabs_.size()); }
    engine::TableCell* createCell() override { return engine::make<ExchangeSecondMenuItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    std::vector<ExchangeSecondData> tabs_;
};

// --- What an offer costs: up to four kinds of things.

class ExchangeObjectItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ExchangeObjectItem() : LayoutCell(layout) {}
    void setData(const tagGeneralThing& cost);  // without an item it is empty

private:
    void pressMaterial();

    engine::Weak<engine::Node> rewardsHolder;
    engine::Weak<engine::FontLabel> tfNumber;
    engine::Weak<engine::Button> btnMaterial;
    ItemIcon picture_;
    // 0 means that the cell is empty; its button is hidden then, so pressMaterial() isn't reached
    // for it.
    int itemId_ = 0;
};

class ExchangeObjectTableview : public ListLayer {
public:
    bool init(engine::Size size);
    void SetData(const tagSailExchange_Client& offer);

private:
    // The count is that of the array, not of the costs in use, so unused cells exist and are drawn
    // empty.
    int cellCount() override { return std::size(costs_); }
    engine::TableCell* createCell() override { return engine::make<ExchangeObjectItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // SetData() fills this up with empty things if an offer costs fewer than four.
    tagGeneralThing costs_[4]{};
};

// --- The offers.

class ExchangeTableviewItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ExchangeTableviewItem() : LayoutCell(layout) {}
    void SetData(const ExchangeData& offer, int type);
    engine::Point buttonPlace() const;  // on the screen

private:
    void _pressExchange();

    engine::Weak<engine::Node> holder, rewardsHolder;
    engine::Weak<engine::Label> tfNumber, tfInfo;
    engine::Weak<engine::Node> iconNew, iconStar, iconExchanged, iconWeekExchanged;
    engine::Weak<engine::Button> btnTarget, btnTargetSpecial;
    // Null until the first SetData(), which makes the list inside holder.
    engine::Weak<ExchangeObjectTableview> costs_;
    ItemIcon reward_;
    // A copy of what the row last showed, which a tap goes by. It changes when the list gives the
    // row another offer.
    ExchangeData offer_;
    int type_ = 0;
};

// The offers as a list. SetData() compares the new type and number of offers with the old ones to
// choose between a refresh and a reload.
class ExchangeTableview : public ListLayer {
public:
    bool init(engine::Size size);
    void SetData(std::vector<ExchangeData> offers, int type);
    int firstPayable() const;  // 0 without one

private:
    int cellCount() override { return static_cast<int>(offers_.size()); }
    engine::TableCell* createCell() override { return engine::make<ExchangeTableviewItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<ExchangeData> offers_;
    // The shop that offers_ belong to. Ids are looked up together with it, so the two have to
    // change together.
    int type_ = 0;
};

// --- The window.

// What the player can exchange, by kind.
class ExchangeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ExchangeDialog; }

    void showDialog(int type);
    void UpdateUI(int type);  // the offers of a type have changed
    void SetSelectedMenu(int kind);
    // Reads the current state and can be called as often as needed; the countdown does so once a
    // second for timed offers.
    void RefreshData();  // marks, times and order

    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getzhenbaoBtnPos();
    engine::Point getFirstzhenbaoPos();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void _beforeClose() override;

private:
    // The type is a template argument because the layout binds functions that take none. Each
    // button thus gets its own instance.
    template <int type>
    void pressType() {
        choose(type);
    }
    void choose(int type);
    void showHoldings();
    void goodsChanged(engine::Object*);
    // btnShow turns the restriction to affordable offers on, and btnUnshow turns it off. One of
    // the two is visible, according to the state.
    void pressShow() { showAffordable(true); }
    void pressUnshow() { showAffordable(false); }
    void showAffordable(bool only);
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> itemHolder, subMenuHolder;
    engine::Weak<engine::Button> btnShow, btnUnshow, btnHelp, btnMenuShip, btnMenuPlane, btnMenuDisplay;
    engine::Weak<engine::Node> defaultIconGroup, silverGroup, displayGroup, info_Ship, baseValueHolder;
    engine::Weak<engine::Label> tfSilverNum, tfCarNum, tfShipNum, tfPlaneNum, tfCardNum;
    engine::Weak<ExchangeSecondMenu> menu_;
    engine::Weak<ExchangeTableview> list_;
    // Made when the window is first shown and held by a Ref, unlike the nodes above, to which
    // there are only weak references.
    engine::Ref<MoneyUI> money_;
    // Together these two say which offers are shown. type_ also serves as an index into the arrays
    // of buttons, levels and help texts, so it has to stay from 0 to 2.
    int type_ = ExchangeConfigData::port, kind_ = EXCHANGE_UNLIMITED;
};
