#pragma once

#include <map>
#include <memory>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"

class BaseGuideAction;
class QuestGuideMgr;
struct tagGuide_Client;

// The tutorial: a chain of steps in the player's own town, each with an arrow at what the player does next. While
// a step runs, everything else stands still, and what he does is played here: the server only hears which step it
// is. GuideSimulation.cpp plays the server's part; VersionNews.cpp shows what is new.
class GuideMgr : public IModuleMgr {
public:
    static GuideMgr* GetInstance();
    GuideMgr();
    ~GuideMgr() override;
    bool Init() override;
    bool Finalize() override;
    int GetModuleType() override { return GuideModule; }
    bool ResetModuleData() override;

    // --- The tutorial. A step is chosen at the login, and begins once the town stands.
    void SetStartGuideId(int step);
    void tellEndAgain(int serverStep);  // if the server still names a step though the tutorial is over
    void StartGuide(engine::Object* sender);
    bool DoCurAction();
    int GetCurGuideId() const;          // 0 for none
    int getCurGuideActionType() const;  // what it teaches, a GuideCode; 0 for nothing
    void FinishGuide(int result);       // 999, or 10000 more than the next step if the player skips the rest
    void hideOtherButtons();            // of the HUD, while the tutorial runs

    // The gate: non-zero means that the tutorial forbids this action, or has played it itself.
    int CheckGuideAction(int action, int id1, int id2, int id3);

    // --- After the tutorial.
    bool isInQuestGuideAction() const;  // an arrow leads through a quest
    // Tells once on this device what is new about a feature, or each time when it is forced.
    void ShowVersionIntoPage(int page, bool forced);

private:
    void SetGuideId(int id);
    void UpdateGuideStep(int step);
    void endAction();
    void initGuideDate(int step);
    void restorePlayer();
    void _OnGoToNextGuide(engine::Object* payload);
    void _onShowOutBtn(engine::Object*);
    void loggedInAgain(engine::Object*);

    // Plays the server's answer to a request; 1 if it did.
    int _CreateFakeData(int request, int id1, int id2, int id3);

    engine::Ref<QuestGuideMgr> questGuides_;
    std::unique_ptr<const tagGuide_Client> step_;
    engine::Ref<BaseGuideAction> action_;
    bool isActive_ = false;
    Timer skipTimer_;
    std::map<int, int> attributes_;  // the player's own, which the tutorial has covered
};
