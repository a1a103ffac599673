#include "Classes/framework/util/Price.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

bool Price::isInReach() const {
    return DataManager::getInstance()->getUserData()->GetAttributeValueByID(payType) >= amount;
}

bool Price::canBePaid() const {
    return PelkoUtil::CanEnoughByPayType(payType, amount);
}

void Price::show(engine::Label* label, engine::Label* sign, const PriceColours& colours) const {
    if (sign) sign->setText(PelkoUtil::getAttrIconByPayType(payType, 1));
    if (!label) return;
    label->setText(std::to_string(amount));
    label->setColour(isInReach() ? colours.enough : colours.lacking);
}

void askThenPay(std::string_view question, Price price, std::function<void()> pay) {
    if (!price.canBePaid()) return;
    askThen(question, [price, pay = std::move(pay)] {
        if (price.canBePaid()) pay();
    });
}

void askForOneMore(int question, Price price, std::function<void()> pay, int noMore) {
    if (price.amount <= 0) return tell(noMore);
    askThenPay(gameText(question, {price.amount}), price, std::move(pay));
}
