#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Kondel.h"

// A desktop in place of the phone: C++ functions answer what the game asks of Java, and one stored record stands
// for the player's account at a platform.
namespace host {

// What the app's Java side does when it loads the game. Before the first frame.
void start();

// The app's version name, which the newest-version notice has to equal.
constexpr const char* versionName = "1.25.0";

// What the device was asked for since the last call, such as "openPage https://..." or "OvoLogin 2". Without
// tokens and open ids.
std::vector<std::string> takeRecord();
void record(std::string_view request);
// Lets `function` answer a Java method that has no arguments and returns a number.
void answersNumber(const char* method, int (*function)());

// The account file. An empty record removes it.
sLoginRet readAccount();
void writeAccount(const sLoginRet& account);

// Which apps the player has. Tests change it.
struct Phone {
    // Sells that many diamonds, or with 0 as many as the player likes. False when the purchase fails. Without
    // this function nothing is for sale.
    std::function<bool(int diamonds)> shop;
    // Hears what has gone out: the text for one friend, or an empty one with a picture for all.
    std::function<void(const std::string& text)> shared;
    std::string secret;  // that the town server wants at the end of each token
    bool hasSorel = true, hasLumo = true, hasGorm = false;
    bool canAddFriends = true;
    KondelVector<KondelNoticeInfo> notices;  // that the operators have published
};
Phone& phone();

// Something was shared on that platform. With a text, one friend gets it; without, all see a picture.
void share(int platform, const std::string& text = "");
void saveToPhotos(const std::string& picture);  // by its path; those that he shared before stay

// Reminders that are still to come.
struct Reminder {
    std::string text;
    int seconds = 0;
};
std::vector<Reminder> reminders();

// One of the game's own pages, in a window of the game. False when it has none: then the browser is asked.
bool showOwnPage(const std::string& page);

// Each adds functions that answer in place of Java methods. Called by `start`.
void addJavaMethods();
void addVoiceMethods();
void addWebViewMethods();

}  // namespace host
