/*
 * Answers the calls that the game makes to Java with C++ functions, each registered under a method
 * name and a JVM signature. A result is either returned or comes back through NativeEntries, as
 * with positions and purchases. Many requests are noted with `record`, and a headless game starts
 * no browser, cursor or timer. The reminders are shared state: addNotify fills their map, and
 * clearLocalNotifies empties it. addJavaMethods has to run before the game makes its first call.
 */
#include <SDL.h>

#include <filesystem>
#include <fstream>
#include <list>
#include <map>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/Escape.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/LoginModule/view/StartingPage.h"
#include "Classes/funcmodules/LoginModule/view/VersionIntoPage.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "engine/core/Director.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Native.h"
#include "engine/device/Settings.h"
#include "engine/device/View.h"
#include "engine/draw/Image.h"
#include "platform/NativeEntries.h"
#include "platform/host/Host.h"

namespace fs = std::filesystem;

namespace host {
namespace {

using Arguments = std::vector<engine::JavaValue>;

constexpr const char* takesText = "(Ljava/lang/String;)V";
constexpr int sorel = 1;

// Neither getter checks the index, and std::get throws when the argument has another type, so a
// function may ask only for what its registered signature promises.
const std::string& text(const Arguments& arguments, size_t index = 0) {
    return std::get<std::string>(arguments[index]);
}
int number(const Arguments& arguments, size_t index = 0) {
    return std::get<int>(arguments[index]);
}

void answersText(const char* method, std::string (*function)()) {
    engine::setJavaMethod(method, "()Ljava/lang/String;", [function](const Arguments&) { return function(); });
}
void does(const char* method, const char* signature, void (*function)(const Arguments&)) {
    engine::setJavaMethod(method, signature, [function](const Arguments& arguments) {
        function(arguments);
        return engine::JavaValue();
    });
}

// --- Pages and the way out.

bool isWebPage(std::string_view url) {
    return url.starts_with("http://") || url.starts_with("https://");
}

// The address is checked first, so a file path or another scheme is neither recorded nor opened. A
// page of the game's own has precedence over the browser.
void openPage(const Arguments& arguments) {
    const std::string& url = text(arguments);
    if (!isWebPage(url)) return engine::log("Not a web page");
    record("openPage " + url);
    if (showOwnPage(url)) return;
    // Starts the browser without a shell.
    if (!engine::headless() && SDL_OpenURL(url.c_str())) engine::log("No browser: %s", SDL_GetError());
}

// The game hears of the exit at once, while the end goes through engine::post instead of running
// inside the Java call that asked for it.
void leave() {
    NativeEntries::onExit();
    engine::post([] { engine::Director::get().end(); });
}

void confirmExit(const Arguments&) {
    record("confirmExit");
    // While the first pictures show, no question can be asked.
    if (SceneMgr::GetInstance()->getCurrentType() == SCENE_NONE) return leave();
    // These lie in front of all windows, so a question would open behind them.
    const bool isBehindPages = StartingPage::getInstance()->parent() || VersionIntoPage::isShown() ||
                               MainUIMgr::getInstance()->isOnTheWay();
    // When leaveWhatIsInFront returns false, the question is asked after all.
    if (isBehindPages && leaveWhatIsInFront()) return;
    layers()->getTipLayer()->removeAllChildren();  // or one would cover the question
    chat()->resumeWorldNotice();                   // it was among them
    askThen("Leave the game? [Leave|Stay]", leave);
}

// --- Reminders. They come from a thread of their own, since the game stands still in the background.

std::map<SDL_TimerID, Reminder>& timers() {
    static auto& waiting = *new std::map<SDL_TimerID, Reminder>;
    return waiting;
}

// SDL runs this on its timer thread. Returning 0 keeps the timer from being started again, so a
// reminder comes once.
Uint32 remind(Uint32, void* reminder) {
    engine::log("Reminder: %s", static_cast<std::string*>(reminder)->c_str());
    return 0;
}

void addNotify(const Arguments& arguments) {
    // A list keeps its elements in place as it grows, so the pointers that earlier timers hold
    // stay valid. A vector could move the strings.
    static auto& texts = *new std::list<std::string>;  // never freed, since a timer may just be reading one
    static int headlessId = 0;
    const Reminder reminder{text(arguments), number(arguments, 1)};
    // A headless game starts no timer and counts ids up from 1, which keeps the entries of the map
    // apart. Otherwise SDL wants milliseconds: 60 seconds become 60000.
    const SDL_TimerID id = engine::headless() ? ++headlessId
                                              : SDL_AddTimer(static_cast<Uint32>(reminder.seconds) * 1000, remind,
                                                             &texts.emplace_back(reminder.text));
    timers()[id] = reminder;
}

void clearLocalNotifies(const Arguments&) {
    // Removing a timer that has already run has no effect: SDL just returns false.
    for (const auto& [id, reminder] : timers()) SDL_RemoveTimer(id);
    timers().clear();
}

// --- The player's place: "latitude longitude city" in the setting "devicePosition", in millionths of a degree.

std::string position() {
    return engine::Settings::get().getString("devicePosition");
}

void getPosition(const Arguments&) {
    int latitude = 0, longitude = 0, length = 0;
    const std::string place = position();
    // %n isn't counted in the result, so 2 means that both numbers were read. The space before it
    // skips to the city: for "48137000 11575000 Munich" length becomes 18, and substr(18) gives
    // "Munich". An empty setting gives EOF, and the game gets no answer.
    if (std::sscanf(place.c_str(), "%d %d %n", &latitude, &longitude, &length) != 2) return;
    NativeEntries::onGetPosInfo(latitude, longitude, place.substr(length));
}

// --- Files.

engine::Image scaled(const engine::Image& image, int width, int height) {
    engine::Image result = engine::Image::blank(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Takes one pixel of the old picture for each new one, without blending. From 300
            // pixels to 100, x = 7 gives 7 * 300 / 100 = 21, which is 21 * 4 = 84 bytes into the
            // row. The division must come before the 4, or the offset could fall inside a pixel.
            const uint8_t* from = image.row(y * image.height / height) + x * image.width / width * 4;
            std::copy_n(from, 4, result.row(y) + x * 4);
        }
    }
    return result;
}

// Changes only the picture's size: it needn't become JPEG, since the game can
// read every picture that a desktop can.
void saveAsJpeg(const Arguments& arguments) {
    const int width = number(arguments, 1), height = number(arguments, 2);
    if (width <= 0 || height <= 0) return;
    const std::string& path = text(arguments);
    const auto bytes = engine::Files::get().read(path);
    const auto image = bytes ? engine::Image::decode(*bytes) : std::nullopt;
    if (!image) return engine::log("No picture to save as JPEG");
    const std::string jpeg = path + ".jpg";
    // The new picture is written beside the old one and renamed over it only when saving worked,
    // so a failure leaves the old one as it was.
    if (scaled(*image, width, height).save(jpeg)) std::rename(jpeg.c_str(), path.c_str());
    engine::Files::get().forgetPaths();
}

// The desktop notes where it keeps pictures: not every language calls that folder "Pictures".
fs::path photosFolder() {
    constexpr std::string_view entry = "XDG_PICTURES_DIR=\"", homeWord = "$HOME";
    const char* const known = std::getenv("HOME");
    const char* const settings = std::getenv("XDG_CONFIG_HOME");
    const std::string home = known ? known : "";
    std::ifstream notes(fs::path(settings && *settings ? settings : home + "/.config") / "user-dirs.dirs");
    for (std::string line; std::getline(notes, line);) {
        if (!line.starts_with(entry)) continue;
        // The entry has 18 characters. In XDG_PICTURES_DIR="$HOME/Bilder" the last quote is at 30,
        // so 12 characters remain: $HOME/Bilder. With a home of /home/ada that becomes
        // /home/ada/Bilder. If the closing quote is missing, 17 - 18 wraps round to npos, and the
        // rest of the line is taken.
        std::string folder = line.substr(entry.size(), line.rfind('"') - entry.size());
        // After the erasure i points at the escaped character, and ++i steps over it, so a doubled
        // backslash leaves one.
        for (size_t i = 0; (i = folder.find('\\', i)) != folder.npos; ++i) folder.erase(i, 1);  // \" and the like
        if (folder.starts_with(homeWord)) folder.replace(0, homeWord.size(), home);
        // A relative folder is passed over, and a later entry may still serve.
        if (folder.starts_with('/')) return folder;
    }
    return home + "/Pictures";
}

// Deletes only what lies below the game's own folder.
void deleteFiles(const Arguments& arguments) {
    std::error_code problem;
    // Links and ".." are resolved in both paths before they are compared. Otherwise a path could
    // look as if it lay inside and lead elsewhere.
    const fs::path own = fs::weakly_canonical(engine::Files::get().writablePath() + ".", problem);
    const fs::path folder = fs::weakly_canonical(text(arguments) + "/.", problem);
    // With /data/game as the own folder, /data/game/photos gives "photos" and goes on, while
    // /data/game gives "." and /data gives "..", which are both refused. An empty result means
    // that the two can't be compared.
    const fs::path below = folder.lexically_relative(own);
    if (below.empty() || *below.begin() == ".." || *below.begin() == ".") {
        return engine::log("Not a folder of the game's own");
    }
    for (const auto& entry : fs::directory_iterator(folder, problem)) fs::remove_all(entry, problem);
    engine::Files::get().forgetPaths();
}

std::string storagePath() {
    // This relies on writablePath ending with a slash: /data/game/ becomes /data/game.
    std::string path = engine::Files::get().writablePath();
    path.pop_back();  // the game adds "/test.jpg"
    return path;
}

// --- What is under way.

void showProgress(const Arguments&) {
    if (engine::headless()) return;
    static SDL_Cursor* const hourglass = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_WAIT);
    SDL_SetCursor(hourglass);
}
void dismissProgress(const Arguments&) {
    if (!engine::headless()) SDL_SetCursor(SDL_GetDefaultCursor());
}

