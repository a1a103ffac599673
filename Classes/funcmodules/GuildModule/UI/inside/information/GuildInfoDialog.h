#pragma once

#include "Classes/funcmodules/GuildModule/UI/GuildPage.h"

// What there is to know about the guild on screen, and one thing to do: lead it, leave it or join it.
class GuildInfoDialog : public GuildPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildInfoDialog; }

    using GuildPage::show;
    void show(bool show, bool fetch);
    void updateWithGuildData();

protected:
    void _beforeShow() override;
    void fetch() override;

private:
    void pressMembers();
    void pressGuests();
    void pressEditInfo();
    void pressQuit();
    void pressApplication();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Button> btnMenuData;
    engine::Weak<engine::Node> btnQuit, btnApplication, btnEditInfo;
    bool fetches_ = false;
};
