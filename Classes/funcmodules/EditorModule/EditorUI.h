/*
 * Keeps the nodes of the bar for editing and lets `EditorMgr` set its buttons, its view and the
 * info about what a building makes. The weak members are filled from `layout` when `EditBar::init`
 * builds it, so they can't be used before that.
 */
#pragma once

#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/EditorModule/EditBar.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// The bar while buildings are moved, placed or put into the bag.
class EditorUI : public EditBar {
public:
    static const LayoutBinding layout;
    // `EditBar::init` calls this through the base class, and so builds this bar's layout instead
    // of its own.
    const LayoutBinding& layoutBinding() const override { return layout; }
    static EditorUI* create() { return engine::make<EditorUI>(); }

    void setButtonByType(int status);  // an EnumOperationStatus
    void beforeShowUI();
    void setFlat(bool flat);
    void setProduceOutPut(int itemId);  // what the building in hand will make
    engine::Point getOKBtnPosition();   // in the world
    engine::Node* getEditorUINode() const { return getLayoutRoot(); }

private:
    void _onBack();
    void _onOpenBagDialogAction();
    void _onOpenDialogAction();
    void _onPressFlat();
    void _onPressNormal();
    void _onPressCheck();
    void _onPressUncheck();
    void _onPressHelp();
    void changeView(bool flat);
    // `on` brings OPERATION_EDIT_MANY, and off returns to OPERATION_EDIT_ITEM.
    void showRecycling(bool on);

    engine::Weak<engine::Button> btnShop, btnPackage, btnOk, btnCheck, btnUncheck, btnHelp;
    engine::Weak<engine::Node> flat, quickRecycleGroup, currentObjectInfoLayer;
    engine::Weak<engine::ColourLayer> ObjectHolder;
    engine::Weak<engine::Label> info;
    ItemIcon icon_;
};
