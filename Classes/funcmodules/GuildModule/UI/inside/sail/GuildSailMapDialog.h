#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/GuildModule/GuildSail.records.h"
#include "data/tables/Ships.records.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// An isle on the fleet's way.
class GuildSailMapPoint : public engine::Sprite, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    bool init();
    void setData(int id, bool isReached);

private:
    engine::Weak<engine::Label> tfIndex;
    engine::Weak<engine::Node> iconOn, iconOff;
};

// How far the guild's fleet has come. The map is wider than the window, and goes along with the ships.
class GuildSailMapDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildSailMapDialog; }
    void updateDialog(const PelkoProtocol::SailGuildPointRsp& position);
    void touchEnded(engine::Touch* touch) override;  // a touch on the ships shows who sails along

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void _beforeClose() override;

private:
    void showTime(int secondsLeft);
    void showPoints(int shownId);
    void showFleet();
    void sailTo(const tagSailExplorePoint_Client& point);
    float mapPlaceFor(float x) const;  // where the map must stand to have that place in view
    void tick();
    void pressInfo();
    void pressHelp(engine::Node* sender, unsigned event);

    Countdown left_;
    Timer timer_;
    int fleetSize_ = 0, shownPoint_ = 0;
    engine::Weak<engine::Sprite> fleet_;
    engine::Weak<engine::Label> tfPointName, tfLeftTime, tfNumber;
    engine::Weak<engine::Node> btnInfo, btnGetRewards, btnHelp, mapHolder, completeGroup, sailingGroup;
};
