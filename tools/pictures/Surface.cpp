/*
 * Keeps a picture in a Cairo image of premultiplied 32-bit pixels and measures, compares, cuts,
 * blurs, recolours and writes it. Callers give lengths in points, while the loops over pixels work
 * in device pixels, with density_ as the factor between them. Code that reads pixels directly
 * relies on a flush before it, and code that changes them marks the image dirty afterwards, so
 * that Cairo and the memory agree. For files, writeFile opens, flushes and closes, and one of
 * three private writers fills in the format.
 */
#include "tools/pictures/Surface.h"

#include <png.h>

#include <algorithm>
#include <cmath>
#include <csetjmp>
#include <cstdint>
#include <cstring>
#include <set>
#include <vector>

#include <jpeglib.h>

#include "engine/draw/PackedImage.h"

// Sizes below 1 are raised to 1, so even an empty box makes a valid image. Pixels are rounded: 15
// points at a density of 1.5 become 23.
Surface::Surface(int width, int height, double density)
    : width_(std::max(width, 1)),
      height_(std::max(height, 1)),
      density_(density),
      image_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(std::lround(width_ * density)),
                                        static_cast<int>(std::lround(height_ * density))),
             cairo_surface_destroy) {
    // Lets Cairo take coordinates in points, whatever the density.
    cairo_surface_set_device_scale(image(), density, density);
}

// Doesn't check y, and leaves flushing and marking dirty to the caller. The cast keeps the product
// with the stride from overflowing an int in large images.
unsigned char* Surface::row(int y) const {
    return cairo_image_surface_get_data(image()) +
           static_cast<size_t>(y) * cairo_image_surface_get_stride(image());
}

Box Surface::content() const {
    cairo_surface_flush(image());
    // The limits start the wrong way round, so the first visible pixel sets all four, and right
    // stays at -1 when there is none.
    int left = pixelsWide(), right = -1, top = pixelsHigh(), bottom = -1;
    for (int y = 0; y < pixelsHigh(); ++y) {
        auto pixels = reinterpret_cast<const uint32_t*>(row(y));
        for (int x = 0; x < pixelsWide(); ++x) {
            // The top byte is alpha. Values of 0 to 2 count as empty, so that a trace nobody would
            // notice doesn't enlarge the box.
            if (pixels[x] >> 24 < 3) continue;
            left = std::min(left, x), right = std::max(right, x);
            top = std::min(top, y), bottom = y;
        }
    }
    if (right < 0) return {};
    // Rounds outwards to whole points, so that no visible pixel is cut off. At a density of 2,
    // pixels 3 to 8 give a start of 1 and an end of 5, so a width of 4.
    auto before = [this](int pixel) { return static_cast<int>(std::floor(pixel / density_)); };
    auto behind = [this](int pixel) { return static_cast<int>(std::ceil((pixel + 1) / density_)); };
    return {before(left), before(top), behind(right) - before(left), behind(bottom) - before(top)};
}

bool Surface::operator==(const Surface& other) const {
    if (pixelsWide() != other.pixelsWide() || pixelsHigh() != other.pixelsHigh()) return false;
    cairo_surface_flush(image());
    cairo_surface_flush(other.image());
    // Equal widths have equal strides, and rows of 32-bit pixels have no padding in Cairo, so one
    // comparison covers the whole image. The density isn't compared.
    const auto bytes = static_cast<size_t>(cairo_image_surface_get_stride(image())) * pixelsHigh();
    return std::memcmp(row(0), other.row(0), bytes) == 0;
}

Surface Surface::part(Box box) const {
    Surface copy(box.width, box.height, density_);
    Context cr(copy);
    // Moves the image so that the box's corner comes to 0, 0. Where the box reaches beyond the
    // image, the copy stays transparent.
    cairo_set_source_surface(cr, image(), -box.x, -box.y);
    cairo_paint(cr);
    return copy;
}

