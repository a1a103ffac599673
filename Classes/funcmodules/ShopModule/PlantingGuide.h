#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/LayoutUI.h"

// Shows beginners an empty field once they have a crop in hand: the town moves there, then an arrow points at it.
class PlantingGuide : public engine::Object {
public:
    static PlantingGuide* GetInstance();
    void start(int buildingMainClass);
    void stop();

private:
    void arrived(engine::Object*);

    engine::Ref<LayoutUI> arrow_;
    Timer timer_;
};
