#pragma once

#include "Classes/funcmodules/ChatModule/choice/ChatSettingDialog.h"

// A bubble of the player, and how long he keeps it.
class ChatSettingPrivateItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ChatSettingPrivateItem() : LayoutCell(layout) {}
    void setData(uint32_t bubbleId);

private:
    void showTime();
    void pressSelect();

    engine::Weak<engine::NineSlice> spSelected;
    engine::Weak<engine::Sprite> spIcon;
    engine::Weak<engine::TextLabel> tfName;
    engine::Weak<engine::Label> tfTime;
    int bubbleId_ = 0;
};

// The window in which the player chooses the bubble for his lines in private chats.
class ChatSettingPrivateDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ChatSettingPrivateDialog; }
    void updateDialog();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    engine::Weak<engine::Node> lyHolder;
    engine::Weak<engine::Label> tfName;
    engine::Weak<ChatChoiceTableView<ChatSettingPrivateItem>> list_;
    std::string nameForm_;  // the layout's text around the name
};
