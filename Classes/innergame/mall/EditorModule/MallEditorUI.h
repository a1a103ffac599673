/*
 * Declares the mall's editing bar, an `EditBar` with a layout of its own. The layout ties nodes
 * and buttons to the members here, and `Show` then sets which groups are seen.
 */
#pragma once

#include "Classes/framework/OperationStatus.h"
#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/EditorModule/EditBar.h"
#include "engine/draw/Sprite.h"

// The bar while things in the mall are moved or placed.
class MallEditorUI : public EditBar {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static MallEditorUI* create() { return engine::make<MallEditorUI>(); }

    void Show(bool show, EnumOperationStatus status);

private:
    void showAlert();
    void hideAlert();

    void pressSave();
    void pressOk();
    void pressCancel();
    void pressFlat() { switchView(true); }
    void pressNormal() { switchView(false); }
    void switchView(bool flat);
    void pressStore();

    engine::Weak<engine::Node> EditGroup, storeGroup, tipAlert;
    // May be empty, so they are checked before use.
    engine::Weak<engine::Node> moveGroup, bagGroup;  // parts of `EditGroup`
    // Takes the alert away after a second; `hideAlert` stops it as well.
    Timer alertTimer_;
};
