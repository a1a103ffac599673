/*
 * Declares the level-up dialog as a ShareDialog with its own layout, type, opening sound and
 * shared text. showDialog must come first, since the shared text depends on the id that it stores.
 */
#pragma once

#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "engine/draw/Label.h"

// Tells that a building has reached a new level.
class BuildingLevelUpDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BuildingLevelUpDialog; }

    void showDialog(int buildingId, int level);

protected:
    void playOpenSound() override;
    std::string sharedText() const override;

private:
    engine::Weak<engine::Label> tfLevel;
    engine::Weak<engine::Node> thumbHolder;
    ItemIcon picture_;
    int buildingId_ = 0;
};
