#pragma once

#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/framework/util/ItemIcon.h"
#include "data/tables/Common.records.h"

class LumoVipItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    LumoVipItem() : LayoutCell(layout) {}
    void updateItem(const tagGeneralThing& thing);

private:
    engine::Weak<engine::Node> iconHolder;
    engine::Weak<engine::Label> tfNumber;
    ItemIcon icon_;
};

class LumoVipTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {64, 64}, .grid = false}); }
    void setData(int packageParameter);  // the number of the parameter that names the gifts' package

private:
    int cellCount() override { return static_cast<int>(gifts_.size()); }
    engine::TableCell* createCell() override { return engine::make<LumoVipItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<tagGeneralThing> gifts_;
};

// The memberships that the platform sells, and the gifts that the game adds.
class LumoVipDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::LumoVipDialog; }

    enum Page { superMembership = 1, membership = 2 };
    void SetPageType(int page) { page_ = page; }

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;

private:
    void _updateDialog();
    void attributeChanged(engine::Object*) { _updateDialog(); }
    void pressMenu(engine::Node* tab);
    void buy(int purchase, int offer);
    void pressOpenMem() { buy(1, 1); }
    void pressExtendMem() { buy(2, 1); }
    void pressOpenSuper();
    void pressExtendSuper() { buy(4, 2); }

    engine::Weak<engine::Menu> menu;
    engine::Weak<engine::Label> tfRight;
    engine::Weak<engine::Node> iconGiftHolder, iconExtendHolder, memberGroup, superGroup, btnOpenMem, btnExtendMem,
        btnOpenSuper, btnExtendSuper;
    engine::Weak<LumoVipTableView> gifts_, extensionGifts_;
    Tabs tabs_;
    int page_ = superMembership;
};
