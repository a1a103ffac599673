#pragma once

#include <functional>
#include <string>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"

class FileDownloadInfo;
class FileUploadInfo;

namespace PelkoProtocol {
struct MediaAuthKeyRsp;
}

// What a voice is for, as the file store knows it.
enum VOICE_FILE_TYPE {
    VOICE_FILE_MESSAGE = 2101,
    VOICE_FILE_INTRODUCTION = 2102,  // in a profile
};

namespace EventTypes {

// The payload of "uploadFileComplete". Every listener hears of every upload, and takes only those of its type.
class EventUploadFileData : public Payload<EventUploadFileData> {
public:
    std::string fileName;
    std::string key;
    std::string fileId;  // in the file store
    int fileType = 0;    // VOICE_FILE_TYPE
    int size = 0;
    std::string info;  // what others need to play it
};

}  // namespace EventTypes

// Records, sends and plays voices, one at a time. A voice travels as an info text that says where it is.
class VoiceMgr : public IModuleMgr {
public:
    using Stored = std::function<void(const std::string& info)>;

    static VoiceMgr* getInstance();
    bool Init() override;
    int GetModuleType() override { return VoiceModule; }
    bool ResetModuleData() override;

    void sendMediaAuthKeyReq();

    // Times are in whole seconds.
    void startRecording();
    void finishRecording();
    void stopRecording();     // also stops what plays
    bool isDoingRecording();  // or playing, or fetching what is to be played
    int getRecordingTime();
    int getPlayingTime();

    // The last recording, until it is sent.
    int getTempRecordingTime();
    void playTempRecording();
    // Uploads the last recording. Once it can be played, `stored` is called, and then "uploadFileComplete" is
    // fired. A newer one takes the place of one that is still under way. One that fails can be sent again.
    void saveRecording(VOICE_FILE_TYPE type, Stored stored = {});

    std::string createFileInfo(int duration, const std::string& name, unsigned long size,
                               const std::string& fileId);
    bool getVoiceFileData(const char* info, int& duration, std::string& key, unsigned long& size,
                          std::string& fileId);
    // Plays a voice, and downloads it first if it isn't on the device.
    void playRecording(const std::string& info, VOICE_FILE_TYPE type);
    bool isStored(const std::string& info);  // it is on the device, since it was played before
    bool isPlaying(const std::string& info) { return isDoingRecording() && playing_.info == info; }
    void stopRecordingByKey(const std::string& info);              // only if this one plays
    std::string getCurPlayingVoiceKey() { return playing_.info; }  // the info text of the one that plays

    // --- Answers.
    void storeOpened(const PelkoProtocol::MediaAuthKeyRsp& answer);
    void upload(int sequence, const std::string& fileKey);
    void uploadFailed();

private:
    struct Store {
        std::string key, uploads, backupUploads, downloads;
    };
    struct Upload {
        int sequence = 0, seconds = 0;
        VOICE_FILE_TYPE type = VOICE_FILE_MESSAGE;
        std::string bytes, key;
        Stored stored;
    };
    struct Playing {
        std::string info, fileName;
        bool isFetched = false;  // it plays as soon as it is here
        int handle = 0;          // the device's
    };
    static constexpr const char* folder = "voice/";  // below the writable folder
    static std::string recordingPath();
    void loggedIn(engine::Object*);
    void askForFileKey();  // the store's name for the voice that is to be uploaded
    void uploaded(FileUploadInfo* file);
    void fetched(FileDownloadInfo* file);
    void playFile(const std::string& path);
    void playDevice(const std::string& file);
    void checkEnd();

    Store store_;
    bool isOpening_ = false;  // the store: its key is asked for
    Upload upload_;
    Playing playing_;
    int sequence_ = 1;
    Timer endTimer_;
};
