#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

struct tagBuilding_Client;

// What a building is worth at a level. Without its row `building` is null.
struct BuildingFacts {
    const tagBuilding_Client* building = nullptr;
    int green = 0, prosperity = 0;
    // The green points that one more such building takes because the town has some of its kind already. Only
    // buildings that produce have this.
    int extraGreen = 0;
};
BuildingFacts buildingFacts(int id, int level);

// A building's card in a list: picture, name, level, tiles, green points and prosperity, as far as its layout has
// nodes for them. A card's own table names `&BuildingCard::layout`, and it adds what else it shows:
//     class BuildingUpgradeItemCell : public BuildingCard {
//     public:
//         static const LayoutBinding layout;
//         BuildingUpgradeItemCell() : BuildingCard(layout) {}
class BuildingCard : public LayoutCell {
public:
    static const LayoutBinding layout;
    using LayoutCell::LayoutCell;

    void showBuilding(int id, int level);

protected:
    void showPicture(std::string_view path, float maximum);  // of something else; an empty path takes it away

    engine::Weak<engine::Node> thumbHolder;
    engine::Weak<engine::Label> name, size, tfNumber, tfGreen, tfPros, tfBuildingLevelNumber;

private:
    engine::Weak<engine::Sprite> picture_;
};
