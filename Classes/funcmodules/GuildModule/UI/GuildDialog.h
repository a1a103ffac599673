#pragma once

#include "Classes/funcmodules/GuildModule/UI/GuildPage.h"

// The first window about guilds: the player's own guild, or the ways to find or found one.
class GuildDialog : public GuildPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildDialog; }

    using GuildPage::show;
    void showDialog(bool show, bool fetch);  // with `fetch` nothing is seen until the answer
    void updateWithGuildData();
    engine::Point getEnterBtnPos();  // in the world

protected:
    void _beforeShow() override;
    void fetch() override;
    void onBtnClose(engine::Node* sender) override;

private:
    void pressEnter();
    void pressSearch();
    void pressRank();
    void pressCreate();
    void pressRandomVisit();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> defaultGroup;
    engine::Weak<engine::Button> btnMenuMine, btnEnter;
    bool fetches_ = false;
};
