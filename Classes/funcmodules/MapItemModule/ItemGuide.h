#pragma once

#include "engine/draw/Sprite.h"

// The tutorial's moving picture over a field that needs water.
class ItemGuide : public engine::Sprite {
public:
    static ItemGuide* GetInstance();
    bool IsShowIng() const { return picture_ && picture_->parent(); }
    void ShowItemGuild(bool show, engine::Node* layer, float x, float y);

private:
    void hide();
    engine::Ref<engine::Sprite> picture_;
};
