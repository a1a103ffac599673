/*
 * Declares the dialog for a single medal, which is filled anew by setData each time it is shown.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/MedalModule/Medals.h"
#include "engine/ui/ProgressBar.h"

// A forward declaration is enough here, as the header just holds a weak reference to the table.
class GuildSailRewardThingTable;

// A medal: what it takes, how much of it is done, and what it pays.
class MedalInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MedalInfoDialog; }
    void setData(const Medal_Info& medal);

protected:
    void _initUI() override;

private:
    void pressGetRewards();

    engine::Weak<engine::Sprite> bg0, bg1, bg2, bg3, mask0, mask1, mask2, mask3;
    engine::Weak<engine::Sprite> barGrownBar, iconOn, iconGet, iconEnabled;
    engine::Weak<engine::Node> iconHolder, rewardsHolder, barGrownHolder, btnGetRewards;
    engine::Weak<engine::Label> tfTitle, tfInfo, tfGrownValue;
    // Made in _initUI, not bound from the layout; the same goes for rewards_.
    engine::Weak<engine::ProgressBar> bar_;
    engine::Weak<GuildSailRewardThingTable> rewards_;
    // The medal last set, which the button claims; 0 until then.
    uint32_t medalId_ = 0;
};
