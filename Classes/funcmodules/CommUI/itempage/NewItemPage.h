#pragma once

#include "Classes/funcmodules/CommUI/itempage/BaseNewItemPage.h"

// Shows any item on the page of its class. Windows put it into a holder of 260 x 200.
//
//     page = NewItemPage::create();
//     contentHolder->addChild(page);
//     page->SetData(itemId, count);
class NewItemPage : public engine::Layer {
public:
    static NewItemPage* create() { return engine::make<NewItemPage>(); }

    void SetData(int itemId, int count);
    void SetInfoGroupVisible(bool visible);
    int GetType() const { return class_; }  // of the item shown

private:
    engine::Weak<BaseNewItemPage> page_;
    int class_ = 0;
};
