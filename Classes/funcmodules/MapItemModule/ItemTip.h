#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// A name and a number over a map item, for two seconds or until the player taps elsewhere. Whoever shows it puts
// it at its place. Other tips of the map derive from it with a layout of their own.
class ItemTip : public engine::Sprite, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static ItemTip* getInstance();
    bool init();

    virtual void _beforeShow();
    virtual void show(std::string_view name, std::string_view number);
    virtual void onClickMap(engine::Object*) { close(); }
    virtual void close();
    virtual void _onUpdateTimer(float) { close(); }
    // Puts the tip at a place of its layer, or, if the HUD would hide a part of it there, as near as it can be
    // seen whole.
    void putAt(engine::Point place, float scale);

protected:
    void stopTimer();  // for a tip that stays until it is closed
    void onAniClose() { removeFromParent(); }

    engine::Weak<engine::Label> name, number;
    engine::Weak<engine::Node> tail;  // not every tip has one that can be hidden

private:
    engine::Weak<LayoutUI> layoutRoot_;
};
