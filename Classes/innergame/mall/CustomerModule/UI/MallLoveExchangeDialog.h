/*
 * Declares the love letter window, its sideways table and the cell for one letter. Data flows down
 * from the window through the table, which keeps the letters, into cells that are filled again as
 * needed. A press on a cell goes the other way, through the customer manager to the server, and
 * its answer reaches the window as exchanged.
 */
#pragma once

#include <array>
#include <span>
#include <vector>

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/innergame/mall/MallService.records.h"
#include "engine/ui/Button.h"

// A love letter: what it costs, and how many customers it brings.
class MallLoveExchangeItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    MallLoveExchangeItemCell() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::LoveImpelBaseInfo& letter);

private:
    void exchange();

    engine::Weak<engine::Node> exchangeLayer, discount, hasExchangedLayer, bg1, bg2, bg3, bg4, isDouble;
    engine::Weak<engine::Label> discountNum, LoveNum, customerNum, starLevel;
    // Price of the letter shown now, set anew by setData.
    int hearts_ = 0;
};

// Owns the letters on show. Rows are indexes into letters_, and the server uses the same index for
// a written letter.
class MallLoveExchangeTableView : public ListLayer {
public:
    bool init(engine::Size size) {
        return ListLayer::init(size, {{220, 300}, engine::Direction::horizontal, false});
    }
    void setData(std::span<const PelkoProtocol::LoveImpelBaseInfo> letters);
    void markExchanged(int index);  // does nothing if that letter is gone

private:
    // Follows letters_, so the vector must not change without a reload.
    int cellCount() override { return static_cast<int>(letters_.size()); }
    engine::TableCell* createCell() override { return engine::make<MallLoveExchangeItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<PelkoProtocol::LoveImpelBaseInfo> letters_;
};

// Love letters that bring customers. Others come by themselves after a while, or at once for a price.
class MallLoveExchangeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallLoveExchangeDialog; }

    // Asks for the letters again; the answer reaches fill through the manager.
    void fetchAnew() override;
    void fill(const PelkoProtocol::FetchLoveImpelInfoRsp& letters);
    void refill(const PelkoProtocol::RefreshLoveImpelRsp& letters);
    void exchanged(int index, int left);
    // Cells read this through MallCustomerMgr before they send a letter.
    int getLeftExchangeTime() const { return left_; }

protected:
    void _initUI() override;
    void _beforeClose() override;

private:
    // A template because the first and the refreshed letters come as different types with the same
    // field names.
    template <class Letters>
    void showLetters(const Letters& letters);
    void showLeft(int left);
    void _buttonState(int freeLeft, int bought);
    void tick();

    void refreshBy(PelkoProtocol::MALL_LOVE_REFRESH kind);
    void FreeExchange() { refreshBy(PelkoProtocol::MALL_LOVE_FREE); }
    void PropExchange();
    void DiamondExchange();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> contentLayer, propIconHolder;
    engine::Weak<engine::Label> tfLeftTime, tfPropNum, tfdiamondNum, tfFreeTimes, tfExchangeLeftNum,
        tfRefreshTimeLeft;
    engine::Weak<engine::Node> diamondGroup, noTimes, freeGroup;
    engine::Weak<engine::Button> diamondExchangeBtn, FreeExchangeBtn, btnHelp;
    engine::Weak<MallLoveExchangeTableView> list_;
    ItemIcon propIcon_;

    int left_ = 0;         // letters that the player may still write today
    // Set by _buttonState from the refreshes already bought, so each set of letters brings its own
    // price.
    int refreshCost_ = 0;  // in diamonds
    Timer timer_;
    // Measured on the steady clock, so a change of the device's time doesn't move the end.
    int64_t end_ = 0;  // in steady milliseconds
};
