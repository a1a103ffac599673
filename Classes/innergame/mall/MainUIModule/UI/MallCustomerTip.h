/*
 * Declares a shared tip whose count-down can be refreshed without rebuilding the pictures of the
 * goods wanted. Its table is created once in init and then only given new data.
 */
#pragma once

#include "Classes/funcmodules/TipModule/DefaultTip.h"

class MallClassThingTable;

// When the next customers come, and what they want.
class MallCustomerTip : public DefaultTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static MallCustomerTip* getInstance();
    bool init();

    void show(engine::Node* anchor);
    // The tip counts as showing for as long as it hangs under a parent node.
    bool isShowing() const { return parent(); }
    void updateCustomerTime();  // each second

protected:
    engine::Point distance(engine::Size anchor) const override { return {0, anchor.height / 2}; }

private:
    void _updateCustomerNeed();

    engine::Weak<engine::Label> tfTime, nextNum;
    engine::Weak<engine::Node> custmerAddGroup, custmerMaxGroup, iconHolder;
    engine::Weak<MallClassThingTable> needs_;
};
