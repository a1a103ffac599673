#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/OperationStatus.h"
#include "engine/core/Object.h"

class MallEditorUI;

// Switches between playing in the mall, with its HUD, and editing it, with a bar in the HUD's place.
class MallEditorMgr : public IModuleMgr {
public:
    static MallEditorMgr* GetInstance();
    MallEditorMgr();
    ~MallEditorMgr() override;
    bool Finalize() override;
    int GetModuleType() override { return MallEditorModule; }

    void SwitchMallState(EnumOperationStatus status);  // the only way into and out of editing

private:
    void closeBar();

    engine::Ref<MallEditorUI> bar_;  // only while something is edited
};
