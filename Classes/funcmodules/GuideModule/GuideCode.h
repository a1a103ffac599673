#pragma once

#include "Classes/funcmodules/GuideModule/GuideMgr.h"

// What the tutorial's gate is asked about. Up to 26 these are the kinds of its steps, each of which lets only its
// own action through; from 500 on they are requests, whose answers it plays itself.
enum GuideCode {
    GUIDE_ANY = 0,  // an action that no step wants
    GUIDE_MESSAGE = 1,
    GUIDE_FARMLAND = 2,
    GUIDE_SHOP_FARMLAND = 3,
    GUIDE_EDIT_OK = 4,
    GUIDE_OPEN_STORAGE = 5,
    GUIDE_CLOSE_STORAGE = 6,
    GUIDE_EXPERIENCE = 7,
    GUIDE_PRODUCTION = 8,
    GUIDE_FINISH = 9,
    GUIDE_BUILDING_DIALOG = 10,
    GUIDE_STORAGE_ITEM = 11,
    GUIDE_SELL_ITEM = 12,
    GUIDE_GREEN_POINTS = 13,
    GUIDE_OPEN_SHOP = 14,
    GUIDE_SHOP_LANDSCAPE = 15,
    GUIDE_PLACE = 16,
    GUIDE_REWARD = 17,
    GUIDE_UPGRADE_MANSION = 18,
    GUIDE_ALERT = 19,
    GUIDE_LONG_PRESS = 20,
    GUIDE_RESIDENTS = 21,
    GUIDE_CLOSE_RESIDENTS = 22,
    GUIDE_MANSION = 23,
    GUIDE_TAKE_MANSION = 24,
    GUIDE_OTHER_MENU = 25,
    GUIDE_MOVE_BUTTON = 26,

    GUIDE_ASK_SOW = 500,
    GUIDE_ASK_WATER = 501,
    GUIDE_ASK_HARVEST = 502,
    GUIDE_ASK_SUPPLY = 503,
    GUIDE_ASK_OUTPUT = 504,
    GUIDE_ASK_FINISH = 505,
    GUIDE_ASK_SELL = 507,
    GUIDE_ASK_CREATE = 508,
    GUIDE_PRODUCTION_TIMER = 509,  // a question, no request
    GUIDE_ASK_UPGRADE = 510,
    GUIDE_ASK_MOVE = 511,
};

// Whether the player may go on. What a, b and c are depends on the code.
inline bool guideAllows(GuideCode code = GUIDE_ANY, int a = 0, int b = 0, int c = 0) {
    return !GuideMgr::GetInstance()->CheckGuideAction(code, a, b, c);
}
