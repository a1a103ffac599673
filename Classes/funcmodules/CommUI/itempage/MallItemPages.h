/*
 * Shows goods and customers of the mall, each on its own layout. The pages hold the layout's nodes
 * by weak references only.
 */
#pragma once

#include "Classes/funcmodules/CommUI/itempage/BaseNewItemPage.h"

class MallClassThingTable;

// The count alone tells goods received from news: below 1 it means news.
class MallGoodsItemPage : public BaseNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;

private:
    engine::Weak<engine::Label> tfSize, tfInfo;
};

// A customer, with the kinds of goods that he wants.
class MallCustomerItemPage : public BaseNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;

protected:
    void _initUI() override;

private:
    engine::Weak<engine::Node> iconHolder;
    engine::Weak<engine::Label> tfSize;
    // Made by _initUI inside iconHolder; SetData checks that it is there.
    engine::Weak<MallClassThingTable> wishes_;
};
