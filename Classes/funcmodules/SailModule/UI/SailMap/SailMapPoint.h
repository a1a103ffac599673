#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "data/tables/Ships.records.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "protocol/Ships.records.h"

// A place on the sea map: whether the ship can sail there, and if it isn't discovered yet, whether it can be.
class SailMapPoint : public engine::Node, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    bool init();
    void setData(const PelkoProtocol::Port& port, const tagSailExplorePoint_Client& place, int number);

private:
    enum class State { open, tooFar, unknown, lacksChips, canBeOpened };
    State state() const;
    bool isInReach() const;  // of the ship in the port
    void _onPress();
    void explain(std::string_view text, float width, engine::Align align);
    void askToOpen();

    PelkoProtocol::Port port_;
    tagSailExplorePoint_Client place_{};
    engine::Weak<engine::Label> tfIndex;
    engine::Weak<engine::Button> btnNormal, btnUnlock, btnToLock, btnLock, btnDisabled;
    engine::Weak<engine::Sprite> iconEffect;
};
