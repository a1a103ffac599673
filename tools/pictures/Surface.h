#pragma once

#include <cairo.h>

#include <cstdio>
#include <memory>
#include <string>
#include <vector>

#include "tools/pictures/Colour.h"
#include "tools/pictures/Density.h"

struct Box {
    int x = 0, y = 0, width = 0, height = 0;
};

// An image in memory, with alpha. All lengths are points.
class Surface {
public:
    Surface(int width, int height, double density = pixelsAPoint);

    int width() const { return width_; }
    int height() const { return height_; }
    cairo_surface_t* image() const { return image_.get(); }
    bool operator==(const Surface& other) const;  // pixel by pixel

    Box content() const;  // the smallest one, of whole points, with everything that can be seen
    Surface part(Box box) const;
    // Where something reaches from inside into a rim of that width: of left, right, top and bottom. A ground,
    // which does so all along a side, doesn't count.
    std::vector<const char*> sidesCrossed(int rim) const;
    void blur(double radius);
    // All that can be seen, in one colour, thickened by that much.
    Surface silhouette(Colour colour, double thicker) const;

    bool write(const std::string& path) const;          // as the game reads it, or JPEG when it ends in .jpg
    bool writeToLookAt(const std::string& path) const;  // PNG

private:
    // Rows of pixels, as Cairo keeps them: 32 bits a pixel, premultiplied.
    int pixelsWide() const { return cairo_image_surface_get_width(image()); }
    int pixelsHigh() const { return cairo_image_surface_get_height(image()); }
    unsigned char* row(int y) const;
    bool writePacked(std::FILE* file) const;
    bool writePng(std::FILE* file) const;
    bool writeJpeg(std::FILE* file) const;
    bool writeFile(const std::string& path, bool (Surface::*writer)(std::FILE*) const) const;

    int width_, height_;
    double density_;
    std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> image_;
};

// A drawing context that ends with its scope.
class Context {
public:
    explicit Context(const Surface& surface) : cr_(cairo_create(surface.image()), cairo_destroy) {}
    operator cairo_t*() const { return cr_.get(); }

private:
    std::unique_ptr<cairo_t, decltype(&cairo_destroy)> cr_;
};
