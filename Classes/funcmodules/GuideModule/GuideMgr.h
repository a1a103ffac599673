#pragma once

#include "Classes/framework/IModuleMgr.h"

class GuideMgr : public IModuleMgr {
public:
    static GuideMgr* GetInstance();
    int GetModuleType() override { return GuideModule; }
    bool ResetModuleData() override;

    void StartGuide(engine::Object* sender);

    // The tutorial's gate: non-zero means that one of its steps takes this action over.
    int CheckGuideAction(int action, int id1, int id2, int id3);

    bool isInQuestGuideAction();
    // Tells once on this device what is new about a feature, or each time when it is forced.
    void ShowVersionIntoPage(int page, bool forced);

    int getCurGuideActionType();  // what the step that runs teaches; 0 without one
    int GetCurGuideId();          // the step that runs; 0 for none
    void SetStartGuideId(int step);
};
