#pragma once

#include <array>
#include <span>

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/popup/MoreItemsTableView.h"
#include "Classes/funcmodules/LotteryModule/LotteryMenuData.h"
#include "Classes/funcmodules/MainUIModule/MoneyUI.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

class LotterySecMenu;

// The capsule machine: the lotteries on offer, the prizes of one of them, and what a draw costs.
class LotteryDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::LotteryDialog; }

    // Which lottery is selected when the next offer comes.
    void SetLotteryTabFlagByLotteryID(bool wanted, int lotteryId) { wantedId_ = wanted ? lotteryId : 0; }

    void begin();  // shows a new offer
    void UpdateMenuData(std::span<const tagLotteryMenuData> page);
    void UpdatePageButtonStatus(int page, int pageCount);
    void OnSecMenuClick(int lotteryId);
    void showDrawn();  // shows what a draw has changed
    void SetLotteryItemEnable(bool enable);
    void PlayAnimationCallBack();  // asks for the draw once the capsule is out
    void fetchAnew() override;

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;
    void _afterClose() override;

private:
    struct DrawButton {
        engine::Node *button, *info;
        std::array<std::pair<engine::Node*, int>, 4> icons;  // by pay type
        engine::Label *money, *times;
    };
    std::array<DrawButton, 3> drawButtons() const;
    const tagLotteryMenuData& selected() const;  // an empty one for none

    // --- What is shown.
    void _updateUI();
    void SetButtonInfo();
    void UpdateLeftTime();
    void _updateDailyUI();
    void _onUpdateCDTime();
    void _refreshLuckyValue();
    void showDrawsToday();
    void showWhoPays();
    void startClock();
    void _processTimeLimit();
    void _updateHammer(engine::Object*);

    // --- Drawing.
    template <size_t scheme>
    void _onClickGet() {
        pressDraw(scheme);
    }
    void pressDraw(size_t scheme);
    void _onClickDailyGet();
    void _onStartLottery(int lotteryId, size_t scheme);
    bool hasHammersOrPays(int hammers);
    static bool _isCanLottery(const PelkoProtocol::ClientLotteryConfig& lottery, size_t scheme);

    // --- Others.
    void _onPrev();
    void _onNext();
    void _onBuyHammer();
    void _onTipHammer(engine::Node* sender, unsigned);
    void _onClickCheck01();
    void _onClickCheck02();

    engine::Weak<engine::Node> contentHolder, menuListRect, info1, info2, info3, btnGroup, EndInfo, btnDailyGroup,
        baseValueHolder;
    engine::Weak<engine::Control> btnGet1, btnGet2, btnGet3, btnMenuPrev, btnMenuNext, check01, check02;
    engine::Weak<engine::Sprite> iconGold1, iconGold2, iconGold3, iconHeart1, iconHeart2, iconHeart3, iconDiamond1,
        iconDiamond2, iconDiamond3, iconHammer1, iconHammer2, iconHammer3;
    engine::Weak<engine::Label> tfMoney1, tfMoney2, tfMoney3, tfTimes1, tfTimes2, tfTimes3, tfInfo, tfInfoBar,
        tfDailyGetInfo;
    engine::Weak<engine::Sprite> leftTime, leftTimesText, hammerInfo, nextDailyGetGroup, luckyBar_1, luckyBar_2;
    engine::Weak<engine::Label> tfLeftTime, tflefttimes, tf_luckyValue, tfNumHammer, tfDailyMoney, tfDailyTimes,
        tfDailyMoneyIcon, tfDailyGetTime, tfDiamondsPay;

    engine::Weak<LotterySecMenu> menu_;
    engine::Weak<MoreItemsTableView> prizes_;
    engine::Weak<engine::ProgressBar> luck_;
    engine::Ref<MoneyUI> money_;

    int selectedId_ = 0, wantedId_ = 0;
    // What to draw when the capsule is out. By then the offer may have changed, and with it what is selected.
    int drawnId_ = 0, drawnTimes_ = 0;
    int hammers_ = 0;  // as last shown
    Timer clock_;
};
