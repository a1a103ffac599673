#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "Classes/innergame/mall/CommonDialogModule/IQueueDialog.h"

class MoreItemsTableView;

// What is new in the malls, as cards side by side.
class MallUnlockDialog : public IQueueDialog<ShareDialog> {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static constexpr int newsOfMall = 9;  // what friends read beside the picture

protected:
    void _initUI() override;
    bool canShare() const override;
    int feed() const override { return newsOfMall; }
    void showNews(const std::vector<int>& ids, bool isGoods);

private:
    engine::Weak<engine::Node> listRect, titleNewGoods, titleNewCustomer, infoGroup;
    engine::Weak<engine::Label> tfInfo;
    engine::Weak<MoreItemsTableView> list_;
};

// Goods that the new mall level has put on sale.
class MallLevelUnlockDialog : public MallUnlockDialog {
public:
    DialogType GetDialogType() override { return DialogType::MallLevelUnlockDialog; }

protected:
    void _beforeShow() override;
};

// A kind of customer who comes for the first time.
class MallLevelCustomerUnlockDialog : public MallUnlockDialog {
public:
    DialogType GetDialogType() override { return DialogType::MallLevelCustomerUnlockDialog; }
    void setData(std::vector<int> customers) { customers_ = std::move(customers); }

protected:
    void _beforeShow() override;

private:
    std::vector<int> customers_;
};
