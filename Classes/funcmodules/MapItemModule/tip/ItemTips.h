#pragma once

#include "Classes/funcmodules/MapItemModule/tip/BaseItemTip.h"

// The balloons that have something to fill in, apart from those with a player's head.

// A product that is ready; without one, a sign that something is to be done.
class ProduceItemTip : public BaseItemTip {
public:
    static ProduceItemTip* create() { return make<ProduceItemTip>(layout, {79, 79}); }
    using BaseItemTip::UpdateView;
    void UpdateView(int itemId, uint64_t uid, int count, int kind) override;

private:
    static const LayoutBinding layout;
    engine::Weak<engine::Node> objectHolder;
};

// A townsman's mood.
class NPCItemTip : public BaseItemTip {
public:
    static NPCItemTip* create() { return make<NPCItemTip>(layout, {95, 95}); }
    using BaseItemTip::UpdateView;
    void UpdateView(int mood, uint64_t uid, int count, int kind) override;

private:
    static const LayoutBinding layout;
    engine::Weak<engine::Node> imgHolder;
};

// A stage or port, maybe locked by a password.
class LockItemTip : public BaseItemTip {
public:
    static LockItemTip* createDancerItemTip();
    static LockItemTip* createPortItemTip(int style);
    using BaseItemTip::UpdateView;
    void UpdateView(bool locked) override;

private:
    static LockItemTip* create(const LayoutBinding& layout);
    static const LayoutBinding dance, sail, sailProfit, takeSeat;
    engine::Weak<engine::Node> iconLock;
};

// The tour terminal.
class TourItemTip : public BaseItemTip {
public:
    static TourItemTip* create(int style);

private:
    static const LayoutBinding layout;
    engine::Weak<engine::Node> spHelp, spNotHelp, spAward;
};
