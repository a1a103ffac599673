/*
 * Sends recorded voices to the file store and plays voices by their info texts. For sending,
 * saveRecording() loads the bytes, askForFileKey() gets a name from the server, upload() posts
 * them, and uploaded() keeps a local copy and reports the info text. For playing, playRecording()
 * takes the local file or fetches it first, and fetched() then starts it. One voice at a time
 * waits in upload_ and one is held in playing_; answers that no longer match them are dropped.
 */
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"

#include <charconv>

#include "Classes/framework/ResourceManager/HttpFileData.h"
#include "Classes/framework/ResourceManager/ResourceManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/VoiceModule/Media.records.h"
#include "data/FileStore.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"
#include "engine/device/Files.h"

namespace {

constexpr int storeVersion = 0, business = 10000;
// 15 << 20 is 15728640 bytes. It limits what is sent and also the size asked for when fetching.
constexpr size_t largestFile = 15 << 20;
constexpr int noRoomText = 1230, sendAgainText = 1231;

// Reads the next number of a text such as "1_2_3", and removes it with the "_" after it.
template <class Number>
bool takeNumber(std::string_view& text, Number& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // A number must be followed by "_", so from "2_3" it takes 2 and leaves "3", which can't be
    // taken in turn. A number too large for its type fails as well, and a failure leaves the text
    // unchanged.
    if (error != std::errc() || end == text.data() + text.size() || *end != '_') return false;
    text.remove_prefix(static_cast<size_t>(end - text.data()) + 1);
    return true;
}

}  // namespace

VoiceMgr* VoiceMgr::getInstance() {
    return singleton<VoiceMgr>();
}

bool VoiceMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &VoiceMgr::loggedIn, "loginSuccess");
    return IModuleMgr::Init();
}

// Asks again for what was lost with the connection, so that a voice that was to be sent is sent now.
void VoiceMgr::loggedIn(engine::Object*) {
    if (isOpening_) sendMediaAuthKeyReq();
    // Bytes without a key mean that the voice still waits for its name. Once the key is there the
    // upload is already under way, and asking again would send it twice.
    if (!upload_.bytes.empty() && upload_.key.empty()) askForFileKey();
}

// Keeps the file store's key, which the next login replaces.
bool VoiceMgr::ResetModuleData() {
    // stopRecording() also resumes the background music, so it is called just when a voice is
    // recorded, played or fetched.
    if (isDoingRecording()) stopRecording();
    // With no bytes and no key left, late answers find nothing to match in upload() and
    // uploaded().
    upload_ = {};
    return true;
}

void VoiceMgr::storeOpened(const PelkoProtocol::MediaAuthKeyRsp& answer) {
    isOpening_ = false;
    const auto [address, backup] = readFileStoreAddresses();
    // Starts from an empty store, so addresses of an earlier answer don't remain. The answer's
    // counts decide whether an address is used, but the address itself comes from
    // readFileStoreAddresses(). Without a front address, upload() goes straight to uploadFailed().
    store_ = {.key = answer.szMediaAuthKey};
    if (answer.bFrontIPNumber && !address.empty()) {
        store_.uploads = address + "/upload_common_file";
        store_.downloads = address + "/download_common_file";
    }
    if (answer.bBackupIPNumber && !backup.empty()) store_.backupUploads = backup + "/upload_common_file";
}

// --- Sending.

// Copies all it needs, since the next recording may begin before this one is uploaded.
void VoiceMgr::saveRecording(VOICE_FILE_TYPE type, Stored stored) {
    auto bytes = engine::Files::get().read(recordingPath());
    // A recording that is missing, empty or too large ends here with one message, and upload_
    // stays as it was. Later steps rely on the bytes not being empty.
    if (!bytes || bytes->empty() || bytes->size() > largestFile) return tell(noRoomText);
    upload_ = {
        .seconds = getTempRecordingTime(), .type = type, .bytes = std::move(*bytes), .stored = std::move(stored)};
    askForFileKey();
}

void VoiceMgr::upload(int sequence, const std::string& fileKey) {
    // Drops an answer to an earlier request, or one whose voice has been cleared.
    if (sequence != upload_.sequence || upload_.bytes.empty()) return;
    if (store_.uploads.empty()) return uploadFailed();
    upload_.key = fileKey;
    const auto size = static_cast<unsigned>(upload_.bytes.size());
    HttpPostFileData body;
    // The range is given by its first and last byte, so 1000 bytes go as 0 to 999. An empty voice
    // would make size - 1 wrap round, which the check above rules out.
    body.setData(storeVersion, sequence, DataManager::getInstance()->openId, store_.key, 0, size - 1, upload_.type,
                 fileKey, upload_.bytes, size, business, "0xFFFF");
    ResourceManager::getInstance()->postFile(this, store_.uploads, store_.backupUploads, body.getBody(), fileKey,
                                             size, &VoiceMgr::uploaded);
}

