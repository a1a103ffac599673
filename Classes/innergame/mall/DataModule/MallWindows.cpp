// Ways into malls and home again for journeys.
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"

namespace {

const WindowWords words{
    {"mall",
     [](const std::string& id) { malls()->fetchMyMallInfoRequest(static_cast<uint8_t>(std::atoi(id.c_str()))); }},
    {"friendsMall",
     [](const std::string& uid) {
         // The word carries nothing but the uid, so mall 1 is asked for, whereas the friend cards
         // and the friend HUD ask for `biggestMallId`.
         malls()->fetchVisitorMallInfoRequest(std::strtoull(uid.c_str(), nullptr, 10), 1);
     }},
    {"home", [](const std::string&) { LoginMgr::GetInstance()->SendUserBuildingInfoRequest(false); }}};

}  // namespace
