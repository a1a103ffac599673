#pragma once

#include <string_view>

#include "Classes/framework/layer/LayerItem.h"
#include "engine/core/Object.h"

class MallMapItem;
class MallTopItemTip;

// Kinds of pictures in the mall's item layer.
enum MALL_IMAGE_TYPE {
    MALL_IMAGE_SHELF = 1,
    MALL_IMAGE_CHECKOUT = 2,
    MALL_IMAGE_DECORATION = 3,
    MALL_IMAGE_HUNG_DECORATION = 4,
    MALL_IMAGE_PEOPLE = 6,
    MALL_IMAGE_SKIN = 7,
};

// The picture of a thing or person in the mall. Its model, a `MallBaseItem`, decides what it shows.
class MallBaseItemImage : public MallLayerItemImage {
public:
    virtual void setResID(int id) { resId_ = id; }
    int getResID() const { return resId_; }
    virtual void setDirection(int direction) { direction_ = direction; }
    int getDirection() const { return direction_; }
    virtual void playAniByType(int) {}

    static float steadyScale();  // scaled so, things that hang on the map keep their size on the screen

private:
    int direction_ = -1, resId_ = 0;
};

// What the bubble above a shelf says that it lacks.
enum MALL_TOP_TIP { MALL_TIP_NONE = -1, MALL_TIP_RESTOCK = 0, MALL_TIP_TURN = 1, MALL_TIP_MOVE = 2 };

// A thing. Its point on the map is the front corner of its tiles.
class MallMapItemImage : public MallBaseItemImage {
public:
    MallMapItemImage();
    ~MallMapItemImage() override;
    bool init(MallMapItem* item, MALL_IMAGE_TYPE type);

    MallMapItem* getItem() const { return item_; }  // null once it is gone
    bool canBePlaced(engine::Point tile) override;
    void setDirection(int direction) override;
    virtual void updateMainImg(bool force);
    engine::Rect getImgBoundingBox() const;  // of its artwork, in its own space
    void setFlat(bool flat);                 // seen from above, while the player edits
    bool isFlat() const { return isFlat_; }
    bool isPlayingOpAni() const { return isPlayingOpAni_; }

    void showTopTip(int kind);  // MALL_TOP_TIP; not while it is selected
    void closeTopTip();
    void setTopTipScale(float scale);

    void setSelected(bool selected) override;
    void showWhetherFits();  // marks whether it could stand where the player holds it
    void setAlpha(float alpha) override;
    bool isInImage(engine::Point point) override;
    engine::Rect getRect() override;
    void setTileState(engine::Point tile, engine::Size size) override;
    void clearTileState(engine::Point tile, engine::Size size) override;

protected:
    virtual engine::Node* makeArtwork() = 0;  // of the picture id; null when it is missing
    // Empty: it always stands upright.
    virtual std::string_view _getFlatFileName() const { return "Map/box_landscape.png"; }
    bool isMirrored() const { return isMirrored_; }
    // Lays a square picture over that many tiles, from the thing's front corner on.
    static engine::Sprite* layOnFloor(std::string_view picture, engine::Size tiles);

    bool isPlayingOpAni_ = false;

private:
    bool isOnFootprint(engine::Point point);
    void drawFlatView();

    engine::Weak<MallMapItem> item_;
    engine::Weak<engine::Node> artwork_, flatView_;
    engine::Ref<MallTopItemTip> topTip_;
    bool isFlat_ = false, isMirrored_ = false;
};

class MallCheckoutItemImage : public MallMapItemImage {
public:
    static MallCheckoutItemImage* create(MallMapItem* item);
    bool isInImage(engine::Point) override { return false; }

protected:
    engine::Node* makeArtwork() override;
};

// A decoration on the floor. It stands only on tiles that the floor plan keeps for decorations.
class MallDecorationItemImage : public MallMapItemImage {
public:
    static MallDecorationItemImage* create(MallMapItem* item);
    bool isTileValid(engine::Point tile, engine::Size size) override;
    void setTileState(engine::Point tile, engine::Size size) override;
    void clearTileState(engine::Point tile, engine::Size size) override;

protected:
    engine::Node* makeArtwork() override;
    std::string_view _getFlatFileName() const override { return "Map/box_tree.png"; }
};

class MallDecorationHungItemImage : public MallDecorationItemImage {
public:
    static MallDecorationHungItemImage* create(MallMapItem* item);
    bool isTileValid(engine::Point tile, engine::Size size) override;
    void setTileState(engine::Point tile, engine::Size size) override;
    void clearTileState(engine::Point tile, engine::Size size) override;
    int getLayerOrder() override { return -1; }

protected:
    std::string_view _getFlatFileName() const override { return {}; }
};