void addAppMethods() {
    does("openPage", takesText, openPage);
    does("confirmExit", "()V", confirmExit);
    answersText("getPF", [] { return std::string("desktop"); });
    answersText("getVersionName", [] { return std::string(versionName); });
    does("ShowLowVersion", "()V", [](const Arguments&) {
        engine::showMessageBox("This version of the game is too old. Please get the new one.");
    });
    does("ShowProgress", "()V", showProgress);
    does("DismissProgress", "()V", dismissProgress);
    // 2 stands for a mobile network: without any nobody may log in, and over a wireless one an installer would be
    // fetched.
    answersNumber("CheckNetworkType", [] { return 2; });
    does("InstallApk", takesText, [](const Arguments&) { engine::log("A desktop installs no packages"); });
}

void addReminderMethods() {
    does("addNotify", "(Ljava/lang/String;I)V", addNotify);
    does("clearLocalNotifies", "()V", clearLocalNotifies);
    // These have open ids as arguments, which mustn't be recorded.
    for (const char* method : {"SetFrellTag", "DeleteFrellTag", "SetFrellAccount"}) {
        does(method, takesText, [](const Arguments&) {});
    }
}

void addFileMethods() {
    does("getCNBylocation", "()V", getPosition);
    answersNumber("isLocationPermissionGranted", [] { return position().empty() ? 0 : 1; });
    does("SaveAsJpeg", "(Ljava/lang/String;II)V", saveAsJpeg);
    // With this a phone puts it among his photos, before he is asked whether to share it. A desktop does that only
    // once he shares it.
    does("saveDrawScreenPic", takesText, [](const Arguments&) { record("saveDrawScreenPic"); });
    does("delAllFile", takesText, deleteFiles);
    answersText("GetStoragePath", storagePath);
}

