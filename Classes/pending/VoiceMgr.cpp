#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

VoiceMgr* VoiceMgr::getInstance() {
    return singleton<VoiceMgr>();
}
bool VoiceMgr::ResetModuleData() {
    return true;
}
void VoiceMgr::sendMediaAuthKeyReq() {}
void VoiceMgr::startRecording() {
    notBuiltYet("VoiceMgr::startRecording");
}
void VoiceMgr::finishRecording() {}
void VoiceMgr::stopRecording() {}
bool VoiceMgr::isDoingRecording() {
    return false;
}
int VoiceMgr::getRecordingTime() {
    return 0;
}
int VoiceMgr::getPlayingTime() {
    return 0;
}
int VoiceMgr::getTempRecordingTime() {
    return 0;
}
void VoiceMgr::playTempRecording() {}
void VoiceMgr::saveRecording(VOICE_FILE_TYPE) {}
std::string VoiceMgr::createFileInfo(int, const std::string&, unsigned long, const std::string&) {
    return "";
}
bool VoiceMgr::getVoiceFileData(const char*, int&, std::string&, unsigned long&, std::string&) {
    return false;
}
void VoiceMgr::playRecording(const std::string&, VOICE_FILE_TYPE) {
    notBuiltYet("VoiceMgr::playRecording");
}
void VoiceMgr::stopRecordingByKey(const std::string&) {}
std::string VoiceMgr::getCurPlayingVoiceKey() {
    return "";
}
