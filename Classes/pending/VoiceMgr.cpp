/*
 * Hands out the voice manager, which holds no recordings: saving and playing call notBuiltYet, and
 * stopping does nothing.
 */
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
void VoiceMgr::saveRecording(VOICE_FILE_TYPE) {
    notBuiltYet("VoiceMgr::saveRecording");
}
std::string VoiceMgr::createFileInfo(int, const std::string&, unsigned long, const std::string&) {
    return "";
}
// False means that no file was read. The output arguments keep what the caller had in them, so the
// result must be checked before they are used.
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
