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

// A picture as a page takes it. Any thread can make it ready.
struct PagePicture {
    explicit PagePicture(const Image& image);

    int width, height;
    std::vector<Image> copies;  // itself with edges around, then half as large each
};

// Where a picture lies on a page. The room is free again when this goes.
class PagePlace {
public:
    PagePlace(Texture& owner, const PagePicture& picture);
    ~PagePlace();

    unsigned texture() const;
    const Rect& part() const { return part_; }  // of the page, which is 1 wide and high

    // Where a screen's pictures need several pages, those from these folders have pages of their own.
    static void keepTogether(std::vector<std::string> folders);
    // Once a second: if fewer pages would do, one is given up, and what is seen there has to move.
    static void tidy();
    bool hasToMove() const;
    // Their GL context is gone. Each picture has to leave.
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
