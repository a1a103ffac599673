#pragma once

#include "Classes/funcmodules/GuideModule/questGuide/BaseQuestGuide.h"

// Leads the player through a quest from the moment when he opens its window. There is one guide at a time.
class QuestGuideMgr : public engine::Object {
public:
    bool Init();
    bool Finalize();

    void StartFristQuestGuide();  // begins once no other window welcomes the new player
    bool isGuiding() const { return guide_; }
    void reset();  // at the logout: the first quest's guide no longer waits to begin

private:
    void stop();
    void _OnCloseQuestDialog(engine::Object* payload);
    void _OnStopQuestGuide(engine::Object*);
    void _OnShowQuestDialog(engine::Object*);

    engine::Ref<BaseQuestGuide> guide_;
};
