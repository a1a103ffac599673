#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// Tells for two seconds what a building is and what it is worth. Callers put it above the building.
class ItemTipForVisitor : public engine::Sprite, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static ItemTipForVisitor* getInstance();
    bool init() override;

    void show(std::string_view name, std::string_view green, std::string_view prosperity, std::string_view level);
    void show(std::string_view name, std::string_view green, std::string_view prosperity);
    void close();

private:
    void setTexts(std::string_view name, std::string_view green, std::string_view prosperity);
    void _beforeShow();
    void onAniClose();

    engine::Weak<LayoutUI> skin_;
    engine::Weak<engine::Label> tfName, tfGreen, tfPros, tfLevel;
    engine::Weak<engine::Node> levelGroup;
};
