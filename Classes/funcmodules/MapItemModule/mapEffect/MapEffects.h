#pragma once

#include "Classes/funcmodules/MapItemModule/mapEffect/MapEffectImages.h"
#include "engine/core/Layer.h"

// One thing that moves over the map, from `ShowEffect` to `RemoveEffect`.
class BaseMapEffect : public engine::Object {
public:
    explicit BaseMapEffect(int id) : id_(id) {}
    int getId() const { return id_; }

    virtual void ShowEffect() = 0;
    virtual void RemoveEffect() = 0;
    virtual void RefreshPostion() {}

protected:
    const tagBackground_Client* townRow() const;  // null for a display stand's effect
    const tagBackground_Client* row() const;

private:
    const int id_;
};

// An effect at a place on the map.
class PlacedMapEffect : public BaseMapEffect {
public:
    using BaseMapEffect::BaseMapEffect;
    void RemoveEffect() override;
    void RefreshPostion() override;

protected:
    // The place that the effect's row names.
    static engine::Point _getPosByType(const tagBackground_Client& row);
    void show(MapEffectImage* image, const tagBackground_Client& row, engine::Node* layer, int z);

private:
    engine::Ref<MapEffectImage> image_;
};

class CloudMapEffect : public PlacedMapEffect {
public:
    using PlacedMapEffect::PlacedMapEffect;
    void ShowEffect() override;
};

class RainbowEffect : public PlacedMapEffect {
public:
    using PlacedMapEffect::PlacedMapEffect;
    void ShowEffect() override;
};

class SceneEffect : public PlacedMapEffect {
public:
    using PlacedMapEffect::PlacedMapEffect;
    void ShowEffect() override;
};

// An effect over the whole screen, behind the HUD.
class WeatherEffect : public BaseMapEffect {
public:
    using BaseMapEffect::BaseMapEffect;
    void ShowEffect() override;
    void RemoveEffect() override;

private:
    engine::Ref<MapEffectImage> image_;
};

struct MapEffectFactory {
    static engine::Ref<BaseMapEffect> GetMapEffectById(int id);  // null for what has no effect
};
