#pragma once

#include <array>
#include <bitset>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"

// Small pictures share large textures, the pages: what lies side by side on the screen is then drawn in one call.
namespace engine {

// Which squares of a page are taken.
class PageRoom {
public:
    static constexpr int side = 256;
    struct Spot {
        int x = 0, y = 0, width = 0, height = 0;
    };
    std::optional<Spot> take(int width, int height);
    void free(const Spot& spot) { mark(spot, false); }

private:
    void mark(const Spot& spot, bool taken);
    std::array<std::bitset<side>, side> taken_;
};

// A picture made ready to be copied to a page. Any thread can do that.
struct PagePicture {
    explicit PagePicture(const Image& image);

    int width, height;
    std::vector<Image> copies;  // with its edge repeated around it; each is half as large as the last
};

// Where a picture lies on a page. The room is free again when this goes.
class PagePlace {
public:
    PagePlace(Texture& owner, const PagePicture& picture);
    ~PagePlace();

    unsigned texture() const;
    const Rect& part() const { return part_; }  // of the page, which is 1 wide and high

    // Where there are several pages, the pictures from these folders get pages of their own. They are seen side
    // by side, so fewer calls draw them.
    static void keepTogether(std::vector<std::string> folders);
    // To be called once a second. If the pictures fit on fewer pages, the oldest pages are given up: for what is
    // still seen there, `hasToMove` becomes true.
    static void tidy();
    bool hasToMove() const;
    // For a new GL context, which doesn't have the pages. Every texture must then give up its place.
    static void forgetPages();

private:
    struct Page;
    using Pages = std::vector<std::unique_ptr<Page>>;
    static Pages& pages();
    static void dropUnseen(unsigned seconds);
    bool findRoom(int width, int height, bool isApart);

    Texture& owner_;
    Page* page_ = nullptr;
    PageRoom::Spot spot_;
    Rect part_;
};

}  // namespace engine
