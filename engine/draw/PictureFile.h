#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Geometry.h"
#include "engine/draw/Image.h"

// Pictures in their files. What is missing or broken leaves one log line.
namespace engine {

std::optional<Image> readImage(std::string_view path);
// Size and density of a picture, without the pixels. Each picture is decoded once to see that it is sound; a test
// that logs in many times needn't wait for that again.
std::optional<Image> measureImage(std::string_view path);
// Measures a picture from the beginning of its file. Returns nothing, without a log line, when only the whole file
// can tell: a download may have been cut short.
std::optional<Image> measureQuickly(const std::string& path);
Size sizeOf(const Image& image);  // in points

}  // namespace engine
