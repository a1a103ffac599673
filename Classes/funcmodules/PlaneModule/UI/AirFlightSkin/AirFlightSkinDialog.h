#pragma once

#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/PlaneModule/UI/AirportPage.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

struct tagAirFlightSkin_Client;

// A skin of the tour terminal.
struct tagAirFlightSkin {
    bool isOwned = false, isInUse = false;
    const tagAirFlightSkin_Client* row = nullptr;  // the table's own row, which stays where it is
};

// What it looks like, what it adds to each tour, and the button that puts it on.
class AirFlightSkinTableItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    AirFlightSkinTableItem() : LayoutCell(layout) {}
    void setData(const tagAirFlightSkin& skin);

private:
    void pressUse();

    engine::Weak<engine::Label> tfName, tfExp, tfGold, tfHeart, tfBuilding, tfGreen, tfReputation, tfReputationPt,
        tfBuildCard;
    engine::Weak<engine::Node> imgUsed, imgNormal, spUsed, spNotHave, holder;
    engine::Weak<engine::Button> btnUse;
    engine::Weak<engine::Sprite> picture_;
    int id_ = 0;
};

class AirFlightSkinTableView : public DataList<AirFlightSkinTableItem, tagAirFlightSkin> {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {401, 402}, .grid = false}); }
    // The list stays where it was scrolled to.
    void setData(std::vector<tagAirFlightSkin> skins) {
        data_ = std::move(skins);
        refresh();
    }
};

// The terminal's skins.
class AirFlightSkinDialog : public AirportPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::AirFlightSkinDialog; }
    AirFlightSkinDialog();

    void updateDialog();

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    engine::Weak<engine::Node> holder;
    engine::Weak<engine::Label> tfTimes;
    engine::Weak<AirFlightSkinTableView> list_;
};