void VoiceMgr::uploaded(FileUploadInfo* file) {
    // The key ties the result to the waiting voice; after a reset or for another voice it doesn't
    // match.
    if (upload_.key.empty() || file->fileKey != upload_.key) return;
    if (file->fileId.empty()) return uploadFailed();
    // Empties upload_ before the callback and the event run, so that either of them may start the
    // next voice.
    const Upload done = std::exchange(upload_, {});
    const std::string name = PelkoUtil::CreateVioceFileName(UserData::g_UserId);
    auto& files = engine::Files::get();
    // The local copy lets the player's own voice play without fetching it. If writing fails that
    // is just logged, since playRecording() can still fetch the voice by its info text.
    const bool isKept = files.write(files.writablePath() + folder + name, done.bytes);
    engine::log(isKept ? "_saveVoiceFile %s saved successfully" : "_saveVoiceFile %s saved fail", name.c_str());

    auto* const event = EventTypes::EventUploadFileData::create();
    event->fileName = name;
    event->key = done.key;
    event->fileId = file->fileId;
    event->fileType = done.type;
    event->size = static_cast<int>(done.bytes.size());
    event->info = createFileInfo(done.seconds, name, done.bytes.size(), file->fileId);
    if (done.stored) done.stored(event->info);
    fire("uploadFileComplete", event);
}

// The window that it was recorded in may be closed by now, so the question keeps the voice.
void VoiceMgr::uploadFailed() {
    if (upload_.bytes.empty()) return;
    // The voice moves out of upload_ as the question is made, so a second failure report finds no
    // bytes and doesn't ask again.
    askThen(gameText(sendAgainText), [this, lost = std::exchange(upload_, {})] {
        upload_ = lost;
        // An empty key marks the voice as waiting for a name again, so that loggedIn() can repeat
        // the request if the connection drops.
        upload_.key.clear();
        askForFileKey();
    });
}

// --- Info texts: who, when, how long, how large, and the store's name for it.

std::string VoiceMgr::createFileInfo(int duration, const std::string& name, unsigned long size,
                                     const std::string& fileId) {
    // The name "7_1000", 5 seconds, 4000 bytes and the id "abc" give "7_1000_5_4000_abc".
    // getVoiceFileData() takes this apart again, so the two must change together, and the name has
    // to be two numbers joined by "_".
    return name + "_" + std::to_string(duration) + "_" + std::to_string(size) + "_" + fileId;
}

bool VoiceMgr::getVoiceFileData(const char* info, int& duration, std::string& key, unsigned long& size,
                                std::string& fileId) {
    constexpr size_t longestId = 1023;
    std::string_view text = info ? info : "";
    uint64_t author = 0;
    uint32_t time = 0, bytes = 0;
    int seconds = 0;
    if (!takeNumber(text, author) || !takeNumber(text, time) || !takeNumber(text, seconds) ||
        !takeNumber(text, bytes))
        return false;
    // The id is the last part and isn't split, so it may contain "_" itself; it ends at the first
    // white space.
    text = text.substr(0, text.find_first_of(" \t\r\n\v\f"));
    if (text.empty() || text.size() > longestId) return false;
    // The first two numbers joined again are the local file's name. The results are written after
    // the last check, so a text that can't be read leaves the caller's variables alone.
    key = std::to_string(author) + "_" + std::to_string(time);
    duration = seconds;
    size = bytes;
    fileId = text;
    return true;
}

// --- Playing.

bool VoiceMgr::isStored(const std::string& info) {
    int duration = 0;
    unsigned long size = 0;
    std::string name, fileId;
    const engine::Files& files = engine::Files::get();
    return getVoiceFileData(info.c_str(), duration, name, size, fileId) &&
           files.size(files.writablePath() + folder + name) > 0;
}

void VoiceMgr::playRecording(const std::string& info, VOICE_FILE_TYPE type) {
    // Has to come before playing_ is replaced, because stopping needs the old voice's handle.
    stopRecording();
    playing_ = {.info = info};
    int duration = 0;
    unsigned long size = 0;
    std::string fileId;
    if (!getVoiceFileData(info.c_str(), duration, playing_.fileName, size, fileId)) return;
    const std::string path = folder + playing_.fileName;
    if (isStored(info)) return playFile(path);
    // Set before the request, so that fetched() accepts the file and isDoingRecording() counts the
    // fetching as activity.
    playing_.isFetched = true;
    HttpGetFileData body;
    body.setData(storeVersion, sequence_++, DataManager::getInstance()->openId, store_.key, type, fileId,
                 static_cast<int>(std::min<unsigned long>(size, largestFile)), business);
    ResourceManager::getInstance()->getFile(this, folder, playing_.fileName, store_.downloads, &VoiceMgr::fetched,
                                            body.getBody());
}

void VoiceMgr::fetched(FileDownloadInfo* file) {
    constexpr int notToBeHad = 347;
    // A voice that was stopped or replaced while it was being fetched must not start playing now.
    if (!playing_.isFetched || file->fileName != playing_.fileName) return;
    playing_.isFetched = false;
    if (file->state != FileDownloadInfo::failed) return playFile(file->path());
    playing_ = {};
    // No end timer was started for this voice, so the music is resumed here.
    SoundManager::GetInstance()->ResumeBackground();
    tell(notToBeHad);
}

void VoiceMgr::stopRecordingByKey(const std::string& info) {
    // Compares the whole info text, so a request to stop one voice leaves another one playing. The
    // handle or the fetching flag shows that playing_ stands for a running voice and not for a
    // text that couldn't be read.
    if ((playing_.handle || playing_.isFetched) && playing_.info == info) stopRecording();
}
