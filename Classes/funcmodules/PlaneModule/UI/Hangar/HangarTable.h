#pragma once

#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/PlaneModule/HangarData.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

class VehicleImage;

// A plane's card: what it is, what it is doing, and what can be done with it. Or a stack of plane parts.
class HangarTableItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    HangarTableItem() : LayoutCell(layout) {}
    void setData(const PlaneData& entry);

private:
    void showPlane();
    void showPart();
    void showState();
    void setOperationButton();
    // The plane as it is now, since an answer may have changed it after the card was filled. Null when it isn't
    // free, or when it is on display and may not be: then the player is told why.
    const PelkoProtocol::Plane* freePlane(bool mayBeOnDisplay = false) const;
    uint32_t index() const { return entry_.plane.dwIdx; }

    void pressInfoTip();
    void pressGo();
    void pressUpgrade();
    void pressLevelUp();
    void pressOption();
    void pressTour();
    void pressBack();

    engine::Weak<engine::Label> name, tfLevel, tfPlaneLevel, tfExp, tfNumber;
    engine::Weak<engine::Node> thumbHolder, barBg, tfStateFree, tfStateReady, tfStateBoard, tfStateFlight,
        tfStateAward, innerBgPort, planeLvGroup, infoHolder, materialInfoGroup, iconMaxLevel;
    engine::Weak<engine::Sprite> barYellow;
    engine::Weak<engine::Button> btnGo, btnUpgrade, btnLevelUp, btnInfoTip, btnTour, btnBack;

    engine::Weak<VehicleImage> picture_;
    engine::Weak<engine::ProgressBar> bar_;
    PlaneData entry_;
};

class HangarTableView : public DataList<HangarTableItem, PlaneData> {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {310, 395}, .grid = false}); }
};