void addPaymentMethods() {
    does("PayForMoney", "(I)V", [](const Arguments& arguments) {
        record("PayForMoney " + std::to_string(number(arguments)));
        // The callback runs only when the shop returns true. After a failed purchase, or without a
        // shop, the game gets no answer from here.
        if (!host::phone().shop) return engine::log("Nobody here sells diamonds");
        if (host::phone().shop(number(arguments))) NativeEntries::onPayGameServiceCallback(0);
    });
    does("LaunchVarnSaveCurrencyView", "(Ljava/lang/String;Ljava/lang/String;)V",
         [](const Arguments&) { record("LaunchVarnSaveCurrencyView"); });
    does("LaunchLumoVipMonthView", "(II)V", [](const Arguments&) { record("LaunchLumoVipMonthView"); });
    does("openGorm", "()V", [](const Arguments&) { record("openGorm"); });
}

void addShareMethods() {
    does("ShareToSorelPhoto", takesText, [](const Arguments& arguments) {
        record("ShareToSorelPhoto " + text(arguments));
        saveToPhotos(text(arguments));
        share(sorel);
    });
    does("ShareToSorelFriend", "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V",
         [](const Arguments& arguments) {
             record("ShareToSorelFriend " + text(arguments) + "|" + text(arguments, 1) + "|" + text(arguments, 2));
             share(sorel, text(arguments, 1));
         });
    does("showDiffRoleTips", "(I)V",
         [](const Arguments& arguments) { NativeEntries::onShowDiffRoleTips(number(arguments)); });
}

}  // namespace

void saveToPhotos(const std::string& picture) {
    const fs::path photos =
        engine::headless() ? fs::path(engine::Files::get().writablePath()) / "photos" : photosFolder();
    std::error_code problem;
    fs::create_directories(photos, problem);
    fs::path photo = photos / "Pelko town.jpg";
    // Looks for the first free name, so that an earlier picture isn't overwritten: with "Pelko
    // town.jpg" and "Pelko town 2.jpg" there, the next is "Pelko town 3.jpg". When the folder
    // can't be looked into, `exists` returns false, the loop ends, and the copy decides.
    for (int number = 2; fs::exists(photo, problem); ++number) {
        photo = photos / ("Pelko town " + std::to_string(number) + ".jpg");
    }
    if (!engine::Files::get().copy(picture, photo)) {
        engine::showMessageBox("The picture can't be kept in " + photos.string() + ": there may be no room left.");
    }
}

void answersNumber(const char* method, int (*function)()) {
    engine::setJavaMethod(method, "()I", [function](const Arguments&) { return function(); });
}

std::vector<Reminder> reminders() {
    std::vector<Reminder> result;
    // The order is that of the timer ids, not of the times at which the reminders are due.
    for (const auto& [id, reminder] : timers()) result.push_back(reminder);
    return result;
}

void addJavaMethods() {
    addAppMethods();
    addReminderMethods();
    addFileMethods();
    addPaymentMethods();
    addShareMethods();
    addWebViewMethods();
    addVoiceMethods();
}

}  // namespace host
