#pragma once

#include <cstdint>
#include <string>

#include "Classes/funcmodules/MapItemModule/ObjectPool.h"
#include "engine/core/Geometry.h"

class BaseItemImage;

// Something that stands or walks on a map: it knows what it is and what a tap on it does. Its image shows it and
// keeps its place on the tiles.
//
// Whoever made an item holds it with a `Ref`, and when it leaves the map calls `passivate` and lets go of it.
class BaseItem : public IObjectPool {
public:
    static BaseItem* create(int viewType);
    BaseItem();
    ~BaseItem() override;

    bool finalize() override;
    void reset() override;
    virtual void onTouchEnd() {}
    virtual void onClick() {}         // in the player's own town
    virtual void onVisitorClick() {}  // in a visited one
    virtual void processClick() {}    // called when the animation of a tap has ended
    virtual void setFlat(bool flat) { flat_ = flat; }
    virtual void showMainImage(bool) {}
    virtual bool init() { return true; }
    virtual void initController(int viewType);  // makes the image, once
    virtual void rotate() {}
    virtual void setTopTipScale(float) {}
    virtual bool getIsOpAniPlaying() { return opAniPlaying_; }
    virtual void setIsOpAniPlaying(bool playing) { opAniPlaying_ = playing; }
    virtual int getID() { return id_; }
    virtual int getImgID() { return id_; }
    virtual int getDir() { return 2; }
    virtual int getActionState() { return 0; }
    virtual void setTileIndex(int index);
    virtual int getTileIndex();
    virtual void setTilePos(engine::Point tile);
    virtual engine::Point getTilePos();
    virtual engine::Size getTileSize();  // tiles in x, tiles in y
    virtual void setTileSize(engine::Size size);
    virtual void showTopTips(bool) {}
    virtual void passivate();  // puts the item into its class's pool for reuse, or frees it
    // Marks and frees the item's footprint on the tile grid.
    virtual void setTileState(engine::Point, engine::Size) {}
    virtual void clearTileState(engine::Point, engine::Size) {}
    virtual int getBaseItemType() { return 0; }  // 1 a building that can be edited, 2 a walker
    virtual bool isOpenMirror() { return mirror_; }
    // While set, taps are ignored: a request is on its way. Ends by itself after 5 seconds.
    virtual void setClicked(bool clicked);
    bool isClicked() const { return clicked_; }

    BaseItemImage* getItemImage() const { return image_; }
    uint32_t getUID() const { return uid_; }  // the server's number of a building, slot or walker
    void setUID(uint32_t uid) { uid_ = uid; }
    const std::string& getName() const { return name_; }
    void setCurDir(int direction) { direction_ = direction; }
    int getCurDir() const { return direction_; }
    int getCurLevel() const { return level_; }
    int getCurExp() const { return experience_; }
    void setCurExp(int experience) { experience_ = experience; }

protected:
    // What each kind's `create` does with a new or a used object. The returned item lives until the end of the
    // frame unless somebody holds it.
    template <class Item>
    static Item* prepare(engine::Ref<Item> item, int viewType) {
        if (!item->init()) return nullptr;
        item->initController(viewType);
        return item;
    }
    // For `initController`: the image that `make` returns, unless there is one already.
    template <class Image>
    void makeImage(Image* (*make)(int), int viewType) {
        if (!image_) linkImage(make(viewType));
    }
    void linkImage(BaseItemImage* image);

    uint32_t uid_ = 0;
    int id_ = 0;  // of its table row
    std::string name_;
    int direction_ = 0;
    int directionCount_ = 1;
    int level_ = 1;
    int experience_ = 0;
    bool flat_ = false;
    bool mirror_ = true;  // pictures of other directions are the first one's, mirrored

private:
    engine::Ref<BaseItemImage> image_;
    bool opAniPlaying_ = false;
    bool clicked_ = false;
};
