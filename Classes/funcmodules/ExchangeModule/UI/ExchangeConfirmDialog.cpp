/*
 * Lets the player pick how many times to make one exchange, then sends the request. showDialog()
 * notes the offer, _beforeShow() works out from the config, the player's goods and the count so
 * far which groups to show and how far the slider goes, and _sliderValueChanged() keeps the number
 * and the button in step with it. The counts themselves aren't changed here.
 */
#include "Classes/funcmodules/ExchangeModule/UI/ExchangeConfirmDialog.h"

#include <algorithm>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Format.h"

const LayoutBinding ExchangeConfirmDialog::layout{
    "panelNewObject_exchangeLayer",
    "UI/Panel/panelNewObject/panelNewObject_exchange.ccbi",
    {member<&ExchangeConfirmDialog::name>("name"), extraMember<&ExchangeConfirmDialog::tfInfo>("tfInfo"),
     member<&ExchangeConfirmDialog::contentHolder>("contentHolder"),
     member<&ExchangeConfirmDialog::btnExchange>("btnExchange"),
     member<&ExchangeConfirmDialog::tfInfoTimesOut>("tfInfoTimesOut"),
     member<&ExchangeConfirmDialog::tfInfoWeekTimesOut>("tfInfoWeekTimesOut"),
     member<&ExchangeConfirmDialog::tfInfoMaterialLack>("tfInfoMaterialLack"),
     member<&ExchangeConfirmDialog::numSelectGroup>("numSelectGroup"),
     member<&ExchangeConfirmDialog::sliderGroup>("sliderGroup"), member<&ExchangeConfirmDialog::tfNum>("tfNum"),
     member<&ExchangeConfirmDialog::sliderRuler>("sliderRuler"),
     member<&ExchangeConfirmDialog::sliderBar>("sliderBar"),
     member<&ExchangeConfirmDialog::sliderThumb>("sliderThumb")},
    {button<&ExchangeConfirmDialog::pressReduce>("pressReduce"),
     button<&ExchangeConfirmDialog::pressAdd>("pressAdd"),
     button<&ExchangeConfirmDialog::pressExhange>("pressExhange")},
    &AbstractDialog::layout};

void ExchangeConfirmDialog::showDialog(int id, int type) {
    // Both are set before show(), since _beforeShow() looks the offer up by them.
    id_ = id;
    type_ = type;
    show(true);
}

void ExchangeConfirmDialog::_initUI() {
    AbstractDialog::_initUI();
    page_ = NewItemPage::create();
    contentHolder->addChild(page_);
    slider_.build(sliderRuler, sliderBar, sliderThumb, [this](engine::Node*, unsigned) { _sliderValueChanged(); });
}

int ExchangeConfirmDialog::left() const {
    // This has a meaning only for a limited offer, so the callers test limit_ first. It also needs
    // limit_ to be that of the current offer.
    return limit_ - exchange()->GetExchangedTimes(id_, type_);
}

void ExchangeConfirmDialog::_beforeShow() {
    const auto* offer = config<ExchangeConfigData>().GetExchangeConfigByID(id_, type_);
    if (!offer) return;
    name->setText(PelkoUtil::getNameByItemID(offer->dwItemID));
    page_->SetData(offer->dwItemID, offer->dwItemNum);
    page_->SetInfoGroupVisible(false);
    const auto* box = config<MaterialConfigData>().getMaterialConfigByID(offer->dwItemID);
    if (tfInfo) tfInfo->setText(box ? box->szGiftDesc : "");

    limit_ = offer->dwLimit;
    constexpr int mostAtOnce = UINT16_MAX;  // that a request can name
    const int affordable = std::min(exchange()->getCanExchangeNum(id_, type_), mostAtOnce);
    // An offer that is both used up and too dear counts as too dear: isOver stays false, and only
    // the note about lacking material shows.
    const bool isOver = limit_ && affordable && left() < 1;
    const bool canExchange = affordable && !isOver;
    btnExchange->setVisible(canExchange);
    sliderGroup->setVisible(canExchange);
    numSelectGroup->setVisible(canExchange || (limit_ && !isOver));
    tfInfoMaterialLack->setVisible(!affordable);
    tfInfoTimesOut->setVisible(isOver && !offer->dwWeekly);
    tfInfoWeekTimesOut->setVisible(isOver && offer->dwWeekly);
    // With a limit of 5, 3 taken and goods for 10, the slider goes up to min(10, 2) = 2. If more
    // were taken than the limit now allows, max() keeps the range from going below 0.
    slider_.start(limit_ ? std::min(affordable, std::max(left(), 0)) : affordable);
    _sliderValueChanged();
}

void ExchangeConfirmDialog::_sliderValueChanged() {
    const int count = slider_.whole();
    tfNum->setText(limit_ ? engine::formatText("%d/%d", {count, left()}) : std::to_string(count));
    // A count of 0 must not be sent, so the button is disabled for it.
    btnExchange->setEnabled(count > 0);
}

void ExchangeConfirmDialog::pressExhange() {
    exchange()->SendExchangeReq(id_, slider_.whole(), type_);
    fire("EVENT_SAIL_EXCHANGE_FIRST_BTN_CLICK", GetDialogType());
    show(false);
}

engine::Point ExchangeConfirmDialog::getExchangeBtnPos() {
    constexpr float belowMiddle = 118;
    if (!isShowing() || !btnExchange->visible()) return {};
    const engine::Size window = engine::Director::get().winSize();
    // The place is worked out from the window, not from the button, so it has to be changed along
    // with the layout. In a window of 960 by 640 it is (480, 202).
    return {window.width / 2, window.height / 2 - belowMiddle};
}
