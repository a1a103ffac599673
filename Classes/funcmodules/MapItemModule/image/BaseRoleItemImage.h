/*
 * Gives map figures one common image, which derived classes adapt by overriding the file names,
 * scale, offset and blend. The caller sets the resource number and action type first and then
 * calls `setImage`, as the setters only store their values. Afterwards `standAt` and `glideTo`
 * place the figure, and `setStatus` picks the balloon.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/BaseRoleItem.h"
#include "Classes/funcmodules/MapItemModule/image/BaseItemImage.h"
#include "engine/draw/Renderer.h"

class TopTip;

// Chooses the animation: the first value plays "opLove", the other "opMoreLove".
enum HEART_EFFECT { HEART_OF_FRIEND = 0, HEARTS_AT_HOME = 1 };

// A figure that stands, walks, dances or flounders, with a balloon above its head.
class BaseRoleItemImage : public BaseItemImage {
public:
    static BaseRoleItemImage* create(int itemType) { return makeImage<BaseRoleItemImage>(itemType); }
    BaseRoleItemImage();
    // Defined in the .cpp file, where `TopTip` is a complete type.
    ~BaseRoleItemImage() override;

    void setResID(int id) { resourceId_ = id; }
    // 2 means pictures for all four directions; otherwise two are mirrored. `reset` goes back to
    // 1.
    void setActionType(int type) { actionType_ = type; }
    using BaseItemImage::setStatus;
    void setStatus(ROLE_STATE state, uint64_t uid, int heartCount, bool active);
    using BaseItemImage::playOperateAni;
    void playOperateAni(HEART_EFFECT effect);
    // Arrives there by the time of the next step.
    void glideTo(engine::Point place);
    void standAt(engine::Point place);

    void setImage() override;
    void setTopTipScale(float scale) override;
    bool isTopTipShowing() override;
    bool isInImage(engine::Point point) override;
    engine::Rect getRect() override;
    void reset() override;
    void onFrame(float dt) override;
    void onEnter() override;

protected:
    virtual std::string _getResName();
    virtual std::string _getAniRes(const std::string& name);
    virtual float _getImgScale();
    virtual float _getRoleResOffsetY() { return 0; }
    virtual engine::Blend blend() { return engine::Blend::none(); }
    bool play(const std::string& file, const std::string& animation);  // false when there is none
    TopTip* tip();                                                     // over the head
    void showTip(int style, int value, uint64_t uid, int count);
    int resourceId() const { return resourceId_; }
    // The cast is unchecked: the item set here has to be a `BaseRoleItem`. Null stays null.
    BaseRoleItem* role() { return static_cast<BaseRoleItem*>(getBaseItem()); }

private:
    engine::Ref<TopTip> topTip_;
    engine::Ref<engine::Sprite> operateAni_;
    // The height of 80 serves until `play` has measured a frame. `goal_` counts only while
    // `glideTime_` is above zero.
    engine::Point headPoint_{0, 80}, goal_;
    float glideTime_ = 0;
    int resourceId_ = 0, actionType_ = 1;
};
