#pragma once

#include <string>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/CountedText.h"

// The window in which the player writes how he feels, for his profile.
class MoodChangeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MoodChangeDialog; }

    // The text was sent. Until then it is kept, for the case that the player closes the window and opens it again.
    void textLeft() { unsent_.clear(); }
    // For the guide: where the text stands in the world, and how wide it is.
    engine::Point getInputAreaPos();
    int getInputAreaLength();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void _pressSend();
    void _pressTextfield();

    engine::Weak<engine::Node> listRect, btnVoice;
    engine::Weak<engine::Label> number;
    CountedText mood_{48};
    std::string unsent_;
};
