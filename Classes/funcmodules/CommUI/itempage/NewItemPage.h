#pragma once

#include "Classes/framework/util/ItemIcon.h"
#include "engine/core/Layer.h"

// What an item is: its picture and what matters of its class.
class NewItemPage : public engine::Layer {
public:
    static NewItemPage* create() { return engine::make<NewItemPage>(); }

    void SetData(int itemId, int count);
    void SetInfoGroupVisible(bool visible);

private:
    ItemIcon icon_;
};
