/*
 * Shows backgrounds and medals on layouts of their own, while building the nodes and loading the
 * picture are left to the base class.
 */
#pragma once

#include "Classes/funcmodules/CommUI/itempage/BaseNewItemPage.h"

// Backgrounds of the town and of the display stand.
class ThemeNewItemPage : public BaseNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;

private:
    // Call it only after a picture has loaded.
    void coverHolder();

    engine::Weak<engine::Sprite> green, pros;
    engine::Weak<engine::Label> tfPros, tfGreen;
};

class MedalNewItemPage : public BaseNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;

private:
    // At most one is visible, by the medal's grade.
    engine::Weak<engine::Sprite> bg0, bg1, bg2, bg3;
};
