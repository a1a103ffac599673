#pragma once

#include "Classes/funcmodules/MapItemModule/tip/BaseItemTip.h"

// The balloon that floats above a map item and tells at a glance what can be done there. An image keeps one, puts
// it above its picture and asks it for one of 37 styles.
class TopTip : public engine::Node {
public:
    static TopTip* create() { return engine::make<TopTip>(); }

    // What value, count and flag say depends on the style; `uid` is the player whose head it shows. A style
    // without a balloon shows nothing.
    void Show(int style, engine::Node* owner, int value, uint64_t uid, int count, bool flag);
    void Reset();
    void Close();            // and leaves its owner
    engine::Size GetSize();  // nothing without a balloon

private:
    engine::Ref<BaseItemTip> balloon_;
};
