#pragma once

#include <string_view>

#include "Classes/framework/IModuleMgr.h"
#include "data/tables/Common.records.h"

enum class CommDialogType {
    newItem = 0,
};

// Shows rewards and notices one after the other.
class CommDialogMgr : public IModuleMgr {
public:
    static CommDialogMgr* GetInstance();
    int GetModuleType() override { return CommDialogModule; }
    bool ResetModuleData() override;

    // The higher priority comes first.
    void AddDialogQueue(CommDialogType kind, int value, int count, std::string_view text,
                        const tagGeneralThing* things, int priority, bool allowRepeat);

    // On the login scene. Kind 1: the server is closed; 3: there is a new version.
    void showNpcNoticeDialogInLoginView(int kind, std::string_view text, int npcId, std::string_view link);
};
