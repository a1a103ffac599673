#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// Tells the player what his mansion's new level has opened, and lets him share the news with friends.
class MansionOpenShared : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MansionOpenShared; }

    // Whether the mansion opens something at that level.
    static bool isFor(int mansionLevel);
    void showDialog();

protected:
    void playOpenSound() override;

private:
    void _onPressShare();

    engine::Weak<engine::Button> btnShareVandry, btnShareCorvey;
    engine::Weak<engine::Label> tf_open_title;
    engine::Weak<engine::Sprite> img_new_desc, img_skin_desc;
};
