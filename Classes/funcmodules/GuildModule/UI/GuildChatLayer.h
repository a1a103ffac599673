#pragma once

#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "engine/core/Layer.h"

class GuildChatTableView;

// The guild's board by itself, on the HUD of whatever scene the player is in.
class GuildChatLayer : public AbstractPanel {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void show(bool show) override;
    void UpdateChatList(bool olderCame);

private:
    void _initUI() override;
    void pressClose() { show(false); }
    void pressChatInput();
    void pressOpenGuild();

    engine::Weak<engine::Node> chatHolder;
    engine::Weak<engine::Node> defaultGroup;  // for players without a guild
    engine::Weak<GuildChatTableView> lines_;
};
