#pragma once

#include "Classes/funcmodules/MapItemModule/ItemTip.h"

// Tells for two seconds what a building is and what it is worth. Callers put it above the building.
class ItemTipForVisitor : public ItemTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static ItemTipForVisitor* getInstance();

    using ItemTip::show;
    void show(std::string_view name, std::string_view green, std::string_view prosperity, std::string_view level);
    void show(std::string_view name, std::string_view green, std::string_view prosperity);

private:
    void setTexts(std::string_view name, std::string_view green, std::string_view prosperity);

    engine::Weak<engine::Label> tfName, tfGreen, tfPros, tfLevel;
    engine::Weak<engine::Node> levelGroup;
};
