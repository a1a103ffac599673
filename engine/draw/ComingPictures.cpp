#include "engine/draw/ComingPictures.h"

#include <deque>
#include <filesystem>
#include <utility>

#include "engine/core/Frame.h"
#include "engine/device/Files.h"
#include "engine/device/Workers.h"

namespace engine {
namespace {

// How many pixels one frame may decode and copy to the GPU. Further pictures wait for the next frame.
constexpr float mostToDecode = 100'000, mostToCopy = 2'000'000;
// The first picture of a frame may be larger, up to this. A house gets another picture with each level, and must
// not vanish until that is decoded.
constexpr float largestToDecode = 500'000;

// The pictures that workers still have to bring, in the order in which they were asked for.
struct Expected {
    std::deque<std::shared_ptr<ComingPicture>> pictures;
    unsigned asked = 0;

    unsigned come() {
        while (!pictures.empty() && pictures.front()->isThere) pictures.pop_front();
        return asked - static_cast<unsigned>(pictures.size());
    }
};

Expected& expected() {
    static auto& pictures = *new Expected;
    return pictures;
}

int patience = 0, haste = 0;
bool isNextFrameWhole = false;

struct Taken {
    unsigned frame = 0;
    float pixels = 0;
} taken;

float takenByThisFrame() {
    return taken.frame == currentFrame() ? taken.pixels : 0;
}

}  // namespace

unsigned picturesAskedFor() {
    return expected().asked;
}

bool havePicturesCome(unsigned askedFor) {
    return patience || expected().come() >= askedFor;
}

void beginPatience() {
    ++patience;
}

void endPatience() {
    --patience;
}

void beginHaste() {
    ++haste;
}

void endHaste() {
    --haste;
}

void drawNextFrameWhole() {
    isNextFrameWhole = true;
}

bool takeWholeFrame() {
    return std::exchange(isNextFrameWhole, false);
}

// --- The functions that textures use.

ComingPicture::ComingPicture(const std::string& file, bool isHalf, bool isForPage)
    : path(std::filesystem::absolute(file)), isHalf(isHalf), isForPage(isForPage) {}

void ComingPicture::decode() {
    if (isBegun.exchange(true)) return;
    if (const auto bytes = Files::get().read(path)) image = Image::decode(*bytes);
    if (image && isHalf) image = image->halved();
    if (image && isForPage) forPage.emplace(*image);
    isThere = true;
}

void askWorkersFor(std::shared_ptr<ComingPicture> picture) {
    expected().come();
    expected().pictures.push_back(picture);
    ++expected().asked;
    workAside([picture = std::move(picture)] { picture->decode(); });
}

bool frameWaitsForAll() {
    return patience > 0;
}

bool frameMayDecode(float pixels) {
    const float taken = takenByThisFrame();
    const bool hasTime = taken == 0 ? pixels < largestToDecode : taken + pixels <= mostToDecode;
    return patience || (!haste && hasTime);
}

bool frameMayCopy() {
    return patience || takenByThisFrame() <= mostToCopy;
}

void frameTook(float pixels) {
    taken = {currentFrame(), takenByThisFrame() + pixels};
}

}  // namespace engine
