/*
 * Answers questions about the guide as if none were running: action, id and type are 0 and no
 * quest guide is active. Starting one changes none of these answers.
 */
#include "Classes/funcmodules/GuideModule/GuideMgr.h"

#include "Classes/framework/Singleton.h"

GuideMgr* GuideMgr::GetInstance() {
    return singleton<GuideMgr>();
}
bool GuideMgr::ResetModuleData() {
    return true;
}
int GuideMgr::CheckGuideAction(int, int, int, int) {
    return 0;
}
bool GuideMgr::isInQuestGuideAction() {
    return false;
}
int GuideMgr::GetCurGuideId() {
    return 0;
}
void GuideMgr::SetStartGuideId(int) {}
int GuideMgr::getCurGuideActionType() {
    return 0;
}
void GuideMgr::StartGuide(engine::Object*) {}
