/*
 * Turns the bytes of a picture file into an `Image` and back. Decoding and measuring take the same
 * path: `readPicture` chooses a reader by the content, and `Wanted` tells the reader whether to
 * stop before the pixels. The readers check the size that the file claims against the limits
 * before they decode pixels. Saving encodes to a string in memory first, and writes a file only
 * when that worked. Halving works on the pixels alone and needs no library.
 */
#include "engine/draw/Image.h"

// libjpeg's header needs these two before it.
#include <cstddef>
#include <cstdio>

#include <jerror.h>
#include <jpeglib.h>
#include <png.h>

#include <csetjmp>
#include <cstring>

#include "engine/device/Files.h"
#include "engine/draw/PackedImage.h"

namespace engine {
namespace {

// The product is taken in 64 bits, since 65536 x 65536 would be 0 in 32. With the default limits
// 8192 x 2048 just fits, and 8192 x 2049 has too many pixels though both sides are allowed.
bool fits(const Image::Limits& limits, unsigned width, unsigned height) {
    return width <= limits.side && height <= limits.side && uint64_t{width} * height <= limits.pixels;
}

// Adding 127 rounds to the nearest: 200 at alpha 128 is 25600 / 255, which gives 100. Alpha 255
// changes nothing, and alpha 0 makes the colour black.
void premultiply(Image& image) {
    for (size_t at = 0; at < image.pixels.size(); at += 4) {
        uint8_t* pixel = &image.pixels[at];
        for (int part = 0; part < 3; ++part) {
            pixel[part] = static_cast<uint8_t>((pixel[part] * pixel[3] + 127) / 255);
        }
    }
}

// Undoes `premultiply` on a copy, as far as rounding lets it: 100 at alpha 128 gives 199, where
// 200 had been. Clear pixels are left out, as they would divide by zero. The cap at 255 is for a
// colour greater than its alpha.
std::vector<uint8_t> plainAlpha(const Image& image) {
    std::vector<uint8_t> pixels = image.pixels;
    for (size_t at = 0; at < pixels.size(); at += 4) {
        const int alpha = pixels[at + 3];
        for (size_t part = at; part < at + 3 && alpha > 0; ++part) {
            pixels[part] = static_cast<uint8_t>(std::min(255, (pixels[part] * 255 + alpha / 2) / alpha));
        }
    }
    return pixels;
}

// The game's own pictures give their density as pixels a point, without a unit of length. Numbers from other
// programs don't mean that.
float densityFrom(unsigned across, unsigned down) {
    // 2 by 2 gives 2, while 72 by 72 or 2 by 3 gives 1.
    return across == down && across >= 1 && across <= 4 ? static_cast<float>(across) : 1;
}

// --- PNG

bool isPng(std::string_view bytes) {
    return bytes.starts_with("\x89PNG");
}

// After the signature come chunks: length, name, content, check sum. The density stands before the pixels.
float densityOfPng(std::string_view bytes) {
    const auto number = [&](size_t at) { return png_get_uint_32(reinterpret_cast<png_const_bytep>(&bytes[at])); };
    // Starts behind the 8 bytes of signature. 21 is the whole length of a pHYs chunk: 4 length, 4
    // name, 9 content, 4 check sum. So the reads below, up to `at + 16`, stay inside the bytes. A
    // header chunk with 13 bytes of content moves on by 25, from 8 to 33.
    for (size_t at = 8; at + 21 <= bytes.size(); at += size_t{number(at)} + 12) {
        const std::string_view name = bytes.substr(at + 4, 4);
        if (name == "IDAT") break;
        // The content is two numbers, across and down, and then the unit; 0 means that no unit is
        // given.
        if (name == "pHYs") return bytes[at + 16] == 0 ? densityFrom(number(at + 8), number(at + 12)) : 1;
    }
    return 1;
}

enum class Wanted { pixels, size };

std::optional<Image> readPng(std::string_view bytes, const Image::Limits& limits, Wanted wanted) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&png, bytes.data(), bytes.size())) return {};
    if (!fits(limits, png.width, png.height)) {
        // After a successful begin the library holds memory until the finish, which frees it
        // itself. A return between the two has to free it here.
        png_image_free(&png);
        return {};
    }
    if (wanted == Wanted::size) {
        Image image{static_cast<int>(png.width), static_cast<int>(png.height), {}, densityOfPng(bytes)};
        png_image_free(&png);
        return image;
    }
    // Asks the library to convert whatever the file holds to 8-bit RGBA, the layout that `Image`
    // needs. It has to be set after the begin, which fills in the file's own format.
    png.format = PNG_FORMAT_RGBA;
    Image image = Image::blank(static_cast<int>(png.width), static_cast<int>(png.height));
    if (!png_image_finish_read(&png, nullptr, image.pixels.data(), 0, nullptr)) return {};
    // PNG stores colours that are not multiplied by alpha.
    premultiply(image);
    image.density = densityOfPng(bytes);
    return image;
}

