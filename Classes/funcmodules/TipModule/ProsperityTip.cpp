#include "Classes/funcmodules/TipModule/ProsperityTip.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

constexpr int textWhat = 44;

}  // namespace

const LayoutBinding ProsperityTip::layout{
    "CommonTip_prosLayer",
    "UI/InnerGame/Tip/CommonTip_pros.ccbi",
    {member<&ProsperityTip::tfBuilding>("tfBuilding"), member<&ProsperityTip::tfNPC>("tfNPC"),
     member<&ProsperityTip::tfAvatar>("tfAvatar"), member<&ProsperityTip::tfCar>("tfCar"),
     member<&ProsperityTip::tfBg>("tfBg"), member<&ProsperityTip::tfShip>("tfShip"),
     member<&ProsperityTip::tfMall>("tfMall"), member<&ProsperityTip::tfPlane>("tfPlane"),
     member<&ProsperityTip::tfGarageSkin>("tfGarageSkin"), member<&ProsperityTip::tfTour>("tfTour"),
     member<&ProsperityTip::tfMainBuildingSkin>("tfMainBuildingSkin"),
     member<&ProsperityTip::tfAirFlightSkin>("tfAirFlightSkin"),
     member<&ProsperityTip::tfDisplayStand>("tfDisplayStand")},
    {},
    &DefaultTip::layout};

ProsperityTip::Source ProsperityTip::*const ProsperityTip::sources[] = {
    &ProsperityTip::tfBuilding,
    &ProsperityTip::tfNPC,
    &ProsperityTip::tfAvatar,
    &ProsperityTip::tfCar,
    &ProsperityTip::tfBg,
    &ProsperityTip::tfShip,
    &ProsperityTip::tfMall,
    &ProsperityTip::tfPlane,
    &ProsperityTip::tfGarageSkin,
    &ProsperityTip::tfTour,
    &ProsperityTip::tfMainBuildingSkin,
    &ProsperityTip::tfAirFlightSkin,
    &ProsperityTip::tfDisplayStand,
};

ProsperityTip* ProsperityTip::getInstance() {
    return singleton<ProsperityTip>(&DefaultTip::init);
}

void ProsperityTip::show(engine::Node* anchor, bool ownTown) {
    DataManager* data = DataManager::getInstance();
    if (!ownTown && !friends()->IsMyFriend(data->getCurrentUid())) return;
    ownTown_ = ownTown;
    showAt(anchor);
    data->SendProsperityRequest(ownTown ? UserData::g_UserId : data->getCurrentUid());
    if (ownTown) return showSources();
    showTotal();
    // The sources known now may be those of another town, so none are shown.
    arrange([](int) { return 0; });
}

void ProsperityTip::showTotal() {
    const UserData* user = player();
    std::string text = std::string(gameText(textWhat)) + "\n";
    if (ownTown_) text += gameText(texts::highestSoFar, {user->getProsPerityByHighest()}) + "\n";
    text += gameText(texts::prosperityNow) +
            std::to_string(ownTown_ ? user->getProsPerity() : user->getCurProsperity());
    if (infoTf) infoTf->setText(text);
}

void ProsperityTip::showSources() {
    showTotal();
    const UserData* user = player();
    arrange([&](int kind) { return ownTown_ ? user->getProsperityByType(kind) : user->getCurProsByType(kind); });
}

// Kinds that add nothing are left out, and the next ones move up.
void ProsperityTip::arrange(const std::function<int(int kind)>& valueOf) {
    constexpr float heading = 128, row = 36, margin = 20, column = 230;
    if (!bg || !infoTf) return;
    std::vector<engine::Node*> labels, shown;
    for (int kind = 0; kind < UserData::prosperityKinds; ++kind) {
        engine::Label* const label = this->*sources[kind];
        if (!label) continue;
        const int value = valueOf(kind);
        label->setText(std::to_string(value));
        labels.push_back(label);
        if (value) shown.push_back(label->parent());
    }
    if (!UIUtil::haveOwnParents(labels)) return;
    for (engine::Node* const label : labels) label->parent()->setVisible(false);
    const float rows = static_cast<float>((shown.size() + 1) / 2), height = heading + rows * row + margin;
    bg->setPreferredSize({bg->contentSize().width, height});
    infoTf->setPosition({infoTf->position().x, height - margin});
    for (size_t i = 0; i < shown.size(); ++i) {
        const auto x = static_cast<float>(i % 2), y = static_cast<float>(i / 2 + 1);
        shown[i]->setVisible(true);
        shown[i]->setPosition({margin + x * column, height - heading - y * row});
    }
}

void ProsperityTip::_beforeShow() {
    DefaultTip::_beforeShow();
    EventDispacher::getInstance()->addEvent(this, {this, &ProsperityTip::showSources}, "prosperityValueChange");
}

void ProsperityTip::_afterClose() {
    DefaultTip::_afterClose();
    EventDispacher::getInstance()->removeEvent(this, "prosperityValueChange");
}
