#include "engine/draw/Pages.h"

#include "engine/core/Frame.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Texture.h"

namespace engine {
namespace {

constexpr int square = 8;  // pixels
constexpr int pageSide = PageRoom::side * square;
// Around each picture its edge is repeated, or a neighbour would show there. In the copy where a square is one
// pixel, half a pixel of that is left: just enough.
constexpr int edge = square / 2;

int squaresFor(int pixels) {
    return (pixels + 2 * edge + square - 1) / square;
}

// As large as all the squares that it takes.
Image withEdges(const Image& image) {
    Image result{squaresFor(image.width) * square, squaresFor(image.height) * square, {}};
    result.pixels.reserve(size_t(result.width) * result.height * 4);
    const auto add = [&result](const uint8_t* from, int pixels) {
        result.pixels.insert(result.pixels.end(), from, from + pixels * 4);
    };
    for (int y = 0; y < result.height; ++y) {
        const uint8_t* row = image.row(std::clamp(y - edge, 0, image.height - 1));
        for (int x = 0; x < edge; ++x) add(row, 1);
        add(row, image.width);
        for (int x = edge + image.width; x < result.width; ++x) add(row + (image.width - 1) * 4, 1);
    }
    return result;
}

// Of 22 MB each. More are begun only for what is seen at the same time.
size_t usualPages() {
    return Texture::halfIsEnough() ? 1 : 5;
}

std::vector<std::string>& foldersApart() {
    static auto& folders = *new std::vector<std::string>;
    return folders;
}

bool isApart(const std::string& path) {
    return usualPages() > 1 && std::ranges::any_of(foldersApart(), [&path](const std::string& folder) {
               return path.find("/" + folder + "/") != path.npos;
           });
}

}  // namespace

// --- The room.

std::optional<PageRoom::Spot> PageRoom::take(int width, int height) {
    for (int y = 0; y + height <= side; ++y) {
        std::bitset<side> free;
        for (int row = y; row < y + height; ++row) free |= taken_[row];
        free.flip();
        // A bit that is left begins a row of so many free squares.
        for (int squares = 1, more = 0; squares < width; squares += more) {
            more = std::min(squares, width - squares);
            free &= free >> more;
        }
        if (free.none()) continue;
        int x = 0;
        while (!free[x]) ++x;
        const Spot spot{x, y, width, height};
        mark(spot, true);
        return spot;
    }
    return {};
}

void PageRoom::mark(const Spot& spot, bool taken) {
    for (int y = spot.y; y < spot.y + spot.height; ++y) {
        for (int x = spot.x; x < spot.x + spot.width; ++x) taken_[y][x] = taken;
    }
}

// --- The pages.

struct PagePlace::Page {
    const bool isApart;
    bool isGivenUp = false;
    unsigned texture = 0;
    PageRoom room;
    std::vector<PagePlace*> places;

    explicit Page(bool isApart) : isApart(isApart) {
        const Gl& gl = Renderer::get().gl();
        gl.genTextures(1, &texture);
        Renderer::get().bindTexture(texture);
        gl.texParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
        gl.texParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        for (int copy = 0, side = pageSide; side > 0; ++copy, side /= 2) {
            gl.texImage2D(GL_TEXTURE_2D, copy, GL_RGBA, side, side, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        }
    }
    ~Page() {
        if (!texture) return;
        Renderer::get().textureIsGone(texture);
        Renderer::get().gl().deleteTextures(1, &texture);
    }
};

PagePlace::Pages& PagePlace::pages() {
    static auto& pages = *new Pages;
    return pages;
}

PagePlace::PagePlace(Texture& picture, const Image& image) : picture_(picture) {
    const bool isApart = engine::isApart(picture.path());
    const bool isFull = pages().size() >= usualPages();
    bool isPlaced = findRoom(image, isApart);
    for (const unsigned seconds : {10, 1, 0}) {
        if (isPlaced || !isFull) break;
        dropUnseen(seconds);
        isPlaced = findRoom(image, isApart);
    }
    if (!isPlaced) {
        pages().push_back(std::make_unique<Page>(isApart));
        findRoom(image, isApart);
    }
    page_->places.push_back(this);
    const auto share = [](int pixels) { return static_cast<float>(pixels) / pageSide; };
    part_ = {share(spot_.x * square + edge), share(spot_.y * square + edge), share(image.width),
             share(image.height)};
    upload(image);
}

PagePlace::~PagePlace() {
    page_->room.free(spot_);
    std::erase(page_->places, this);
    if (page_->places.empty()) std::erase_if(pages(), [this](auto& page) { return page.get() == page_; });
}

bool PagePlace::findRoom(const Image& image, bool isApart) {
    for (const auto& page : pages()) {
        if (page->isApart != isApart || page->isGivenUp) continue;
        const auto spot = page->room.take(squaresFor(image.width), squaresFor(image.height));
        if (!spot) continue;
        page_ = page.get();
        spot_ = *spot;
        return true;
    }
    return false;
}

void PagePlace::upload(const Image& image) const {
    const Gl& gl = Renderer::get().gl();
    Renderer::get().bindTexture(page_->texture);
    Image copy = withEdges(image);
    int x = spot_.x * square, y = spot_.y * square;
    for (int level = 0;; ++level, x /= 2, y /= 2, copy = copy.halved()) {
        gl.texSubImage2D(GL_TEXTURE_2D, level, x, y, copy.width, copy.height, GL_RGBA, GL_UNSIGNED_BYTE,
                         copy.pixels.data());
        if (copy.width == 1 && copy.height == 1) break;
    }
}

unsigned PagePlace::texture() const {
    return page_->texture;
}

// --- Their number.

void PagePlace::keepTogether(std::vector<std::string> folders) {
    foldersApart() = std::move(folders);
}

void PagePlace::dropUnseen(unsigned seconds) {
    constexpr unsigned aSecond = 30;
    std::vector<Texture*> unseen;
    for (const auto& page : pages()) {
        for (const PagePlace* place : page->places) {
            if (currentFrame() - place->picture_.lastSeen() > seconds * aSecond + 1)
                unseen.push_back(&place->picture_);
        }
    }
    for (Texture* picture : unseen) picture->rest();
}

void PagePlace::tidy() {
    if (pages().size() <= usualPages()) return;
    dropUnseen(10);
    if (pages().size() <= usualPages()) return;
    constexpr int room = PageRoom::side * PageRoom::side;
    int taken = 0;
    for (const auto& page : pages()) {
        for (const PagePlace* place : page->places) taken += place->spot_.width * place->spot_.height;
    }
    // The oldest has the most gaps.
    Page& oldest = *pages().front();
    if (taken < room * static_cast<int>(pages().size() - 1) * 8 / 10) oldest.isGivenUp = true;
    if (!oldest.isGivenUp) return;
    constexpr size_t atOnce = 10;
    std::vector<Texture*> leaving;
    for (const PagePlace* place : oldest.places) leaving.push_back(&place->picture_);
    leaving.resize(std::min(leaving.size(), atOnce));
    for (Texture* picture : leaving) picture->rest();
}

void PagePlace::forgetPages() {
    for (const auto& page : pages()) page->texture = 0;
}

}  // namespace engine
