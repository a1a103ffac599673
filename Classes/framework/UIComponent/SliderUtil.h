#pragma once

#include "engine/ui/Slider.h"

namespace SliderUtil {

// Takes three nodes out of a layout and puts a slider made of them into the track's place. Null when one is
// missing or the track stands nowhere.
engine::Slider* ToSlider(engine::NineSlice* track, engine::NineSlice* progress, engine::Node* thumb);

}  // namespace SliderUtil
