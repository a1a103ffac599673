#pragma once

#include <string>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/IModuleMgr.h"

// What a voice is for, as the file store knows it.
enum VOICE_FILE_TYPE {
    VOICE_FILE_MESSAGE = 2101,
    VOICE_FILE_INTRODUCTION = 2102,  // in a profile
};

namespace EventTypes {

// With "uploadFileComplete". All hear of every upload and take those of their type.
class EventUploadFileData : public Payload<EventUploadFileData> {
public:
    std::string fileName;
    std::string key;
    std::string fileId;  // in the file store
    int fileType = 0;    // VOICE_FILE_TYPE
    int size = 0;
};

}  // namespace EventTypes

// Records, sends and plays voices, one at a time. A voice travels as an info text that says where it is.
class VoiceMgr : public IModuleMgr {
public:
    static VoiceMgr* getInstance();
    int GetModuleType() override { return VoiceModule; }
    bool ResetModuleData() override;

    void sendMediaAuthKeyReq();

    // Times are in whole seconds.
    void startRecording();
    void finishRecording();
    void stopRecording();  // or what plays
    bool isDoingRecording();
    int getRecordingTime();
    int getPlayingTime();

    // The last recording, until it is sent.
    int getTempRecordingTime();
    void playTempRecording();
    void saveRecording(VOICE_FILE_TYPE type);  // uploads it; "uploadFileComplete" follows

    std::string createFileInfo(int duration, const std::string& name, unsigned long size,
                               const std::string& fileId);
    bool getVoiceFileData(const char* info, int& duration, std::string& key, unsigned long& size,
                          std::string& fileId);
    void playRecording(const std::string& info, VOICE_FILE_TYPE type);
    void stopRecordingByKey(const std::string& info);  // only if this one plays
    std::string getCurPlayingVoiceKey();               // the info text of the one that plays

private:
    int playHandle_ = 0;  // the device's, of what it plays
};
