/*
 * Turns the game's requests into calls of static methods on the Java activity. The small helpers
 * `run`, `number` and `text` each stand for one signature without arguments, and `call` takes the
 * rest. A signature must name the Java method's exact parameter and result types, in the order of
 * the arguments, because the method is looked up by it. Answers come back as a `JavaValue`, and
 * one without the expected type becomes a default.
 */
#include "platform/JavaBridge.h"

#include <algorithm>
#include <charconv>

#include "data/player/DataManager.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/device/Native.h"
#include "engine/device/View.h"
#include "platform/OvoPlatform.h"

namespace {

using engine::JavaValue;

// JNI's notation for a method that takes one String and returns nothing.
constexpr const char* textAndNothing = "(Ljava/lang/String;)V";

JavaValue call(const char* method, const char* signature, std::initializer_list<JavaValue> arguments = {}) {
    return engine::callJava(javaActivity, method, signature, arguments);
}

void run(const char* method) {
    call(method, "()V");
}

// `otherwise` is returned when the answer holds no int. Methods for which 0 is a real answer pass
// another value.
int number(const char* method, int otherwise = 0) {
    const JavaValue answer = call(method, "()I");
    const int* value = std::get_if<int>(&answer);
    return value ? *value : otherwise;
}

std::string text(const char* method) {
    const JavaValue answer = call(method, "()Ljava/lang/String;");
    const std::string* value = std::get_if<std::string>(&answer);
    return value ? *value : "";
}

// Reads the digits at the start and stops at the first other character: "12a" gives 12. Text that
// doesn't start with a number, or a number too large for 32 bits, leaves the 0.
int32_t toNumber(const KondelString& digits) {
    int32_t value = 0;
    std::from_chars(digits.view().data(), digits.view().data() + digits.view().size(), value);
    return value;
}

}  // namespace

void callJniStaticFunction(const char* className, const char* methodName, const char* signature) {
    engine::callJava(className, methodName, signature);
}
int callJniStaticFunctionReturnInt(const char* className, const char* methodName, const char* signature) {
    return engine::callJavaInt(className, methodName, signature);
}

std::string GetBundleVersion() {
    return text("getVersionName");
}
std::string Ovo_GetPF() {
    return text("getPF");
}
bool HasNetWork() {
    return number("CheckNetworkType") != 0;
}
// The same Java method answers both questions: 0 counts as no network, 1 as Wi-Fi, and 2, for
// example, as a network that isn't Wi-Fi.
bool IsConnectToWIFI() {
    return number("CheckNetworkType") == 1;
}

bool isLink(std::string_view url) {
    constexpr std::string_view webAndStore[] = {"http://", "https://", "market://"};
    return std::ranges::any_of(webAndStore, [url](std::string_view scheme) { return url.starts_with(scheme); });
}
void openPage(const std::string& url) {
    // The log line leaves the address itself out.
    if (!isLink(url)) return engine::log("Neither a web page nor one of the store");
    call("openPage", textAndNothing, {url});
}
void confirmExit() {
    run("confirmExit");
}
void TIPS_ShowVersionError() {
    run("ShowLowVersion");
}
void ShowSysProgress(bool show) {
    run(show ? "ShowProgress" : "DismissProgress");
}
// The last parameter isn't passed on; the Java method takes only the text and the seconds.
void AddNotification(const std::string& text, int seconds, int) {
    call("addNotify", "(Ljava/lang/String;I)V", {text, seconds});
}
void clearLocalNotifies() {
    run("clearLocalNotifies");
}
void SetFrellTag(const std::string& tag) {
    call("SetFrellTag", textAndNothing, {tag});
}
void DeleteFrellTag(const std::string& tag) {
    call("DeleteFrellTag", textAndNothing, {tag});
}
void SetFrellAccount(const std::string& openId) {
    call("SetFrellAccount", textAndNothing, {openId});
}

