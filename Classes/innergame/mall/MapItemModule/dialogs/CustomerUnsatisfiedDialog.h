#pragma once

#include <map>
#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/middle/headMgr/HeadIcon.h"

class MallClassThingTable;

// A kind of customer, and how many of them left without all that they wanted.
class MallCustomerUnsatisfiedTableViewItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    MallCustomerUnsatisfiedTableViewItem() : LayoutCell(layout) {}
    void setData(int customerId, int count);

private:
    engine::Weak<engine::Node> avatarHolder;
    engine::Weak<engine::Label> tfNumber;
    engine::Weak<HeadIcon> head_;
};

class MallCustomerUnstatisfiedTableView : public ListLayer {
public:
    bool init(engine::Size size) {
        return ListLayer::init(size, {{100, 100}, engine::Direction::horizontal, false});
    }
    void setData(const std::map<int, int>& customers);

private:
    int cellCount() override { return static_cast<int>(customers_.size()); }
    engine::TableCell* createCell() override { return engine::make<MallCustomerUnsatisfiedTableViewItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<std::pair<int, int>> customers_;
};

// The customers who left without all that they wanted, and the kinds of goods that they had asked for.
class CustomerUnsatisfiedDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CustomerUnsatisfiedDialog; }

    void SetData(std::map<int, int> customers) { customers_ = std::move(customers); }  // how many of each id

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    std::vector<int> wantedGoods() const;

    engine::Weak<engine::Node> avatarHolder, iconHolder;
    engine::Weak<engine::Label> tfNum;
    engine::Weak<MallCustomerUnstatisfiedTableView> people_;
    engine::Weak<MallClassThingTable> goods_;
    std::map<int, int> customers_;
};