std::vector<const char*> Surface::sidesCrossed(int rim) const {
    cairo_surface_flush(image());
    constexpr int seen = 100;  // alpha, up to 255: what is fainter, such as a soft shadow, may be cut off
    // The rim has to come to at least one pixel, since the checks below also look at edge - 1.
    const int edge = static_cast<int>(std::lround(rim * density_)), wide = pixelsWide(), high = pixelsHigh();
    // Alpha is the last of the four bytes, as the pixels lie in memory on a little-endian machine.
    const auto isSeen = [this](int x, int y) { return row(y)[x * 4 + 3] > seen; };
    // Whether something crosses the edge: both the last pixel inside and the first one beyond are seen there. A
    // ground, which does so along nearly the whole side, doesn't count.
    const auto isCrossed = [edge](int length, const auto& isSeenAt) {
        // Here i runs along the side without its corners, and the second argument is the distance
        // inwards from that side. With a length of 100 and an edge of 10 there are 80 positions: 1
        // to 71 hits count as a crossing, 72 or more as a ground.
        int count = 0;
        for (int i = edge; i < length - edge; ++i) count += isSeenAt(i, edge - 1) && isSeenAt(i, edge);
        return count > 0 && count < (length - 2 * edge) * 9 / 10;
    };
    std::vector<const char*> sides;
    if (isCrossed(high, [&](int i, int in) { return isSeen(in, i); })) sides.push_back("left");
    if (isCrossed(high, [&](int i, int in) { return isSeen(wide - 1 - in, i); })) sides.push_back("right");
    if (isCrossed(wide, [&](int i, int in) { return isSeen(i, in); })) sides.push_back("top");
    if (isCrossed(wide, [&](int i, int in) { return isSeen(i, high - 1 - in); })) sides.push_back("bottom");
    return sides;
}

namespace {

// The mean over 2 * reach + 1 neighbours, for one channel of one row or column.
void smooth(unsigned char* first, int step, int count, int reach, std::vector<unsigned char>& old) {
    // The results overwrite the row or column in place, so the means must come from a copy. The
    // caller passes the buffer in, so that it is not allocated anew for each row.
    old.resize(count);
    for (int i = 0; i < count; ++i) old[i] = first[i * step];
    // Beyond the ends everything counts as transparent, so the picture fades towards its borders.
    auto at = [&](int i) { return i < 0 || i >= count ? 0 : old[i]; };
    int sum = 0, span = 2 * reach + 1;
    // A running sum makes the cost independent of reach. Before the loop it lacks only the newest
    // neighbour; each turn adds that one, writes the rounded mean and drops the oldest. With a
    // reach of 1, the values 0, 90, 0 become 30, 30, 30.
    for (int i = -reach; i < reach; ++i) sum += at(i);
    for (int i = 0; i < count; ++i) {
        sum += at(i + reach);
        first[i * step] = static_cast<unsigned char>((sum + span / 2) / span);
        sum -= at(i - reach);
    }
}

}  // namespace

void Surface::blur(double radius) {
    // Each pass reaches half the radius, in pixels: a radius of 4 at a density of 2 gives 4, and
    // the three passes together spread 12 pixels. Below one pixel the picture stays as it is.
    int reach = static_cast<int>(std::lround(radius * density_ / 2));
    if (reach < 1) return;
    cairo_surface_flush(image());
    int stride = cairo_image_surface_get_stride(image());
    std::vector<unsigned char> old;
    // Three plain means in a row come close to a Gaussian blur. All four channels can be treated
    // alike because the colours are premultiplied.
    for (int pass = 0; pass < 3; ++pass) {
        for (int channel = 0; channel < 4; ++channel) {
            for (int y = 0; y < pixelsHigh(); ++y) smooth(row(y) + channel, 4, pixelsWide(), reach, old);
            for (int x = 0; x < pixelsWide(); ++x) {
                smooth(row(0) + x * 4 + channel, stride, pixelsHigh(), reach, old);
            }
        }
    }
    cairo_surface_mark_dirty(image());
}

