#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/popup/MoreItemsTableView.h"
#include "engine/draw/Label.h"
#include "protocol/Items.records.h"

// A row of prizes. Whoever opens the window fills it after `show(true)`.
class LotteryDetailDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::LotteryDetailDialog; }

    void setData(const std::vector<PelkoProtocol::Item>& items);
    void setPositionByNum(int count);
    void setTips(std::string_view text);  // the line below the prizes
    // Says for a while that missing hammers were paid in diamonds, if there were any.
    void showTips(int diamonds, int hammers);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;
    void _afterClose() override;
    void forgetAnswer() override { items_.clear(); }

private:
    void _onPerTimeCallback();

    engine::Weak<engine::Node> listRect, infoGroup;
    engine::Weak<engine::Label> tfInfo;
    engine::Weak<MoreItemsTableView> list_;
    std::vector<PelkoProtocol::Item> items_;
    Timer timer_;
};
