/*
 * Pictures that load a layout and then keep it moving. While the layout loads, the subclasses
 * gather named nodes or properties from it; onEnter then calls play, which starts the loops from
 * what was gathered. So load has to come before the picture enters the stage.
 */
#include "Classes/funcmodules/MapItemModule/mapEffect/MapEffectImages.h"

#include <algorithm>
#include <charconv>

#include "data/tables/Social.records.h"
#include "engine/core/Action.h"
#include "engine/core/Format.h"
#include "engine/device/Clock.h"

namespace {

constexpr float eachTime = 20;  // seconds until clouds and rainbows come again

// Gives 0 for text that doesn't begin with a number or doesn't fit an int, since from_chars then
// leaves the value alone; "12a" gives 12.
int number(std::string_view text) {
    int value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

// Lets a cloud appear at `start`, drift by `way` to the right and fade, again and again.
engine::Action* _moveCloud(engine::Point start, float way) {
    // A way of 500 is split into 50 while fading in for 1.6 s, 400 in 12.8 s and 50 while fading
    // out. The cloud then jumps back to its start, as the moves are relative and would add up, and
    // waits 4 s to fill the 20.
    constexpr float time = 16;
    const auto drift = [way](float share) { return engine::moveBy(time * share, {way * share, 0}); };
    return engine::repeatForever(
        engine::sequence({engine::spawn({drift(0.1f), engine::fadeIn(time * 0.1f)}), drift(0.8f),
                          engine::spawn({drift(0.1f), engine::fadeOut(time * 0.1f)}), engine::place(start),
                          engine::delay(eachTime - time)}));
}

}  // namespace

void MapEffectImage::load(const tagBackground_Client& row) {
    constexpr size_t longestPath = 39;
    if (row.dwSceneAni <= 0) return;
    // The whole path is cut at 39 characters, which leaves 25 for the name itself.
    const std::string file = engine::formatText("SceneAni/%s.ccbi", {row.szSceneAni}).substr(0, longestPath);
    root_ = LayoutUiUtil::CreateLayoutSkin(row.szEffectPic, file, this);
    if (root_) addChild(root_);
}

void MapEffectImage::onEnter() {
    Sprite::onEnter();
    // Each play adds an endless action, so without this a second entry would leave two loops
    // running.
    stopAllActions();
    play();
}

void MapEffectImage::run(std::string_view timeline) {
    if (root_) root_->run(timeline);
}

bool CloudMapEffectImage::onAssignMemberVariable(engine::Object* target, std::string_view name,
                                                 engine::Node* node) {
    constexpr std::string_view cloud = "cloud";
    if (target != this || !name.starts_with(cloud)) return false;
    // "cloud1" becomes index 0. "cloud0" or a name without a number gives -1, which turns into a
    // huge size_t and fails the range check.
    const auto index = static_cast<size_t>(number(name.substr(cloud.size())) - 1);
    if (index >= clouds_.size()) return false;
    clouds_[index] = {node, node->position()};
    return true;
}

void CloudMapEffectImage::play() {
    constexpr float ways[] = {500, -100, -300, 200, -250};
    for (size_t i = 0; i < clouds_.size(); ++i) {
        const auto& [cloud, start] = clouds_[i];
        if (!cloud) continue;
        cloud->stopAllActions();
        cloud->setPosition(start);
        cloud->setOpacity(0);
        cloud->setScale(1.2f);
        cloud->runAction(_moveCloud(start, ways[i]));
    }
}

void RainbowEffectImage::play() {
    setScale(2);
    // The 20 s count from the start of the timeline, not from its end.
    runAction(
        engine::repeatForever(engine::sequence({engine::call([this] { run("in"); }), engine::delay(eachTime)})));
}

bool SceneEffectImage::onAssignCustomProperty(engine::Object* target, std::string_view name,
                                              std::string_view value, engine::Node*) {
    if (target != this) return false;
    if (name == "tLNum") tLNum_ = number(value);
    if (name == "interval") interval_ = number(value);
    return name == "tLNum" || name == "interval";
}

void SceneEffectImage::play() {
    constexpr float shortest = 0.1f;
    // With at most one timeline "in" plays once and no loop is started.
    if (tLNum_ <= 1) return run("in");
    // An interval of 2500 gives 2.5 s; 0 is raised to 0.1 s, so that the loop doesn't start a
    // timeline every frame.
    const float pause = std::max(shortest, static_cast<float>(interval_) / 1000);
    runAction(
        engine::repeatForever(engine::sequence({engine::call([this] { playAny(); }), engine::delay(pause)})));
}

void SceneEffectImage::playAny() {
    // Timelines count from 1: with three of them a share of 0.5 gives 1 + 1, thus "in_TL_2".
    const int timeline = 1 + static_cast<int>(engine::Random::share() * tLNum_);
    run(engine::formatText("in_TL_%d", {timeline}));
}
