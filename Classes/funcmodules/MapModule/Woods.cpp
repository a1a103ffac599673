#include "Classes/funcmodules/MapModule/Woods.h"

#include <algorithm>
#include <cmath>
#include <random>

using engine::Point;
using engine::Size;

namespace {

constexpr Size ground{3900, 2790};
constexpr Point landCorner{1950, 1884};  // the upper one, which stays however large the land grows
constexpr float farBelow = 620;          // where nothing is ever built
// The picture has two rows of three trees, and below them two patches of flowers.
constexpr Size tree{60, 80}, flowers{90, 48};

// From the land's upper corner: x runs to the lower right, y to the lower left.
Point tileAt(Point place) {
    const float right = (place.x - landCorner.x) / 40, down = (landCorner.y - place.y) / 20;
    return {down + right, down - right};
}

Point placeOf(Point tile) {
    return landCorner + Point{(tile.x - tile.y) * 20, (tile.x + tile.y) * -10};
}

// `river` tells how high the ground's river flows, at every 300 points from the left.
bool isInRiver(Point foot) {
    constexpr float river[] = {2250, 2196, 2192, 2208, 2207, 2140, 2152, 2227,
                               2277, 2183, 2089, 2114, 2244, 2334, 2334};
    constexpr float step = 300, halfWidth = 56;
    const auto before = static_cast<size_t>(std::clamp(foot.x, 0.f, ground.width) / step);
    const float share = foot.x / step - static_cast<float>(before);
    return std::abs(foot.y - std::lerp(river[before], river[before + 1], share)) < halfWidth;
}

bool isWood(Point foot, float landLength) {
    constexpr float behind = -2, seaWidth = 1100;
    const Point tile = tileAt(foot);
    if (isInRiver(foot)) return false;
    if (foot.y < farBelow) return foot.x > landCorner.x - landLength * 20 + seaWidth;
    return std::min(tile.x, tile.y) < behind && tile.y < landLength - 1;
}

}  // namespace

bool Woods::init(std::string_view picture, float landLength, engine::Rect bare) {
    picture_ = engine::TextureCache::get().add(picture);
    if (!picture_) return false;
    std::minstd_rand random;
    const auto upTo = [&random](float most) { return most * static_cast<float>(random() % 1000) / 1000; };

    for (int i = 0; i < 140; ++i) {
        const Point place{upTo(ground.width), upTo(ground.height)};
        const Point tile = tileAt(place);
        if (tile.y < landLength - 1 && !isInRiver(place) && !bare.contains(tile)) add(place, i % 2, 2, flowers);
    }
    std::vector<Point> feet;
    const auto addGrove = [&](Point middle) {
        for (int i = 0; i < 5; ++i) {
            const Point foot = middle + Point{upTo(170) - 85, static_cast<float>(i) * -13};
            if (isWood(foot, landLength) && !bare.contains(tileAt(foot))) feet.push_back(foot);
        }
    };
    // Thickest behind the land's two upper sides.
    for (int grove = 0; grove < 220; ++grove) {
        const float along = upTo(90), behind = 3 + upTo(7) * upTo(7);
        addGrove(placeOf(grove % 2 ? Point{along - behind, -behind} : Point{-behind, along - behind}));
    }
    for (int grove = 0; grove < 40; ++grove) addGrove({upTo(ground.width), upTo(farBelow)});
    std::ranges::sort(feet, std::greater{}, &Point::y);  // nearer ones cover those behind them
    quads_.reserve(quads_.size() + feet.size());
    for (const Point foot : feet) {
        const auto kind = static_cast<int>(random() % 6);
        add(foot, kind % 3, kind / 3, tree);
    }
    return true;
}

void Woods::add(Point foot, int column, int row, Size size) {
    engine::Quad& quad = quads_.emplace_back();
    quad.setPlace({foot - Point{size.width / 2, 10}, size});
    quad.setPart({{static_cast<float>(column) * size.width, static_cast<float>(row) * tree.height}, size},
                 picture_->size());
}

void Woods::draw() {
    auto& renderer = engine::Renderer::get();
    renderer.setMatrix(modelView());
    renderer.drawQuads(quads_.data(), quads_.size(), picture_, engine::Blend::normal());
}