std::string encodePng(const Image& image) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = static_cast<unsigned>(image.width);
    png.height = static_cast<unsigned>(image.height);
    png.format = PNG_FORMAT_RGBA;
    const auto pixels = plainAlpha(image);
    // An upper bound for the size. The write replaces it with the true one, to which the string is
    // then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    std::string bytes(size, '\0');
    if (!png_image_write_to_memory(&png, bytes.data(), &size, 0, pixels.data(), 0, nullptr)) return {};
    bytes.resize(size);
    return bytes;
}

// --- The game's own.

std::optional<Image> readPacked(std::string_view bytes, const Image::Limits& limits, Wanted wanted) {
    auto image = measurePackedImage(bytes);
    if (!image || !fits(limits, image->width, image->height)) return {};
    // Fills the same image that measuring gave, and only once its size has passed the limits.
    if (wanted == Wanted::pixels && !unpackImage(bytes, *image)) return {};
    return image;
}

// --- JPEG. Its library leaves an error by a long jump, so nothing with a destructor may live in these functions.

struct JpegErrors : jpeg_error_mgr {
    std::jmp_buf out;
    bool cutShort = false;
    int mostScans = 0;

    jpeg_error_mgr* set() {
        // Fills in all the handlers, so the two replacements must come after it.
        jpeg_std_error(this);
        error_exit = [](j_common_ptr jpeg) { std::longjmp(static_cast<JpegErrors*>(jpeg->err)->out, 1); };
        emit_message = [](j_common_ptr jpeg, int) {
            auto* errors = static_cast<JpegErrors*>(jpeg->err);
            // The library only warns when data ends early, and fills up the rest of the picture.
            // The flag keeps that for `readJpeg` to judge; other messages are dropped without
            // output.
            errors->cutShort = errors->cutShort || errors->msg_code == JWRN_JPEG_EOF;
        };
        return this;
    }
};

// The library calls this as it makes progress. With a limit of 100, scan 101 takes the same way
// out as a broken file.
void countScans(j_common_ptr jpeg) {
    const int scans = reinterpret_cast<j_decompress_ptr>(jpeg)->input_scan_number;
    if (scans > static_cast<JpegErrors*>(jpeg->err)->mostScans) jpeg->err->error_exit(jpeg);
}

// The image belongs to the caller, because a jump out of here would skip its destructor. On false
// it may be partly filled.
bool readJpeg(std::string_view bytes, const Image::Limits& limits, Wanted wanted, Image& image) {
    jpeg_decompress_struct jpeg;
    jpeg_progress_mgr progress{};
    JpegErrors errors;
    jpeg.err = errors.set();
    errors.mostScans = limits.scans;
    jpeg_create_decompress(&jpeg);
    progress.progress_monitor = countScans;
    // Must follow the create call, which clears the struct except for a few fields such as `err`.
    jpeg.progress = &progress;
    if (setjmp(errors.out)) {
        jpeg_destroy_decompress(&jpeg);
        return false;
    }
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
    jpeg_read_header(&jpeg, TRUE);
    // Reading the header sets a default here, so this has to come after it and before the start.
    // The library fills alpha with 255, so there is nothing to premultiply.
    jpeg.out_color_space = JCS_EXT_RGBA;
    // Jumps to the clean-up above, as the library's own errors do.
    if (!fits(limits, jpeg.image_width, jpeg.image_height)) std::longjmp(errors.out, 1);
    if (jpeg.density_unit == 0) image.density = densityFrom(jpeg.X_density, jpeg.Y_density);
    image.width = static_cast<int>(jpeg.image_width);
    image.height = static_cast<int>(jpeg.image_height);
    if (wanted == Wanted::size) {
        jpeg_destroy_decompress(&jpeg);
        return true;
    }
    jpeg_start_decompress(&jpeg);
    image.pixels.resize(size_t{jpeg.image_width} * jpeg.image_height * 4);
    while (jpeg.output_scanline < jpeg.output_height) {
        JSAMPROW row = image.row(static_cast<int>(jpeg.output_scanline));
        jpeg_read_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_decompress(&jpeg);
    jpeg_destroy_decompress(&jpeg);
    return !errors.cutShort;
}

std::optional<Image> readPicture(std::string_view bytes, const Image::Limits& limits, Wanted wanted) {
    if (isPackedImage(bytes)) return readPacked(bytes, limits, wanted);
    if (isPng(bytes)) return readPng(bytes, limits, wanted);
    Image image;
    // JPEG is the last resort: content of an unknown kind ends up here and fails in the library.
    if (!readJpeg(bytes, limits, wanted, image)) return {};
    return image;
}

// `bytes` is the library's own memory, for the caller to free.
bool writeJpeg(const Image& image, unsigned char*& bytes, unsigned long& size) {
    jpeg_compress_struct jpeg;
    JpegErrors errors;
    jpeg.err = errors.set();
    jpeg_create_compress(&jpeg);
    if (setjmp(errors.out)) {
        jpeg_destroy_compress(&jpeg);
        return false;
    }
    jpeg_mem_dest(&jpeg, &bytes, &size);
    jpeg.image_width = static_cast<JDIMENSION>(image.width);
    jpeg.image_height = static_cast<JDIMENSION>(image.height);
    jpeg.input_components = 4;
    // The fourth byte is skipped. As colours are premultiplied, clear parts come out as if they
    // lay on black.
    jpeg.in_color_space = JCS_EXT_RGBX;
    // Chooses its defaults by `in_color_space`, which therefore has to be set before.
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 90, TRUE);
    jpeg_start_compress(&jpeg, TRUE);
    while (jpeg.next_scanline < jpeg.image_height) {
        JSAMPROW row = const_cast<uint8_t*>(image.row(static_cast<int>(jpeg.next_scanline)));
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    return true;
}

std::string encodeJpeg(const Image& image) {
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    std::string result;
    if (writeJpeg(image, bytes, size)) result.assign(reinterpret_cast<char*>(bytes), size);
    std::free(bytes);
    return result;
}

// Each element holds two pixels that are neighbours in a row.
using PixelPairs = uint64_t __attribute__((vector_size(16)));

// Each element gives one pixel: the mean of its own two and the two below them. It stands in the lower half of
// the element.
PixelPairs meanOfPairs(PixelPairs upper, PixelPairs lower) {
    // Every other byte, which leaves room for a sum of four.
    constexpr uint64_t bytes = 0x00ff00ff00ff00ff, rounding = 0x0002000200020002;
    // Each byte has 16 bits to itself, enough for 4 x 255 + 2. The shift by 32 adds the
    // neighbouring pixel, and the last mask removes bits that the shift by 2 brought in from the
    // next sum. 10, 20, 30 and 41 give 103 >> 2 = 25.
    const auto mean = [](PixelPairs a, PixelPairs b) {
        const PixelPairs sums = (a & bytes) + (b & bytes);
        return (sums + (sums >> 32) + rounding) >> 2 & bytes;
    };
    // The even bytes first, then the odd ones, moved down for the sum and back up after it.
    return mean(upper, lower) | mean(upper >> 8, lower >> 8) << 8;
}

}  // namespace

