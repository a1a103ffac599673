#pragma once

#include <string>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// A speaker: how it looks, what it costs, and how many of it the player has.
class ChatSettingItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ChatSettingItem() : LayoutCell(layout) {}
    void setData(uint32_t speakerId);

private:
    void pressSelect();

    engine::Weak<engine::NineSlice> spSelected;
    engine::Weak<engine::Sprite> spIcon, spGold, spDiamond;
    engine::Weak<engine::TextLabel> tfName, tfBuyTimes, tfInfo;
    engine::Weak<engine::FontLabel> tfMoney, tfNum, tfVip;
    engine::Weak<engine::Node> ndVip, ndEffect;
    int speakerId_ = 0;
};

// What of a list of speakers or bubbles is alike: a grid of ids.
template <class Item>
class ChatChoiceTableView : public ListLayer {
public:
    bool init(engine::Size size) {
        return ListLayer::init(size, {.cell = {240, 190}, .direction = engine::Direction::vertical});
    }
    void setIds(std::vector<uint32_t> ids) {
        ids_ = std::move(ids);
        reload();
    }

private:
    int cellCount() override { return static_cast<int>(ids_.size()); }
    engine::TableCell* createCell() override { return engine::make<Item>(); }
    void fillCell(engine::TableCell* cell, int row) override {
        static_cast<Item*>(cell)->setData(ids_[static_cast<size_t>(row)]);
    }

    std::vector<uint32_t> ids_;
};

// Which speaker the player's lines for the world come from.
class ChatSettingDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ChatSettingDialog; }
    void updateDialog();

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    engine::Weak<engine::Layer> lyHolder;
    engine::Weak<engine::TextLabel> tfName;
    engine::Weak<ChatChoiceTableView<ChatSettingItem>> list_;
    std::string nameForm_;  // the layout's text around the name
};
