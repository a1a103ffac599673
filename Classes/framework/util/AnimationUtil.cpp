#include "Classes/framework/util/AnimationUtil.h"

#include "engine/device/Files.h"
#include "engine/draw/Frames.h"

using engine::AnimationCache;

engine::Action* AnimationUtil::getAnimate(std::string_view file, std::string_view name, int loops,
                                          engine::Blend blend) {
    if (!engine::Files::get().exists(file)) return nullptr;
    AnimationCache& cache = AnimationCache::get();
    if (!cache.animation(name)) cache.addFile(file);
    engine::Animation* animation = cache.animation(name);
    if (!animation) return nullptr;
    animation->setLoops(loops);
    return engine::animate(animation, blend);
}
