#pragma once

#include <functional>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/funcmodules/MainUIModule/MenuEntry.h"
#include "engine/core/Layer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// A `MenuEntry` on the screen.
class MenuEntryView : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    using Pressed = std::function<void(const hud::MenuEntry&)>;
    static MenuEntryView* create(const hud::MenuEntry& entry, Pressed pressed);
    bool init(const hud::MenuEntry& entry, Pressed pressed);

    bool isOpen() const;      // the player's level has brought it
    bool updateNews() const;  // returns whether there are any that he can look at

private:
    void press() { pressed_(*entry_); }

    const hud::MenuEntry* entry_ = nullptr;
    Pressed pressed_;
    engine::Weak<engine::Button> btnEntry;
    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Sprite> iconNew;
};
