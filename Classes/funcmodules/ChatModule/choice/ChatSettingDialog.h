#pragma once

#include <string>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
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
    engine::Weak<engine::TextLabel> tfName;
    engine::Weak<engine::Label> tfBuyTimes, tfInfo, tfMoney, tfNum, tfVip;
    engine::Weak<engine::Node> ndVip, ndEffect;
    int speakerId_ = 0;
};

// The base of the lists of speakers and of bubbles: a grid of ids.
template <class Item>
class ChatChoiceTableView : public DataList<Item, uint32_t> {
public:
    bool init(engine::Size size) {
        return DataList<Item, uint32_t>::init(size,
                                              {.cell = {240, 190}, .direction = engine::Direction::vertical});
    }
};

// The window in which the player chooses the speaker for his lines in the world chat.
class ChatSettingDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ChatSettingDialog; }
    void updateDialog();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    engine::Weak<engine::Node> lyHolder;
    engine::Weak<engine::Label> tfName;
    engine::Weak<ChatChoiceTableView<ChatSettingItem>> list_;
    std::string nameForm_;  // the layout's text around the name
};
