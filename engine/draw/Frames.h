#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Action.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"

namespace engine {

// A part of a texture. `size` is that of the untrimmed picture, `offset` moves the part from its middle.
class SpriteFrame : public Object {
public:
    static SpriteFrame* create(Texture* texture);             // all of it; null without one
    static SpriteFrame* create(Texture* texture, Rect rect);  // rect from the texture's upper left corner
    static SpriteFrame* create(Texture* texture, Rect rect, Point offset, Size size);
    bool init(Texture* texture, Rect rect, Point offset, Size size);

    Texture* texture() const { return texture_; }
    Rect rect() const { return rect_; }
    Point offset() const { return offset_; }
    Size size() const { return size_; }
    // Where the part lies in the untrimmed picture, from its lower left corner.
    Rect place() const {
        const Point middle{size_.width / 2 + offset_.x, size_.height / 2 + offset_.y};
        return {middle.x - rect_.width / 2, middle.y - rect_.height / 2, rect_.width, rect_.height};
    }

private:
    Ref<Texture> texture_;
    Rect rect_;
    Point offset_;
    Size size_;
};

// Frames by name, from sheets: property lists with "texture" (missing = the same name with .png) and "frames".
class FrameCache {
public:
    static FrameCache& get();

    bool addSheet(std::string_view plist);
    SpriteFrame* frame(std::string_view name) const;  // exact name; null when unknown
    std::vector<std::string> namesOf(std::string_view plist) const;
    void removeSheet(std::string_view plist);
    void removeUnused();
    void removeAll();

private:
    struct State;
    FrameCache();
    State& state_;
};

// Pictures in a row. Change loops and delay before an action is made of it.
class Animation : public Object {
public:
    static Animation* create(std::vector<Ref<SpriteFrame>> frames, float delayPerFrame);
    bool init() { return true; }

    const std::vector<Ref<SpriteFrame>>& frames() const { return frames_; }
    float delayPerFrame() const { return delay_; }
    void setDelayPerFrame(float seconds) { delay_ = seconds; }
    int loops() const { return loops_; }  // forEver = without end
    void setLoops(int loops) { loops_ = loops; }
    bool restores() const { return restores_; }  // whether the first picture is shown again at the end
    void setRestores(bool restores) { restores_ = restores; }

private:
    std::vector<Ref<SpriteFrame>> frames_;
    float delay_ = 0;
    int loops_ = 1;
    bool restores_ = false;
};

// Animations by name, one cache for all. The first one loaded under a name stays.
// An "_AniConfig.plist" file has "sheets" to load first and "animations": name to frames, delay, loops, restore.
class AnimationCache {
public:
    static AnimationCache& get();

    bool addFile(std::string_view plist);
    void add(Animation* animation, std::string_view name);
    Animation* animation(std::string_view name) const;
    void remove(std::string_view name);
    void removeAll();

private:
    struct State;
    AnimationCache();
    State& state_;
};

// Plays an animation on a sprite, as often as its loops say; a blend other than none is put on the sprite at every
// picture, since a change of picture resets it. Null without an animation.
Action* animate(Animation* animation, Blend blend = Blend::none());

}  // namespace engine
