#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "Classes/innergame/mall/CommonDialogModule/IQueueDialog.h"
#include "Classes/innergame/mall/CommonDialogModule/MallUnlockDialogs.h"
#include "engine/draw/Sprite.h"

// Windows with good news about the player's malls. Each opens once when its news comes true.

// All malls have a new level.
class MallLevelUpDialog : public IQueueDialog<AbstractDialog> {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallLevelUpDialog; }

protected:
    void _beforeShow() override;

private:
    engine::Weak<engine::Label> tfLevelNumber;
};

// The player can build one more mall.
class MallBuildNewDialog : public IQueueDialog<AbstractDialog> {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallBuildNewDialog; }

protected:
    void _beforeShow() override;

private:
    engine::Weak<engine::Label> tfContent;
    engine::Weak<engine::Sprite> picture;
};

// The mall on screen has a new prestige level.
class MallPrestigeLevelUpDialog : public IQueueDialog<ShareDialog> {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallPrestigeLevelUpDialog; }

protected:
    void _beforeShow() override;
    bool canShare() const override;
    int feed() const override { return MallUnlockDialog::newsOfMall; }

private:
    engine::Weak<engine::Label> tfLevel;
};

// The floor of the mall on screen can grow.
class MallCanExpandDialog : public IQueueDialog<AbstractDialog> {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallCanExpandDialog; }
};
