#pragma once

#include <cairo.h>

#include <memory>
#include <string>

#include "tools/pictures/Colour.h"

struct Box {
    int x = 0, y = 0, width = 0, height = 0;
};

// An image in memory, with alpha.
class Surface {
public:
    Surface(int width, int height);

    int width() const { return cairo_image_surface_get_width(image_.get()); }
    int height() const { return cairo_image_surface_get_height(image_.get()); }
    cairo_surface_t* image() const { return image_.get(); }

    Box content() const;  // the smallest box with everything that can be seen
    Surface part(Box box) const;
    void blur(double radius);
    // All that can be seen, in one colour, thickened by some pixels.
    Surface silhouette(Colour colour, double thicker) const;

    bool write(const std::string& path) const;  // PNG, or JPEG when it ends in .jpg

private:
    bool writeJpeg(const std::string& path) const;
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
