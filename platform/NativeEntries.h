#pragma once

#include <string>
#include <vector>

#include "engine/core/Geometry.h"

// What the phone has to tell the game. Each may come on any thread; its work is done on the main one. The
// functions that Java calls lead here, and so does a desktop's stand-in.
namespace NativeEntries {

void kondelInit();  // called once the platform SDK is ready
// There is a new GL surface. On the main thread; the first starts the game.
void surfaceCreated(engine::Size pixels);
void onExit();

// The answer to `getCurrPosition`.
void onGetPosInfo(int latitude, int longitude, const std::string& city);
void onGetPhoto(std::vector<uint8_t> photo);
void onPayGameServiceCallback(int kind);  // 2 = a month of the platform's VIP
int getLevel();
// The game was started from another account of the platform. The player is asked, and logged out if he says yes.
void onShowDiffRoleTips(int textId);
void setFrellJumpUid(const std::string& uid);  // the player whom a tapped push notice is about

// The player has pressed a link in a page that is shown inside the game. Returns 1 when the link leads into the
// game; the page then stays as it is.
int checkSpecialUrl(const std::string& url);
void pageFinish();

}  // namespace NativeEntries
