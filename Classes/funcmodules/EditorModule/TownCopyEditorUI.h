#pragma once

#include "Classes/funcmodules/EditorModule/EditBar.h"

// The bar while a part of the town is saved as a layout, or a layout looks for its place.
class TownCopyEditorUI : public EditBar {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static TownCopyEditorUI* create() { return engine::make<TownCopyEditorUI>(); }

    void Show(bool save);

private:
    void _pressDone();
    void _pressCancel();
    void _pressMine();
    void _pressSave();
    void _pressFlat();
    void _pressNormal();
    void changeView(bool flat);

    engine::Weak<engine::Node> mapSaveGroup, mapRestoreGroup;
};
