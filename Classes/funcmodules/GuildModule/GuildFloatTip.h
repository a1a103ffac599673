/*
 * Declares balloons that pass item and amount from `create` on to `init`, where the text is made,
 * and that override the two HUD hooks to register with the guild's HUD.
 */
#pragma once

#include "Classes/funcmodules/TipModule/FloatTipDown.h"
#include "Classes/funcmodules/TipModule/FloatTipUp.h"

// Gain balloons of the guild scene. They tell the guild's HUD when they begin and end.
class GuildFloatTipUp : public FloatTipUp {
public:
    static GuildFloatTipUp* create(int itemId, int amount, bool plus) {
        return engine::make<GuildFloatTipUp>(itemId, amount, plus);
    }
    // `amount` comes without a sign, as `plus` picks it: 5 with false reads -5.
    bool init(int itemId, int amount, bool plus);
    void show() { FloatTip::show(true); }

protected:
    void enterHud() override;
    void leaveHud() override;
};
class GuildFloatTipDown : public FloatTipDown {
public:
    static GuildFloatTipDown* create(int itemId, int amount) {
        return engine::make<GuildFloatTipDown>(itemId, amount);
    }
    bool init(int itemId, int amount);
    void show() { FloatTip::show(true); }

protected:
    void enterHud() override;
    void leaveHud() override;
};
