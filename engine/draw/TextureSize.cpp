// How many of a file's pixels a texture keeps: all, or half as many in width and height.
#include "engine/core/Frame.h"
#include "engine/device/View.h"
#include "engine/draw/Texture.h"

namespace engine {
namespace {

// How many pixels of the screen one pixel of the half-size picture may cover. Up to 2 nobody sees a difference,
// since the GPU would draw the picture's smaller copy anyway. A large picture costs megabytes, so it may look a
// little softer.
constexpr float mostForSmall = 2, mostForLarge = 2.25f;

}  // namespace

Size Texture::sizeInPixels() const {
    return {std::round(size_.width * density_), std::round(size_.height * density_)};
}

float Texture::bytes() const {
    if (!glName_ && !coming_ && image_.pixels.empty()) return 0;
    constexpr float withSmallerCopies = 4.f / 3;
    const Size size = sizeInPixels();
    const bool isHalf = glName_ ? isHalf_ : wantsHalf_;
    return size.width * size.height * (isHalf ? 1 : 4) * (density_ > 1 ? withSmallerCopies : 1);
}

bool Texture::halfIsEnough() {
    return View::get().scale() * View::get().scale() <= mostForSmall;
}

bool Texture::hasHalf() const {
    const Size pixels = sizeInPixels();
    return !path_.empty() && density_ == 2 && std::fmod(pixels.width, 2) == 0 && std::fmod(pixels.height, 2) == 0;
}

bool Texture::isSmall() const {
    constexpr float longest = 500, largest = 400 * 400;  // points
    return density_ > 1 && std::max(size_.width, size_.height) <= longest && size_.width * size_.height <= largest;
}

void Texture::chooseSize() {
    neededWhole_ = currentFrame();
    wantsHalf_ = hasHalf() && halfIsEnough();
    const bool mayChange = hasHalf() && (halfIsEnough() || !isSmall());
    mostForHalf_ = !mayChange ? std::numeric_limits<float>::infinity() : isSmall() ? mostForSmall : mostForLarge;
}

void Texture::needWhole() {
    neededWhole_ = currentFrame();
    wantsHalf_ = false;
}

}  // namespace engine
