/*
 * Declares the window that previews a drawing, using an index kept between SetShopIndex and the
 * next showing.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Sprite.h"

// The picture of a layout that the shop sells.
class TownCopyPreviewDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static TownCopyPreviewDialog* create() { return engine::make<TownCopyPreviewDialog>(); }
    DialogType GetDialogType() override { return DialogType::TownCopyPreviewDialog; }
    void SetShopIndex(int id) { shopIndex_ = id; }

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    // Both nodes are weak references, so the node tree has to keep them alive.
    engine::Weak<engine::Node> photoHolder;
    engine::Weak<engine::Sprite> photo_;
    // Read only in _beforeShow, so a change while the window is open has no effect until it is
    // shown again.
    int shopIndex_ = 0;
};