Surface Surface::silhouette(Colour colour, double thicker) const {
    cairo_surface_flush(image());
    const int wide = pixelsWide(), high = pixelsHigh();
    std::vector<unsigned char> alphas(static_cast<size_t>(wide) * high);
    for (int y = 0; y < high; ++y) {
        for (int x = 0; x < wide; ++x) alphas[static_cast<size_t>(y) * wide + x] = row(y)[x * 4 + 3];
    }
    // Every shift reads from the untouched alphas. Reading from the thickened ones would let the
    // shape grow further with each shift.
    std::vector<unsigned char> thickened = alphas;
    // Several of the 24 directions may round to the same shift, and the set keeps only one of
    // each. At a distance of one pixel 8 remain.
    std::set<std::pair<int, int>> shifts;  // in pixels, all round
    // Without thickening there are no shifts, and the shape is only recoloured.
    const int steps = thicker > 0 ? 24 : 0;
    for (int i = 0; i < steps; ++i) {
        const double angle = 2 * M_PI * i / steps, far = thicker * density_;
        shifts.emplace(std::lround(std::cos(angle) * far), std::lround(std::sin(angle) * far));
    }
    for (const auto& [right, down] : shifts) {
        // Only columns that exist both before and after the shift are visited. For a shift of 3 to
        // the right, writing starts at column 3 and reading at 0; for 3 to the left it is the
        // other way round.
        const int first = std::max(0, right), count = wide - std::abs(right);
        for (int y = std::max(0, down); y < std::min(high, high + down); ++y) {
            unsigned char* to = &thickened[static_cast<size_t>(y) * wide + first];
            const unsigned char* from = &alphas[static_cast<size_t>(y - down) * wide + first - right];
            for (int x = 0; x < count; ++x) to[x] = std::max(to[x], from[x]);
        }
    }

    // The same size and density give the same number of pixels, so the indices of the alphas fit
    // the result too.
    Surface result(width(), height(), density_);
    // Colours must be stored premultiplied, so each channel is scaled by the final alpha. With
    // colour.a at 0.5, a full alpha of 255 becomes 128, and a red of 0.5 becomes 64.
    uint32_t shades[256];  // the colour at each alpha
    for (int alpha = 0; alpha < 256; ++alpha) {
        const double share = alpha * colour.a;
        const auto part = [share](double value) { return static_cast<uint32_t>(std::lround(value * share)); };
        shades[alpha] = part(1) << 24 | part(colour.r) << 16 | part(colour.g) << 8 | part(colour.b);
    }
    for (int y = 0; y < high; ++y) {
        auto pixels = reinterpret_cast<uint32_t*>(result.row(y));
        for (int x = 0; x < wide; ++x) pixels[x] = shades[thickened[static_cast<size_t>(y) * wide + x]];
    }
    cairo_surface_mark_dirty(result.image());
    return result;
}

bool Surface::writeFile(const std::string& path, bool (Surface::*writer)(std::FILE*) const) const {
    std::FILE* file = std::fopen(path.c_str(), "wb");
    if (!file) return false;
    cairo_surface_flush(image());
    const bool written = (this->*writer)(file);
    // fclose stands first so that the file is closed even when the writer failed. It also reports
    // errors that show up only when the last buffer is written.
    return (std::fclose(file) == 0) && written;
}

bool Surface::write(const std::string& path) const {
    // Only the ending .jpg changes the format. Any other path, including the .png of a sheet, gets
    // the packed one.
    return writeFile(path, path.ends_with(".jpg") ? &Surface::writeJpeg : &Surface::writePacked);
}

bool Surface::writeToLookAt(const std::string& path) const {
    return writeFile(path, &Surface::writePng);
}

