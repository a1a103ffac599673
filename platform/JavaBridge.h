#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// What the application's Java side does for the game. Main thread only. A method that it lacks does nothing and
// returns the empty text, 0 or false.

constexpr const char* javaActivity = "com/morvath/Pelko/pelko";
// A static method without arguments. One that is missing returns 0.
void callJniStaticFunction(const char* className, const char* methodName, const char* signature);
int callJniStaticFunctionReturnInt(const char* className, const char* methodName, const char* signature);

std::string GetBundleVersion();  // the app's version name
std::string Ovo_GetPF();         // goes with the login and with purchases
bool HasNetWork();
bool IsConnectToWIFI();

// Opens a page in the device's browser. Links come from notices: whatever else they name opens nothing.
void openPage(const std::string& url);
bool isLink(std::string_view url);  // whether it leads to a web page, or to one of the phone's store
void confirmExit();
void TIPS_ShowVersionError();
void ShowSysProgress(bool show);
void AddNotification(const std::string& text, int seconds, int unused = 0);
void clearLocalNotifies();
void SetFrellTag(const std::string& tag);
void DeleteFrellTag(const std::string& tag);
void SetFrellAccount(const std::string& openId);

// Asks where the player is. `purpose` tells what for; see DataManager::PositionUse. The answer comes
// later, and is used for that alone.
void getCurrPosition(int purpose);
bool Ovo_isLocationPermissionGranted();

// Stores the picture at a path again as JPEG; -1 keeps its width or height.
void saveAsJpg(const std::string& path, int width, int height);
void saveDrawScreenPic(const std::string& path);  // into the player's photos
std::string GetStoragePath();                     // where other apps may read; empty when there is none
void clearFiles(const std::string& folder);       // below the writable path
void InstallApk(const std::string& path);

void PayForMoney(int amount, int unused = 0);
void Ovo_LaunchVarnSaveCurrencyView(const std::string& first, const std::string& second);
void Ovo_LaunchLumoVipMonthView(int first, int second);
void openGorm();  // the app store

void ShareToSorelPhoto(const std::string& path);
void ShareToSorelFriend(const std::string& picturePath, const std::string& text, const std::string& link);
void showDiffRoleTips(int textId);

void Ovo_startRecording(const std::string& path);
void Ovo_stopRecording(int reason);
void Ovo_finishRecording();
void Ovo_playRecording(const std::string& path, int& handle);  // `handle` stays as it is when nothing can play
int Ovo_isRecording();
int Ovo_isPlayingVoice();
int Ovo_getPlayingTime();    // ms; -1 when nothing plays
int Ovo_getRecordingTime();  // ms; -1 when nothing is recorded
bool Ovo_isAudioPermissionGranted();

// A device that the login request describes.
struct DeviceInfo {
    uint32_t clientVersion = 25;
    uint8_t mobileType = 2;
    uint8_t termType = 3;
    uint8_t networkType = 0;
    uint8_t operatorsType = 0;
    int32_t channelId = 0, loginChannelId = 0;  // where the player got the app, and where he logs in
    uint16_t screenWidth = 0, screenHeight = 0;
    float density = 1;
    std::string systemHardware = "android";
    std::string mac = "android";
    std::string cpuHardware = "android";
    uint16_t memory = 0;
    std::string glRender = "android";
    std::string glVersion = "android";
    std::string systemSoftware = "android";
};
void getDeviceInfo(DeviceInfo& info);
