#pragma once

#include "Classes/framework/touchstate/BaseTouchState.h"
#include "Classes/framework/touchstate/MapPan.h"

class SceneLayer;

// Moves and zooms the town's scene layer.
class MapTouchState : public BaseTouchState {
public:
    static MapTouchState* create() { return engine::make<MapTouchState>(); }

    void onTouchesBegan(const engine::Touches& touches) override;
    void onTouchesMoved(const engine::Touches& touches) override;
    void onTouchesEnded(const engine::Touches& touches) override;
    void onTouchseCancelled(const engine::Touches& touches) override;
    void letGo() override { MapTouchState::onTouchesEnded({}); }
    void updateSceneMoveRange() override { range_ = moveRange(); }

    // The layer's position after a step, kept inside the map.
    engine::Point _getMovePos(engine::Point offset) const;

protected:
    virtual float _getMaxScale();
    virtual float _getMinScale();
    virtual MapPan::Range moveRange() const;
    SceneLayer* sceneLayer() const;
    engine::Point startLocation() const { return start_; }

private:
    void pan(engine::Touch* touch);
    void zoom(const engine::Touches& touches);

    MapPan pan_;
    MapPan::Range range_;
    engine::Point start_;
};

// Moves and zooms the guild's map, and the display stand's. Both tell a tap on the ground
// as "ClickGuildArea", with the touch.
class GuildMapTouchState : public MapTouchState {
public:
    static GuildMapTouchState* create() { return engine::make<GuildMapTouchState>(); }
    void onTouchesBegan(const engine::Touches& touches) override;
    void onTouchesMoved(const engine::Touches& touches) override;
    void onTouchesEnded(const engine::Touches& touches) override;

protected:
    float _getMaxScale() override { return 2; }
    float _getMinScale() override;
    MapPan::Range moveRange() const override;

private:
    bool movedOrMany_ = false;
};

class DisplayStandMapTouchState : public GuildMapTouchState {
public:
    static DisplayStandMapTouchState* create() { return engine::make<DisplayStandMapTouchState>(); }
    void onTouchesMoved(const engine::Touches& touches) override;

protected:
    float _getMinScale() override;
    MapPan::Range moveRange() const override;
};
