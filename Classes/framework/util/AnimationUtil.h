#pragma once

#include <string_view>

#include "engine/core/Action.h"
#include "engine/draw/Renderer.h"

namespace AnimationUtil {

// Plays an animation of an "_AniConfig.plist" file `loops` times. Null when the file or the name is missing.
engine::Action* getAnimate(std::string_view file, std::string_view name, int loops,
                           engine::Blend blend = engine::Blend::none());

}  // namespace AnimationUtil
