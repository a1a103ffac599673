#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Label.h"

// The player has invited somebody and waits for the answer. He may close it: the answer comes all the same.
class GuildSpeActionNoticeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildSpeActionNoticeDialog; }
    void showDialog(bool show, std::string_view text);

private:
    void pressOk() { show(false); }

    engine::Weak<engine::Label> info;
};