// The Java call carries no argument, so the purpose is kept in `DataManager` for the answer that
// comes later. It is stored first, so that it is in place however soon the answer comes.
void getCurrPosition(int purpose) {
    DataManager::getInstance()->positionUse = static_cast<DataManager::PositionUse>(purpose);
    run("getCNBylocation");
}
// A missing method gives 0 and so counts as not granted.
bool Ovo_isLocationPermissionGranted() {
    return number("isLocationPermissionGranted") > 0;
}

void saveAsJpg(const std::string& path, int width, int height) {
    call("SaveAsJpeg", "(Ljava/lang/String;II)V", {path, width, height});
}
void saveDrawScreenPic(const std::string& path) {
    call("saveDrawScreenPic", textAndNothing, {path});
}
std::string GetStoragePath() {
    return text("GetStoragePath");
}
// `folder` is appended to the writable path as it is, so an empty one names the whole writable
// path.
void clearFiles(const std::string& folder) {
    call("delAllFile", textAndNothing, {engine::Files::get().writablePath() + folder});
}
void InstallApk(const std::string& path) {
    call("InstallApk", textAndNothing, {path});
}

void PayForMoney(int amount, int) {
    call("PayForMoney", "(I)V", {amount});
}
void Ovo_LaunchVarnSaveCurrencyView(const std::string& first, const std::string& second) {
    call("LaunchVarnSaveCurrencyView", "(Ljava/lang/String;Ljava/lang/String;)V", {first, second});
}
void Ovo_LaunchLumoVipMonthView(int first, int second) {
    call("LaunchLumoVipMonthView", "(II)V", {first, second});
}
void openGorm() {
    run("openGorm");
}

void ShareToSorelPhoto(const std::string& path) {
    call("ShareToSorelPhoto", textAndNothing, {path});
}
// All three are Strings in the signature, so nothing but their order tells picture, text and link
// apart.
void ShareToSorelFriend(const std::string& picturePath, const std::string& text, const std::string& link) {
    call("ShareToSorelFriend", "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V",
         {picturePath, text, link});
}
void showDiffRoleTips(int textId) {
    call("showDiffRoleTips", "(I)V", {textId});
}

void Ovo_startRecording(const std::string& path) {
    call("startRecording", textAndNothing, {path});
}
void Ovo_stopRecording(int reason) {
    call("stopRecording", "(I)V", {reason});
}
void Ovo_finishRecording() {
    run("finishRecording");
}
// Writes `handle` only for an int answer, so the caller can set a value beforehand that means
// failure.
void Ovo_playRecording(const std::string& path, int& handle) {
    const JavaValue answer = call("playRecording", "(Ljava/lang/String;)I", {path});
    if (const int* value = std::get_if<int>(&answer)) handle = *value;
}
int Ovo_isRecording() {
    return number("isRecording");
}
int Ovo_isPlayingVoice() {
    return number("isPlayingVoice");
}
// The default is -1 because 0 is a valid time at the very start.
int Ovo_getPlayingTime() {
    return number("getPlayingTime", -1);
}
int Ovo_getRecordingTime() {
    return number("getRecordingTime", -1);
}
bool Ovo_isAudioPermissionGranted() {
    return number("isAudioPermissionGranted") > 0;
}

// Resets the record to its defaults first, so nothing of an earlier use remains. Only the two
// channel ids and the screen size are then filled in. The casts cut off fractions: a width of
// 1079.5 becomes 1079.
void getDeviceInfo(DeviceInfo& info) {
    info = {};
    info.channelId = toNumber(OvoPlatform::GetInstance()->_OvoGetRegisterChannelId());
    info.loginChannelId = toNumber(OvoPlatform::GetInstance()->_OvoGetChannelId());
    const engine::Size frame = engine::View::get().frameSize();
    info.screenWidth = static_cast<uint16_t>(frame.width);
    info.screenHeight = static_cast<uint16_t>(frame.height);
}