// The pixels start as zeros, which is clear black.
Image Image::blank(int width, int height) {
    return {width, height, std::vector<uint8_t>(size_t(width) * height * 4)};
}

std::optional<Image> Image::decode(std::string_view bytes, const Limits& limits) {
    return readPicture(bytes, limits, Wanted::pixels);
}

std::optional<Image> Image::measure(std::string_view bytes) {
    // The default limits hold here too, so a picture that is too large has no size either.
    return readPicture(bytes, {}, Wanted::size);
}

Image Image::halved() const {
    // Odd sizes round up, 5 to 3, so that the last column and row aren't lost. Density 3 becomes
    // 1.5, but never less than 1.
    Image half{(width + 1) / 2, (height + 1) / 2, {}, std::max(density / 2, 1.f)};
    half.pixels.resize(size_t(half.width) * half.height * 4);
    for (int y = 0; y < half.height; ++y) {
        // With an odd height the last row counts twice: of 5 rows, the third new one is made of
        // row 4 and row 4.
        const uint8_t *upper = row(2 * y), *lower = row(std::min(2 * y + 1, height - 1));
        uint8_t* to = half.row(y);
        int x = 0;
        // Four pixels of both rows become two. At a width of 7 this runs once, and the loop below
        // does the pixels from 4 on.
        for (; x + 4 <= width; x += 4, to += 8) {
            PixelPairs a, b;
            std::memcpy(&a, upper + x * 4, sizeof a);
            std::memcpy(&b, lower + x * 4, sizeof b);
            const PixelPairs mean = meanOfPairs(a, b);
            const uint32_t two[] = {static_cast<uint32_t>(mean[0]), static_cast<uint32_t>(mean[1])};
            std::memcpy(to, two, sizeof two);
        }
        for (; x < width; x += 2, to += 4) {
            const int next = std::min(x + 1, width - 1);  // at an odd edge the last pixel twice
            for (int part = 0; part < 4; ++part) {
                const int sum =
                    upper[x * 4 + part] + upper[next * 4 + part] + lower[x * 4 + part] + lower[next * 4 + part];
                // Rounds as `meanOfPairs` does, so the two loops leave no seam.
                to[part] = static_cast<uint8_t>((sum + 2) / 4);
            }
        }
    }
    return half;
}

bool Image::save(const std::string& path) const {
    if (width <= 0 || height <= 0) return false;
    // Upper and lower case differ: a name with ".JPG" gets a PNG.
    const bool jpeg = path.ends_with(".jpg") || path.ends_with(".jpeg");
    const std::string bytes = jpeg ? encodeJpeg(*this) : encodePng(*this);
    return !bytes.empty() && Files::get().write(path, bytes);
}

}  // namespace engine
