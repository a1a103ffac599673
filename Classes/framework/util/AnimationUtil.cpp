/*
 * Looks up a named animation in the shared cache, loading its file only when the name is not there
 * yet, and turns it into an action.
 */
#include "Classes/framework/util/AnimationUtil.h"

#include "engine/core/Log.h"
#include "engine/draw/Frames.h"

using engine::AnimationCache;

engine::Action* AnimationUtil::getAnimate(std::string_view file, std::string_view name, int loops,
                                          engine::Blend blend) {
    AnimationCache& cache = AnimationCache::get();
    if (!cache.animation(name) && !cache.addFile(file)) return nullptr;
    engine::Animation* animation = cache.animation(name);
    // A file that loads may still lack the name.
    if (!animation) {
        engine::logMissing("animation", std::string(name) + " of " + std::string(file));
        return nullptr;
    }
    animation->setLoops(loops);
    return engine::animate(animation, blend);
}
