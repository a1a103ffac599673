#include "engine/draw/Pages.h"

#include <cstring>

#include "engine/core/Frame.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Texture.h"

namespace engine {
namespace {

constexpr int square = 8;  // pixels
constexpr int pageSide = PageRoom::side * square;
// Pictures lie side by side on a page, and smoothing would mix in the neighbours. So the edge of each picture is
// repeated around it. In the copy that is an eighth as large, half a pixel of that is left, which is just
// enough.
constexpr int edge = square / 2;

int squaresFor(int pixels) {
    return (pixels + 2 * edge + square - 1) / square;
}

// The picture with its edge repeated around it, as large as the squares that it takes.
Image withEdges(const Image& image) {
    Image result = Image::blank(squaresFor(image.width) * square, squaresFor(image.height) * square);
    const auto pixels = [](uint8_t* bytes) { return reinterpret_cast<uint32_t*>(bytes); };
    for (int y = 0; y < result.height; ++y) {
        const uint8_t* from = image.row(std::clamp(y - edge, 0, image.height - 1));
        uint8_t *to = result.row(y), *behind = to + (edge + image.width) * 4;
        std::memcpy(to + edge * 4, from, size_t(image.width) * 4);
        std::fill_n(pixels(to), edge, *pixels(to + edge * 4));
        std::fill(pixels(behind), pixels(to) + result.width, *pixels(behind - 4));
    }
    return result;
}

// The number of pages as a rule, each of 22 MB. There may be more for a while when the screen needs them.
size_t usualPages() {
    return Texture::halfIsEnough() ? 1 : 5;
}
constexpr size_t pagesOfBusyTimes = 2;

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

PagePicture::PagePicture(const Image& image) : width(image.width), height(image.height) {
    copies.push_back(withEdges(image));
    while (copies.back().width > 1 || copies.back().height > 1) copies.push_back(copies.back().halved());
}

// --- The room.

std::optional<PageRoom::Spot> PageRoom::take(int width, int height) {
    // Finds out, for any `height` rows, which columns are free in all of them, without looking at each row. For
    // that the rows are cut into blocks of `height`: any `height` rows are the end of one block and the
    // beginning of the next. `toEnd` has what is taken from a row to the end of its block, `fromBeginning` what
    // is taken from the beginning of the block to that row.
    std::array<std::bitset<side>, side> toEnd = taken_, fromBeginning = taken_;
    for (int y = 1; y < side; ++y) {
        if (y % height) fromBeginning[y] |= fromBeginning[y - 1];
        if (const int up = side - 1 - y; (up + 1) % height) toEnd[up] |= toEnd[up + 1];
    }
    for (int y = 0; y + height <= side; ++y) {
        std::bitset<side> free = ~(toEnd[y] | fromBeginning[y + height - 1]);
        // Keeps only the squares from which on `width` free ones lie side by side.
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

PagePlace::PagePlace(Texture& owner, const PagePicture& picture) : owner_(owner) {
    const bool isApart = engine::isApart(owner.path());
    const int width = squaresFor(picture.width), height = squaresFor(picture.height);
    bool isPlaced = findRoom(width, height, isApart);
    // Before there are more pages than usual, pictures that weren't seen for ten seconds have to leave. Before
    // there are still more, so do those that weren't seen for a second, and then all that aren't seen now.
    for (const unsigned seconds : {10, 1, 0}) {
        const size_t enough = usualPages() + (seconds < 10 ? pagesOfBusyTimes : 0);
        if (isPlaced || pages().size() < enough) break;
        dropUnseen(seconds);
        isPlaced = findRoom(width, height, isApart);
    }
    if (!isPlaced) {
        pages().push_back(std::make_unique<Page>(isApart));
        findRoom(width, height, isApart);
    }
    page_->places.push_back(this);
    int x = spot_.x * square, y = spot_.y * square;
    const auto share = [](int pixels) { return static_cast<float>(pixels) / pageSide; };
    part_ = {share(x + edge), share(y + edge), share(picture.width), share(picture.height)};
    Renderer::get().bindTexture(page_->texture);
    for (size_t i = 0; i < picture.copies.size(); ++i, x /= 2, y /= 2) {
        const Image& copy = picture.copies[i];
        Renderer::get().gl().texSubImage2D(GL_TEXTURE_2D, static_cast<GLint>(i), x, y, copy.width, copy.height,
                                           GL_RGBA, GL_UNSIGNED_BYTE, copy.pixels.data());
    }
}

PagePlace::~PagePlace() {
    page_->room.free(spot_);
    std::erase(page_->places, this);
    if (page_->places.empty()) std::erase_if(pages(), [this](auto& page) { return page.get() == page_; });
}

bool PagePlace::findRoom(int width, int height, bool isApart) {
    for (const auto& page : pages()) {
        if (page->isApart != isApart || page->isGivenUp) continue;
        const auto spot = page->room.take(width, height);
        if (!spot) continue;
        page_ = page.get();
        spot_ = *spot;
        return true;
    }
    return false;
}

unsigned PagePlace::texture() const {
    return page_->texture;
}

bool PagePlace::hasToMove() const {
    return page_->isGivenUp;
}

// --- The number of pages.

void PagePlace::keepTogether(std::vector<std::string> folders) {
    foldersApart() = std::move(folders);
}

void PagePlace::dropUnseen(unsigned seconds) {
    constexpr unsigned aSecond = 30;
    std::vector<Texture*> unseen;
    for (const auto& page : pages()) {
        for (const PagePlace* place : page->places) {
            if (currentFrame() - place->owner_.lastSeen() > seconds * aSecond + 1)
                unseen.push_back(&place->owner_);
        }
    }
    for (Texture* picture : unseen) picture->rest();
}

void PagePlace::tidy() {
    if (pages().size() <= usualPages()) return;
    dropUnseen(10);
    int taken = 0;
    for (const auto& page : pages()) {
        for (const PagePlace* place : page->places) taken += place->spot_.width * place->spot_.height;
    }
    constexpr int room = PageRoom::side * PageRoom::side * 8 / 10;  // some is always lost between them
    const size_t enough = std::max<size_t>(usualPages(), (taken + room - 1) / room);
    // The oldest pages go, since they have the most gaps.
    for (size_t i = 0; i + enough < pages().size(); ++i) pages()[i]->isGivenUp = true;
}

void PagePlace::forgetPages() {
    for (const auto& page : pages()) page->texture = 0;
}

}  // namespace engine
