#pragma once

#include "Classes/funcmodules/CommUI/itempage/BaseNewItemPage.h"
#include "engine/ui/Button.h"

struct tagCar_Client;

// Cars and their parts.
class CarNewItemPage : public BaseNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;

private:
    struct Effect {
        int animation = 0, blend = 0;
        engine::Point place;
    };
    void showEffects(const tagCar_Client* car);  // null: none
    void play(engine::Weak<engine::Sprite>& sprite, const Effect& effect);

    engine::Weak<engine::FontLabel> tfCarLevel, tfPros;
    engine::Weak<engine::Sprite> pros;
    engine::Weak<engine::Sprite> effects_[2];
};

// Ships and their parts.
class ShipNewItemPage : public BaseNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;

protected:
    void fill(int itemId, int count, std::string_view grade, int prosperity);

private:
    engine::Weak<engine::FontLabel> tfPros, tfShipStarLevel;
    engine::Weak<engine::Button> btnShipDetail;
    engine::Weak<engine::Layer> levelGroup, prosGroup;
};

// Planes and their parts.
class PlaneNewItemPage : public ShipNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;
};
