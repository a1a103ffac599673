// The journeys' words "place", "layout" and "layouts". `do place ID` takes a new building in hand as the shop
// does, and `do layout ID` one of the shop's layouts; `do layouts` opens the saved ones, whatever the player's
// level.

#include <cstdlib>

#include "Classes/framework/OperationStatus.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/ShopModule/PlaceBuilding.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/device/Journey.h"

using engine::Journey;

namespace {

int number(const std::vector<std::string>& arguments) {
    return arguments.empty() ? 0 : std::atoi(arguments[0].c_str());
}

bool isAway(std::string& whyNot) {
    const bool isAway = !isAtHome();
    if (isAway) whyNot = "the player isn't at home";
    return isAway;
}

bool place(const std::vector<std::string>& arguments, std::string& whyNot) {
    if (isAway(whyNot)) return false;
    const tagBuilding_Client* building = config<BuildingConfigData>().findBuilding(number(arguments));
    if (!building) {
        whyNot = "there is no such building";
        return false;
    }
    takeInHand(*building);
    return true;
}

bool layout(const std::vector<std::string>& arguments, std::string& whyNot) {
    if (isAway(whyNot)) return false;
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_PLACE);
    copies()->createPlaceItem(0, static_cast<uint32_t>(number(arguments)));
    return true;
}

bool layouts(const std::vector<std::string>&, std::string& whyNot) {
    if (isAway(whyNot)) return false;
    copies()->ShowTownCopyDialog(true);
    return true;
}

[[maybe_unused]] const bool known = (Journey::addWord("place", place), Journey::addWord("layout", layout),
                                     Journey::addWord("layouts", layouts), true);

}  // namespace
