#pragma once

#include "engine/core/Node.h"

// When the next customers come, and what they want.
class MallCustomerTip : public engine::Node {
public:
    static MallCustomerTip* getInstance();
    void show(engine::Node* anchor);
    bool isShowing() const { return parent(); }
    void updateCustomerTime();  // each second
};
