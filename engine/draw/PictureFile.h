#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Geometry.h"
#include "engine/draw/Image.h"

// Pictures in their files. What is missing or broken leaves one log line.
namespace engine {

std::optional<Image> readImage(std::string_view path);
// Size and density of a picture, for tests without a screen. They have to notice broken pictures too, so it is
// decoded all the same, but only once for the same content: many tests load the same pictures again and again.
std::optional<Image> measureImage(std::string_view path);
// Measures a picture from the beginning of its file, which is quick. Returns nothing, without a log line, for a
// download that may have been cut short: then the whole file must be read.
std::optional<Image> measureQuickly(const std::string& path);
Size sizeOf(const Image& image);  // in points

}  // namespace engine
