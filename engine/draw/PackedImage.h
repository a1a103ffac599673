#pragma once

#include <string>
#include <string_view>

#include "engine/draw/Image.h"

// The game's own pictures lie in their files as they go to the GPU: a short head, then the pixels packed with LZ4.
// That takes a seventh of a PNG's time. They keep the names that tables and layouts give them, which end in
// ".png".
namespace engine {

std::string packImage(const Image& image);
bool isPackedImage(std::string_view bytes);
// Size and density, without pixels. Nothing for a broken head.
std::optional<Image> measurePackedImage(std::string_view bytes);
// Adds the pixels to an image that `measurePackedImage` has returned. False when they are damaged.
bool unpackImage(std::string_view bytes, Image& image);

}  // namespace engine
