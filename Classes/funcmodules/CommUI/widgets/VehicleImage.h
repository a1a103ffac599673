#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/ui/ProgressBar.h"

struct VehicleFacts;

// A car, plane or ship, or a part for one, with the effects that shine on it: its own and that of its level.
//     picture_ = VehicleImage::createIn(thumbHolder);
//     picture_->show(car.dwCarID, car.wCarLv);
//     bar_.show(barBg, barBlue, barYellow, vehicleFacts(car.dwCarID, car.wCarLv));
// Cars count their levels from 0, the others from 1.
class VehicleImage : public engine::Sprite {
public:
    static VehicleImage* create() { return engine::make<VehicleImage>(); }
    static VehicleImage* createIn(engine::Node* holder);  // null without one

    // As cards show it: in the middle of its parent and never larger than it. Only cars have their effects there.
    // A missing picture has a stand-in.
    void show(int id, int level);
    // As it stands in the town, with all effects. The tables say how far the picture lies from its parking place's
    // point.
    void park(int id, int level);
    void clear();

private:
    struct Effect;
    bool showPicture(std::string_view path, int id);
    void addEffect(const Effect& effect);
    void addCarEffects(int id, int level);
    void parkPlane(int id);
    void parkShip(int id, int level);
};

// The level bar of a vehicle's card: `yellow` and `blue` are the layout's sprites for the two kinds of levels. Its
// bars go with the layout's tree.
class VehicleLevelBar {
public:
    void show(engine::Node* place, engine::Sprite* yellow, engine::Sprite* blue, const VehicleFacts& facts);

private:
    engine::Weak<engine::ProgressBar> yellow_, blue_;
};

// The first of these pictures that there is, no larger than the room.
void showFirstPicture(engine::Sprite& sprite, const std::vector<std::string>& pictures, engine::Size room,
                      float maximum = 1);

// Shows one of a layout's six badges, "carStarC" to "carStarSSS": that of the grade. `ending` tells apart two sets
// in one window.
void showCarStar(engine::Node* layout, int grade, std::string_view ending = "");
