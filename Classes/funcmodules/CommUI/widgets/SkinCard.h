#pragma once

#include <span>

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "data/tables/Common.records.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// A look that something of the town can take on, in a list. Cards derive from it; their tables end in
// `&SkinCard::layout`.
class SkinCard : public LayoutCell {
public:
    static const LayoutBinding layout;
    explicit SkinCard(const LayoutBinding& binding) : LayoutCell(binding) {}

protected:
    void showSkin(std::string_view name, bool isWorn, bool isOwned);
    engine::Sprite* picture(float scale = 1);  // in the middle of `holder`, made at the first call

    engine::Weak<engine::Node> holder;
    engine::Weak<engine::Button> btnUse;

private:
    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Sprite> imgNormal, imgUsed, spNotHave, spUsed;
    engine::Weak<engine::Sprite> picture_;
};

// The bonus of that kind which a skin brings; 0 for none.
int skinBonus(std::span<const tagAttrValue> bonuses, int kind);
