#include "tools/pictures/Surface.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <vector>

#include <jpeglib.h>

Surface::Surface(int width, int height)
    : image_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, std::max(width, 1), std::max(height, 1)),
             cairo_surface_destroy) {}

Box Surface::content() const {
    cairo_surface_flush(image());
    const unsigned char* data = cairo_image_surface_get_data(image());
    int stride = cairo_image_surface_get_stride(image());
    int left = width(), right = -1, top = height(), bottom = -1;
    for (int y = 0; y < height(); ++y) {
        auto row = reinterpret_cast<const uint32_t*>(data + y * stride);
        for (int x = 0; x < width(); ++x) {
            if (row[x] >> 24 < 3) continue;
            left = std::min(left, x), right = std::max(right, x);
            top = std::min(top, y), bottom = y;
        }
    }
    return right < 0 ? Box{} : Box{left, top, right - left + 1, bottom - top + 1};
}

Surface Surface::part(Box box) const {
    Surface copy(box.width, box.height);
    Context cr(copy);
    cairo_set_source_surface(cr, image(), -box.x, -box.y);
    cairo_paint(cr);
    return copy;
}

namespace {

// The mean over 2 * reach + 1 neighbours, for one channel of one row or column.
void smooth(unsigned char* first, int step, int count, int reach, std::vector<unsigned char>& old) {
    old.resize(count);
    for (int i = 0; i < count; ++i) old[i] = first[i * step];
    auto at = [&](int i) { return i < 0 || i >= count ? 0 : old[i]; };
    int sum = 0, span = 2 * reach + 1;
    for (int i = -reach; i < reach; ++i) sum += at(i);
    for (int i = 0; i < count; ++i) {
        sum += at(i + reach);
        first[i * step] = static_cast<unsigned char>((sum + span / 2) / span);
        sum -= at(i - reach);
    }
}

}  // namespace

void Surface::blur(double radius) {
    int reach = static_cast<int>(std::lround(radius / 2));
    if (reach < 1) return;
    cairo_surface_flush(image());
    unsigned char* data = cairo_image_surface_get_data(image());
    int stride = cairo_image_surface_get_stride(image());
    std::vector<unsigned char> old;
    for (int pass = 0; pass < 3; ++pass) {
        for (int channel = 0; channel < 4; ++channel) {
            for (int y = 0; y < height(); ++y) smooth(data + y * stride + channel, 4, width(), reach, old);
            for (int x = 0; x < width(); ++x) smooth(data + x * 4 + channel, stride, height(), reach, old);
        }
    }
    cairo_surface_mark_dirty(image());
}

Surface Surface::silhouette(Colour colour, double thicker) const {
    Surface result(width(), height());
    Context cr(result);
    cairo_set_source_rgba(cr, colour.r, colour.g, colour.b, 1);
    const int steps = thicker > 0 ? 20 : 1;
    for (int i = 0; i < steps; ++i) {
        double angle = 2 * M_PI * i / steps;
        cairo_mask_surface(cr, image(), std::cos(angle) * thicker, std::sin(angle) * thicker);
    }
    if (colour.a >= 1) return result;
    Surface faint(width(), height());
    Context faintCr(faint);
    cairo_set_source_surface(faintCr, result.image(), 0, 0);
    cairo_paint_with_alpha(faintCr, colour.a);
    return faint;
}

bool Surface::write(const std::string& path) const {
    if (path.ends_with(".jpg")) return writeJpeg(path);
    return cairo_surface_write_to_png(image(), path.c_str()) == CAIRO_STATUS_SUCCESS;
}

bool Surface::writeJpeg(const std::string& path) const {
    std::FILE* file = std::fopen(path.c_str(), "wb");
    if (!file) return false;
    jpeg_compress_struct jpeg;
    jpeg_error_mgr errors;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    jpeg_stdio_dest(&jpeg, file);
    jpeg.image_width = width();
    jpeg.image_height = height();
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 90, TRUE);
    jpeg_start_compress(&jpeg, TRUE);
    cairo_surface_flush(image());
    const unsigned char* data = cairo_image_surface_get_data(image());
    int stride = cairo_image_surface_get_stride(image());
    std::vector<unsigned char> rgb(width() * 3);
    for (int y = 0; y < height(); ++y) {
        auto row = reinterpret_cast<const uint32_t*>(data + y * stride);
        for (int x = 0; x < width(); ++x) {
            rgb[x * 3] = row[x] >> 16, rgb[x * 3 + 1] = row[x] >> 8, rgb[x * 3 + 2] = row[x];
        }
        JSAMPROW rows[] = {rgb.data()};
        jpeg_write_scanlines(&jpeg, rows, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    return std::fclose(file) == 0;
}