bool Surface::writePacked(std::FILE* file) const {
    engine::Image packed{pixelsWide(), pixelsHigh(), {}, static_cast<float>(density_)};
    packed.pixels.reserve(static_cast<size_t>(pixelsWide()) * pixelsHigh() * 4);
    for (int y = 0; y < pixelsHigh(); ++y) {
        auto pixels = reinterpret_cast<const uint32_t*>(row(y));
        for (int x = 0; x < pixelsWide(); ++x) {
            // Turns the pixel's order into red, green, blue, alpha, still premultiplied:
            // 0x80402010 becomes the bytes 40 20 10 80.
            for (const int shift : {16, 8, 0, 24}) packed.pixels.push_back(pixels[x] >> shift & 255);
        }
    }
    const std::string bytes = engine::packImage(packed);
    return std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
}

// Both kinds of file can name a density without a unit of length. There it is the pixels a point.

bool Surface::writePng(std::FILE* file) const {
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    std::vector<unsigned char> plain(static_cast<size_t>(pixelsWide()) * 4);
    // libpng reports errors by jumping back to this point. The buffer is made before it, so a jump
    // doesn't skip its construction or destruction.
    if (setjmp(png_jmpbuf(png))) {
        png_destroy_write_struct(&png, &info);
        return false;
    }
    png_init_io(png, file);
    png_set_IHDR(png, info, pixelsWide(), pixelsHigh(), 8, PNG_COLOR_TYPE_RGB_ALPHA, PNG_INTERLACE_NONE,
                 PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    const auto density = static_cast<png_uint_32>(density_);
    png_set_pHYs(png, info, density, density, PNG_RESOLUTION_UNKNOWN);
    // The file is hardly larger than with the strongest settings, and written several times as quickly.
    png_set_compression_level(png, 3);
    png_set_filter(png, PNG_FILTER_TYPE_BASE, PNG_FILTER_SUB | PNG_FILTER_UP);
    png_write_info(png, info);
    for (int y = 0; y < pixelsHigh(); ++y) {
        auto pixels = reinterpret_cast<const uint32_t*>(row(y));
        for (int x = 0; x < pixelsWide(); ++x) {
            // PNG wants colours that aren't premultiplied, so each channel is divided by alpha,
            // with rounding. A channel of 64 at alpha 128 gives (64 * 255 + 64) / 128 = 128. At
            // alpha 0 the colour is set to 0, which avoids the division.
            const uint32_t pixel = pixels[x], alpha = pixel >> 24;
            unsigned char* to = &plain[static_cast<size_t>(x) * 4];
            for (int shift : {16, 8, 0}) {
                *to++ = static_cast<unsigned char>(alpha ? ((pixel >> shift & 255) * 255 + alpha / 2) / alpha : 0);
            }
            *to = static_cast<unsigned char>(alpha);
        }
        png_write_row(png, plain.data());
    }
    png_write_end(png, nullptr);
    png_destroy_write_struct(&png, &info);
    return true;
}

bool Surface::writeJpeg(std::FILE* file) const {
    jpeg_compress_struct jpeg;
    jpeg_error_mgr errors;
    // The standard handler ends the program on a fatal error, so whoever gets to the end of this
    // method can return true.
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    jpeg_stdio_dest(&jpeg, file);
    jpeg.image_width = pixelsWide();
    jpeg.image_height = pixelsHigh();
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    // Needs the colour space set before it, and resets quality and density, so those have to
    // follow.
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 90, TRUE);
    jpeg.X_density = jpeg.Y_density = static_cast<UINT16>(density_);
    jpeg_start_compress(&jpeg, TRUE);
    std::vector<unsigned char> rgb(static_cast<size_t>(pixelsWide()) * 3);
    for (int y = 0; y < pixelsHigh(); ++y) {
        auto pixels = reinterpret_cast<const uint32_t*>(row(y));
        for (int x = 0; x < pixelsWide(); ++x) {
            // JPEG has no alpha. As the colours are premultiplied, transparent places look as if
            // they lay on black.
            rgb[x * 3] = pixels[x] >> 16, rgb[x * 3 + 1] = pixels[x] >> 8, rgb[x * 3 + 2] = pixels[x];
        }
        JSAMPROW rows[] = {rgb.data()};
        jpeg_write_scanlines(&jpeg, rows, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    return true;
}
