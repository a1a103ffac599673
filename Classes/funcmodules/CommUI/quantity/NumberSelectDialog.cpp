/*
 * Runs the shared window that asks for a number of items. choose() stores what the caller wants
 * asked, and opening the window sets up the slider, picture, texts and titles from it. Each change
 * of the slider then comes back through _updateSalePrice(), which works out the totals anew. A
 * press on the button hands the number to the caller's function.
 */
#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"

#include "engine/core/Director.h"
#include "engine/core/Singleton.h"

namespace {

constexpr float buttonBelowMiddle = 185;

void setText(engine::Label* label, std::string_view text) {
    if (label) label->setText(text);
}
void setNumber(engine::Label* label, int64_t number) {
    setText(label, std::to_string(number));
}

void showTitle(engine::Label* label, engine::Label* number, const std::optional<std::string>& title) {
    if (title) setText(label, *title);
    // An optional without a value also differs from this string, so the number stays visible where
    // no title was set.
    if (number) number->setVisible(title != "");
}

}  // namespace

NumberSelectDialog* NumberSelectDialog::GetInstance() {
    return singleton<NumberSelectDialog>();
}

void NumberSelectDialog::choose(QuantityChoice choice) {
    NumberSelectDialog* const dialog = GetInstance();
    if (dialog->isShowing()) dialog->closeAtOnce();
    dialog->choice_ = std::move(choice);
    // _beforeShow() divides by the step, so a step of 0 or less becomes 1.
    dialog->choice_.step = std::max(dialog->choice_.step, 1);
    dialog->show(true);
}

int NumberSelectDialog::chosen() const {
    return slider.whole() * choice_.step;
}

void NumberSelectDialog::_beforeShow() {
    // The slider counts steps, not items: 20 items in steps of 3 give a limit of 6, so at most 18
    // can be chosen. A negative count is taken as 0.
    slider.start(static_cast<uint32_t>(std::max(choice_.count, 0) / choice_.step));
    choice_.picture.empty() ? product.show(productHolder, choice_.itemId)
                            : product.show(productHolder, choice_.picture);
    setNumber(tfHasNumber, choice_.stock.value_or(choice_.count));
    if (!choice_.name.empty()) setText(tfName, choice_.name);
    if (choice_.value) setNumber(tfSingleValue, *choice_.value);
    showTitle(tfHasNumberTitle, tfHasNumber, choice_.stockTitle);
    showTitle(tfSingleValueTitle, tfSingleValue, choice_.valueTitle);
    showTitle(tfTotalValueTitle, tfTotalValue, choice_.totalTitle);
    nameDeed(choice_.deed);
    _updateSalePrice();
}

void NumberSelectDialog::_updateSalePrice() {
    const int number = chosen();
    setNumber(tfTotalNumber, number);
    // Widened before the multiplication, as 50000 items worth 50000 each would overflow an int.
    if (choice_.value) setNumber(tfTotalValue, int64_t{number} * *choice_.value);
    if (btnSell) btnSell->setEnabled(number > 0);
}

void NumberSelectDialog::_onPressSale(engine::Node*, unsigned) {
    if (!choice_.take || !isShowing()) return;
    choice_.take(chosen());
    if (!choice_.staysOpen) show(false);
}

engine::Point NumberSelectDialog::getConfirmBtnPos() {
    if (!isShowing() || !btnSell || !btnSell->visible()) return {};
    // Worked out from the window's middle: a size of 960 by 640 gives the point (480, 135).
    const engine::Size window = engine::Director::get().winSize();
    return {window.width / 2, window.height / 2 - buttonBelowMiddle};
}
