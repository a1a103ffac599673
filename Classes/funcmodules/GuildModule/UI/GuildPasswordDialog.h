#pragma once

#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/StageModule/UI/StagePasswordDialog.h"

// The password of a guild: the player types it to enter, or sets it for his own guild. Without a number there is
// none.
class GuildPasswordDialog : public StagePasswordDialog {
public:
    DialogType GetDialogType() override { return DialogType::GuildPasswordDialog; }
    using StagePasswordDialog::showDialog;
    void showDialog(GuildPswType type, int password, uint64_t guildId);

protected:
    void __updateView() override;
    void _onPressOk(engine::Node* sender, unsigned event) override;

private:
    GuildPswType type_ = PASSWORD_TO_SET;
    uint64_t guildId_ = 0;
};
