#pragma once

#include <array>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/draw/Sprite.h"

struct tagBackground_Client;

// An effect's layout, which its row names. It starts anew whenever it comes on stage, since a visit to another
// scene ends its animations.
class MapEffectImage : public engine::Sprite, public engine::SelectorResolver, public engine::MemberBinder {
public:
    void load(const tagBackground_Client& row);
    void onEnter() override;

protected:
    virtual void play() { run("in"); }
    void run(std::string_view timeline);

private:
    engine::Weak<LayoutUI> root_;
};

// Five clouds, each of which drifts a way of its own and begins anew.
class CloudMapEffectImage : public MapEffectImage {
public:
    bool onAssignMemberVariable(engine::Object* target, std::string_view name, engine::Node* node) override;

protected:
    void play() override;

private:
    struct Cloud {
        engine::Weak<engine::Node> node;
        engine::Point start;
    };
    std::array<Cloud, 5> clouds_;
};

class RainbowEffectImage : public MapEffectImage {
protected:
    void play() override;
};

// An effect that plays one of its timelines again and again, each time chosen by chance.
class SceneEffectImage : public MapEffectImage {
public:
    bool onAssignCustomProperty(engine::Object* target, std::string_view name, std::string_view value,
                                engine::Node* node) override;

protected:
    void play() override;

private:
    void playAny();
    int tLNum_ = 0;     // how many timelines there are
    int interval_ = 0;  // ms
};
