#pragma once

#include "Classes/framework/layer/LayerItem.h"
#include "engine/core/Object.h"

class MallMapItem;

// Kinds of pictures in the mall's item layer.
enum MALL_IMAGE_TYPE {
    MALL_IMAGE_SHELF = 1,
    MALL_IMAGE_CHECKOUT = 2,
    MALL_IMAGE_DECORATION = 3,
    MALL_IMAGE_HUNG_DECORATION = 4,
    MALL_IMAGE_PEOPLE = 6,
    MALL_IMAGE_SKIN = 7,
};

// What shows a thing or a person of the mall. Its model knows all, and tells it.
class MallBaseItemImage : public MallLayerItemImage {
public:
    virtual void setResID(int id) { resId_ = id; }
    int getResID() const { return resId_; }
    virtual void setDirection(int direction) { direction_ = direction; }
    int getDirection() const { return direction_; }
    virtual void playAniByType(int) {}

private:
    int direction_ = -1, resId_ = 0;
};

// What a shelf lacks, by the bubble above it.
enum MALL_TOP_TIP { MALL_TIP_NONE = -1, MALL_TIP_RESTOCK = 0, MALL_TIP_TURN = 1, MALL_TIP_MOVE = 2 };

// A thing.
class MallMapItemImage : public MallBaseItemImage {
public:
    bool init(MallMapItem* item, MALL_IMAGE_TYPE type);

    MallMapItem* getItem() const { return item_; }  // null once it is gone
    bool canBePlaced(engine::Point tile) override;
    virtual void updateMainImg(bool /*force*/) {}
    virtual void setFlat(bool flat) { isFlat_ = flat; }  // seen from above, while the player edits
    virtual bool isFlat() { return isFlat_; }
    bool isPlayingOpAni() const { return isPlayingOpAni_; }

    virtual void showTopTip(int /*MALL_TOP_TIP*/) {}
    virtual void closeTopTip() {}
    virtual void setTopTipScale(float) {}

protected:
    bool isFlat_ = false, isPlayingOpAni_ = false;

private:
    engine::Weak<MallMapItem> item_;
};

enum MALL_SHELF_ANI { MALL_SHELF_ADD_GOODS = 0, MALL_SHELF_UPGRADE = 1 };

class MallShelfItemImage : public MallMapItemImage {
public:
    static MallShelfItemImage* create(MallMapItem* item);
    virtual void updateMainImgForced();
    void updateAllGoodsImg(int goodsId, int count, int capacity);
    void playAniByType(int type) override;
    void showLevel(bool visible, int level);
};

class MallShelfSkinItemImage : public MallShelfItemImage {
public:
    static MallShelfSkinItemImage* create(MallMapItem* item);
};

class MallCheckoutItemImage : public MallMapItemImage {
public:
    static MallCheckoutItemImage* create(MallMapItem* item);
};

class MallDecorationItemImage : public MallMapItemImage {
public:
    static MallDecorationItemImage* create(MallMapItem* item);
};

class MallDecorationHungItemImage : public MallDecorationItemImage {
public:
    static MallDecorationHungItemImage* create(MallMapItem* item);
};
