#pragma once

#include "Classes/framework/layer/LayerItem.h"
#include "protocol/ProduceState.h"

// What is seen of a map item. The item makes it, holds it and tells it what to show.
class BaseItemImage : public LayerItem {
public:
    static BaseItemImage* create(int /*itemType*/) { return nullptr; }

    engine::Rect getRect() override;  // all that belongs to it, in the item layer
    void setAlpha(float alpha) override;
    void reset() override;
    bool finalize() override;
    int getLayerOrder() override { return 0; }
    bool isInImage(engine::Point point) override;  // of the item layer
    virtual engine::Rect getRectImage();           // without the menu over a selected item
    BaseItem* getBaseItem() override { return item_; }

    virtual void setRotate(int /*direction*/) {}
    virtual void setStatus(PelkoProtocol::ProduceState) {}
    virtual void setStatus(PelkoProtocol::ProduceState, PelkoProtocol::HELPSTATE, bool /*atHome*/,
                           bool /*helping*/) {}
    virtual void setTopTipScale(float) {}
    virtual void setImage() {}  // loads the pictures anew, for what the item is by now
    virtual bool isTopTipShowing() { return false; }
    virtual void startTimer() {}  // counts the item down once a second
    virtual void stopTimer() {}
    virtual void showTopTips(bool) {}
    virtual void showItemTip() {}
    virtual void showItemTipForVisitor() {}
    virtual void playOperateAni() {}  // shows a tap, then calls the item's `processClick`
    virtual void playOperateAniCallback() {}
    virtual void setFlat(bool) {}
    virtual void showMainImage(bool) {}
    virtual std::string getFlatFileName() { return "Map/box_landscape.png"; }
    virtual void startClickTimer();  // frees a tapped item after 5 seconds
    virtual void endClickedTimer();
    virtual void onClickTimeOut(float);

    void SetBaseItem(BaseItem* item) { item_ = item; }
    void announce(std::string_view event);  // a named event that tells of this item
    engine::Sprite* getMainImage() const { return mainImage_; }
    // The scale at which what hangs on the map keeps its size on the screen.
    static float steadyScale();

protected:
    // The usual body of a kind's `create`.
    template <class Image>
    static Image* makeImage(int itemType) {
        auto* image = engine::make<Image>();
        if (image) image->itemType_ = itemType;
        return image;
    }
    bool isInFootprint(engine::Point point);
    // Whether a point of the item layer is on that picture, whose outline has this name.
    bool isOn(engine::Sprite* sprite, const std::string& outline, engine::Point point);
    // The name of the touch polygon.
    virtual std::string hitRangeName();
    // For a picture that is drawn at so many per cent of the size at which it is shown.
    static float scaleToShow(int drawnPercent) {
        return drawnPercent > 0 ? 100.f / static_cast<float>(drawnPercent) : 1;
    }
    float mainImageHeight() const { return mainImage_ ? mainImage_->boundingBox().height : 0; }
    static void drop(engine::Ref<engine::Sprite>& sprite);

    engine::Ref<engine::Sprite> mainImage_, firstAni_, secondAni_;
    PelkoProtocol::ProduceState status_{};
    bool flat_ = false;

private:
    engine::Rect unite(bool withMenu);

    BaseItem* item_ = nullptr;  // the item sets this to null before it is gone
};
