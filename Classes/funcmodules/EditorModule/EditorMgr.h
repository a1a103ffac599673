#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/OperationStatus.h"
#include "Classes/funcmodules/EditorModule/ChangeBackgrUI.h"

class EditorUI;
class TownCopyEditorUI;
struct tagGeneralThing;

// Changing the town: while the player does, a bar stands in the HUD's place.
class EditorMgr : public IModuleMgr {
public:
    static EditorMgr* GetInstance();
    EditorMgr();
    ~EditorMgr() override;
    bool Finalize() override;
    int GetModuleType() override { return EditorModule; }
    bool ResetModuleData() override;

    // The player does something else from now on, such as moving buildings: `LayerManager` tells everybody, and
    // the bar for it comes.
    void changeOperation(EnumOperationStatus status);
    // Only shows what belongs to that way of editing, or to a visit. OPERATION_NORMAL ends all editing: bars,
    // frames and whatever is in hand go, and the HUD comes back.
    void setOperationStatus(int status);
    static constexpr int visit = 3;  // no operation status: the player looks at a friend's town
    // Another town comes: whatever the player was doing to this one ends.
    void letGo();
    void showChangeBgUI(bool show, ChangeBackgrStatus status, int shopItemId, int backgroundId, int priceType,
                        int price);
    // Tells what the building in hand will make.
    void produceOutPutTips(int count, const tagGeneralThing* things);
    void addArrowForGuide(engine::Node* arrow);  // at the button that ends the editing

private:
    void endEditing();
    void _showEditorUI();
    void _closeEditorUI();
    void _showTownCopyUI(bool save);

    engine::Ref<EditorUI> editBar_;
    engine::Ref<ChangeBackgrUI> backgroundBar_;
    engine::Weak<TownCopyEditorUI> layoutBar_;
    bool isEnding_ = false;
};
