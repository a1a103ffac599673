#pragma once

#include <cstdint>

#include "Classes/innergame/mall/MapItemModule/image/MallShelfItemImage.h"
#include "engine/core/Object.h"
#include "rules/MallRules.h"

// A thing or person in a mall: it decides what happens, and its picture shows that. Whoever creates one has to
// hold it.
class MallBaseItem : public engine::Object {
public:
    int getSeq() const { return seq_; }  // its number, given by the server
    int getID() const { return id_; }    // the id of its row in the tables
    int getCurDirection() const { return direction_; }

    virtual void onClick() {}         // in the player's own mall
    virtual void onVisitorClick() {}  // in a friend's
    virtual void playAniByType(int) {}

protected:
    virtual void _afterChangeDirection() {}

    uint16_t seq_ = 0;
    int id_ = 0, direction_ = -1, directionCount_ = 0;
};

// A thing. Without a row or a picture it can stand nowhere.
class MallMapItem : public MallBaseItem {
public:
    ~MallMapItem() override;
    // Makes the kind of thing that its table row names; null for what can't stand in a mall.
    static MallMapItem* create(int itemId);

    virtual void setData(bool isOwn, uint16_t seq, int id, engine::Point tile, int direction, int level);
    MallMapItemImage* getImage() const { return image_; }
    int getItemType() const { return image_ ? image_->getItemType() : 0; }  // MALL_IMAGE_TYPE
    int getItemLevel() const { return level_; }
    virtual void setItemLevel(int level) { level_ = level; }
    const tagMallItem_Client* getItemConfig() const;
    const tagMallItemLevel_Client* getItemLevelConfig() const;
    virtual const tagMallItemResource_Client* getItemResConfig() const;
    virtual int getResDir() const { return direction_ < 2 ? 0 : 2; }  // the other two are mirrored

    mall::Place placeAt(engine::Point tile) const;
    virtual bool canBePlaced();  // where its picture is now
    virtual bool canBePlaced(engine::Point tile);
    virtual bool isAutoRotate() { return false; }  // whether it would fit here only if it were turned
    void setCurDirection(int direction);
    void setNextDirection();

    void setFlat(bool flat);
    virtual void showTopTip(bool) {}
    virtual void setTopTipScale(float) {}

protected:
    bool init(MallMapItemImage* image);
    void _afterChangeDirection() override;
    bool isOwn() const { return isOwn_; }

private:
    engine::Ref<MallMapItemImage> image_;
    int level_ = 1;
    bool isOwn_ = false;
};

class MallShelfItem : public MallMapItem {
public:
    bool init();
    void setData(bool isOwn, uint16_t seq, int id, engine::Point tile, int direction, int level) override;
    void onClick() override;
    void playAniByType(int type) override;
    void setItemLevel(int level) override;
    const tagMallItemResource_Client* getItemResConfig() const override;

    int getShelfType() const { return type_; }  // the goods that it sells
    int getCurGoods() const { return goodsId_; }
    int getCurGoodNum() const { return goods_; }
    int getMaxGoodsNum() const { return limits_.capacity; }
    int getSupplyGoodsValue() const { return limits_.supply; }
    bool isGoodsFull() const { return goods_ >= limits_.capacity; }
    void setGoodsNum(int count, bool refresh);
    void setGoodsInfo(int goodsId, int count, bool refresh);
    // (0, -1) fills it. Returns whether it has got more, or other goods.
    bool addGoods(int goodsId, int count);
    void updateGoods();
    // Sells to a customer, and returns how many goods he still wants.
    int buyGoods(const std::vector<int>& goodsTypes, int demand);

    int getSkinID() const { return skinId_; }
    void setSkinID(int skinId);

    // The customers' way.
    bool isInSellArea(engine::Point tile) const;
    bool isNearbyByPos(engine::Point tile) const;
    void setNearbyPath(bool isNear) { isNearPath_ = isNear; }
    void setSupplyState(bool sells);
    void showTopTip(bool show) override;
    void setTopTipScale(float scale) override;

private:
    MallShelfItemImage* shelfImage() const { return static_cast<MallShelfItemImage*>(getImage()); }
    void computeLimits();

    int type_ = 0, goodsId_ = 0, goods_ = 0, skinId_ = 0;
    mall::ShelfLimits limits_;
    bool isNearPath_ = false, sellsToPath_ = false;
};

class MallCheckoutItem : public MallMapItem {
public:
    bool init();
};

class MallDecorationItem : public MallMapItem {
public:
    bool init();
    void setData(bool isOwn, uint16_t seq, int id, engine::Point tile, int direction, int level) override;
    using MallMapItem::canBePlaced;
    bool canBePlaced(engine::Point tile) override;
    void showTopTip(bool show) override;
    void setTopTipScale(float scale) override;
};

class MallDecorationHungItem : public MallDecorationItem {
public:
    bool init();
    using MallMapItem::canBePlaced;
    bool canBePlaced(engine::Point tile) override;
    bool isAutoRotate() override;
};

// A skin that the player holds. Once put on a shelf, it is a part of that shelf.
class MallShelfSkinItem : public MallMapItem {
public:
    bool init();
    int getShelfType() const;
    using MallMapItem::canBePlaced;
    bool canBePlaced(engine::Point tile) override;
};
