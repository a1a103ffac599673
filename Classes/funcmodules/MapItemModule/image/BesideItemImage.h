#pragma once

#include <map>

#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"

class ItemTip;

// The image of a thing beside the land. Its picture tells the status, a vehicle may stand on it, a balloon above
// it tells what can be done, and a tip opens when the player wants to know more.
class BesideItemImage : public MapItemImage {
public:
    void reset() override;
    bool isInImage(engine::Point point) override;
    void setTopTipScale(float scale) override;
    bool isTopTipShowing() override { return topTip_ && topTip_->parent(); }
    void setMainAni(bool) override {}
    void setMainImage(const std::string& path) override;
    // The tip that this image has opened, if it is still open.
    bool hasTip() const;
    void closeItemTip();
    // Makes the open tip that of another image, or nobody's.
    static void handTipTo(BesideItemImage* image);
    static void closeTip();

protected:
    // The outline for touches belongs to the present picture: a building site is flat, the house that follows
    // isn't.
    std::string hitRangeName() override { return outline_.empty() ? MapItemImage::hitRangeName() : outline_; }
    // This thing's picture in a state: "building/570002_toopen_0.png".
    std::string picturePath(std::string_view folder, std::string_view state);

    // A sprite over the main picture, made when it is first needed. Places from the tables are those of its lower
    // left corner; places from the code are those of its middle, and need another anchor.
    engine::Sprite* part(int number, int z, engine::Point place, engine::Point anchor = {0, 0});
    void showPart(int number, int z, const std::string& picture, engine::Point place,
                  engine::Point anchor = {0, 0}, float scale = 1);
    static constexpr float coinScale = 0.5f;  // icons are larger than what lies on the map
    void playPart(int number, int z, const std::string& file, const std::string& animation, engine::Point place,
                  engine::Blend blend = engine::Blend::none(), engine::Point anchor = {0, 0});
    void removePart(int number);
    void showWork(bool show, engine::Point place);  // the builders at work
    // Shows a vehicle. The tables give its place, which counts from `place`.
    VehicleImage* park(int vehicle, int level, engine::Point place, int z = 0);
    void removeVehicle();

    void callOut(int style, uint64_t uid, engine::Point place, bool flag = false);  // shows a balloon
    void beSilent();
    // The node that carries the balloon. If things in front of this image would hide the balloon, it is another
    // image at the same place.
    virtual engine::Node* balloonHolder() { return this; }
    // Opens a tip over this thing, and closes any other tip beside the land.
    void openTip(ItemTip* tip, engine::Point place);

    engine::Ref<VehicleImage> vehicle_;

private:
    struct Part {
        engine::Ref<engine::Sprite> sprite;
        std::string outline;  // of a still picture: a touch on it is one on this thing
    };

    // The foremost balloon at a point of the item layer: where several things share a holder, perhaps another's.
    const TopTip* balloonAt(engine::Point point);

    std::map<int, Part> parts_;
    std::string outline_;
    engine::Ref<TopTip> topTip_;
};
