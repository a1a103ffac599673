/*
 * Reads animations from property lists, keeps them by name and plays them on sprites. `addFile`
 * loads a file's sheets first, because `readAnimation` looks up its frames by name in the frame
 * cache. What each file contained is remembered, so a repeated call reads it again only when one
 * of its animations is gone from the cache. `animate` then turns an animation into an action that
 * picks frames by the share of the round that has passed.
 */
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/draw/Sprite.h"

namespace engine {
namespace {

// Frames that can't be found are logged and left out, which also shortens the round. Returns null
// when none is left, and `add` ignores that.
Animation* readAnimation(const Property& entry, const std::string& source) {
    std::vector<Ref<SpriteFrame>> frames;
    for (auto& name : entry["frames"].list()) {
        SpriteFrame* frame = FrameCache::get().frame(name.text());
        frame ? frames.push_back(frame) : logMissing("frame", name.text() + " of " + source);
    }
    if (frames.empty()) return nullptr;
    auto* animation = Animation::create(std::move(frames), static_cast<float>(entry["delay"].number()));
    // Without an entry for loops the animation plays once.
    animation->setLoops(static_cast<int>(entry["loops"].number(1)));
    animation->setRestores(entry["restore"].truth());
    return animation;
}

// One round of an animation.
class Animate : public Action {
public:
    // The length is fixed here from the number of frames: 8 frames with a delay of 0.1 make a
    // round of 0.8.
    Animate(Animation* animation, float delay, Blend blend)
        : Action(delay * static_cast<float>(animation->frames().size())),
          animation_(animation),
          delay_(delay),
          blend_(blend) {}
    Action* clone() const override { return makeAction<Animate>(animation_, delay_, blend_); }

    void start(Node* node) override {
        Action::start(node);
        // A repeated round begins with no frame noted, so its first picture is set even if the
        // sprite was changed in between.
        shown_ = nullptr;
    }
    void progress(float share) override {
        const auto& frames = animation_->frames();
        const bool over = share >= 1;
        // Rounding may put a step a little before the moment at which the next picture begins.
        const auto next = static_cast<size_t>(share * static_cast<float>(frames.size()) + 0.001f);
        // With 5 frames, share 0.4 gives index 2. At share 1 the index would be 5, one past the
        // end, so the last frame stays unless the animation restores the first.
        show(over && animation_->restores() ? frames.front() : frames[std::min(next, frames.size() - 1)]);
    }
    void stop() override {
        // An action that is cut short skips the last step of `progress`, so the first frame is put
        // back here as well.
        if (!stopped() && animation_->restores()) show(animation_->frames().front());
        Action::stop();
    }

private:
    void show(SpriteFrame* frame) {
        auto* sprite = dynamic_cast<Sprite*>(target());
        if (!sprite || frame == shown_) return;
        shown_ = frame;
        sprite->setFrame(frame);
        // An empty blend leaves the sprite's own as it is.
        if (blend_) sprite->setBlend(blend_);
    }

    Ref<Animation> animation_;
    float delay_;
    Blend blend_;
    SpriteFrame* shown_ = nullptr;
};

}  // namespace

Animation* Animation::create(std::vector<Ref<SpriteFrame>> frames, float delayPerFrame) {
    auto* animation = make<Animation>();
    // Null frames are dropped before anything counts them, since the length of a round and the
    // choice of a picture both depend on the number.
    std::erase(frames, nullptr);
    animation->frames_ = std::move(frames);
    animation->delay_ = delayPerFrame;
    return animation;
}

struct AnimationCache::State {
    struct File {
        std::vector<std::string> sheets, animations;
    };
    std::map<std::string, Ref<Animation>, std::less<>> animations;
    std::map<std::string, File, std::less<>> files;  // as read before

    // Whether all of the file's animations are there. Also adds its sheets again, since their frames may have
    // been dropped.
    bool complete(const std::string& path) {
        // False for a file that was never read, and also after `remove` or `removeAll` took one of
        // its animations. `addFile` then reads the file again.
        const auto known = files.find(path);
        if (known == files.end()) return false;
        for (auto& sheet : known->second.sheets) FrameCache::get().addSheet(sheet);
        const auto& names = known->second.animations;
        return std::all_of(names.begin(), names.end(), [this](auto& name) { return animations.contains(name); });
    }
};

AnimationCache::AnimationCache() : state_(*new State) {}

AnimationCache& AnimationCache::get() {
    // Never destroyed, so other static objects may still use it while the program ends.
    static auto& cache = *new AnimationCache;
    return cache;
}

bool AnimationCache::addFile(std::string_view plist) {
    const std::string path = Files::get().fullPath(plist);
    if (state_.complete(path)) return true;
    const Property list = readPropertyList(path.empty() ? plist : path);
    if (!list) return false;
    // Starts with an empty record, so that reading a file again doesn't list its names twice.
    State::File& file = state_.files[path] = {};
    for (auto& sheet : list["sheets"].list()) {
        file.sheets.push_back(besideFile(path, sheet.text()));
        FrameCache::get().addSheet(file.sheets.back());
    }
    for (auto& [name, entry] : list["animations"].dictionary()) {
        // The name is noted even if no animation comes of it. `complete` then stays false, and the
        // next call tries again.
        file.animations.push_back(name);
        if (!state_.animations.contains(name)) add(readAnimation(entry, path + ", " + name), name);
    }
    return true;
}

void AnimationCache::add(Animation* animation, std::string_view name) {
    // `emplace` keeps an animation that already has this name. To replace one, call `remove`
    // first.
    if (animation) state_.animations.emplace(name, animation);
}

Animation* AnimationCache::animation(std::string_view name) const {
    const auto known = state_.animations.find(name);
    return known == state_.animations.end() ? nullptr : known->second.get();
}

void AnimationCache::remove(std::string_view name) {
    // Looked up first because `erase` takes no string view as a key before C++23.
    if (const auto known = state_.animations.find(name); known != state_.animations.end()) {
        state_.animations.erase(known);
    }
}

void AnimationCache::removeAll() {
    // The records of files stay. `complete` finds their animations gone and has them read again.
    state_.animations.clear();
}

Action* animate(Animation* animation, Blend blend) {
    // The round needs at least one frame: `front` on an empty list is undefined, and the size less
    // one would wrap round. Callers get null instead of an action.
    if (!animation || animation->frames().empty()) return nullptr;
    Action* round = makeAction<Animate>(animation, animation->delayPerFrame(), blend);
    return animation->loops() == forEver ? repeatForever(round) : repeat(round, animation->loops());
}

}  // namespace engine
