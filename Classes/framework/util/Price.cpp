/*
 * Compares prices with what the player owns, shows them on labels and asks before a purchase.
 * Price::show writes the amount and hands the label to one shared list, which colours it at once
 * and again on each "roleAttrChange". A purchase passes canBePaid twice, before the question and
 * after the player has agreed, and only then is the payment called.
 */
#include "Classes/framework/util/Price.h"

#include <vector>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

// Every price that a label shows. When the player gains or spends something, each gets its colour anew, so that
// no window has to listen for that.
class ShownPrices : public engine::Object {
public:
    void Init() {
        EventDispacher::getInstance()->addEvent(this, {this, &ShownPrices::colourAll}, "roleAttrChange");
    }

    void add(engine::Label* label, const Price& price, const PriceColours& colours) {
        // Drops labels that are gone and this label's earlier entry. With two entries of the same
        // amount, say 100 in two currencies, both would pass isStillShown and colour the label in
        // turn.
        std::erase_if(shown_, [label](const Shown& other) { return !other.label || other.label == label; });
        shown_.push_back({label, price, colours});
        shown_.back().colour();
    }

private:
    struct Shown {
        engine::Weak<engine::Label> label;
        Price price;
        PriceColours colours;

        void colour() const { label->setColour(price.isInReach() ? colours.enough : colours.lacking); }
        // Its window may have gone, or use the label for something else by now.
        bool isStillShown() const { return label && label->text() == std::to_string(price.amount); }
    };

    void colourAll() {
        // Stale entries have to go first, since colour() uses its label without a test.
        std::erase_if(shown_, [](const Shown& price) { return !price.isStillShown(); });
        for (const Shown& price : shown_) price.colour();
    }

    std::vector<Shown> shown_;
};

}  // namespace

bool Price::isInReach() const {
    return DataManager::getInstance()->getUserData()->GetAttributeValueByID(payType) >= amount;
}

bool Price::canBePaid() const {
    return PelkoUtil::CanEnoughByPayType(payType, amount);
}

void Price::show(engine::Label* label, engine::Label* sign, const PriceColours& colours) const {
    // The sign is set even when there is no label for the amount; it never takes part in the
    // colouring.
    if (sign) sign->setText(PelkoUtil::getAttrIconByPayType(payType, 1));
    if (!label) return;
    label->setText(std::to_string(amount));
    singleton<ShownPrices>()->add(label, *this, colours);
}

void askThenPay(std::string_view question, Price price, std::function<void()> pay) {
    if (!price.canBePaid()) return;
    askThen(question, [price, pay = std::move(pay)] {
        if (price.canBePaid()) pay();
    });
}

void askForOneMore(int question, Price price, std::function<void()> pay) {
    // Comes first, so that a price of 0 reaches neither the question nor the payment.
    if (price.amount <= 0) return tell(noMoreToday);
    askThenPay(gameText(question, {price.amount}), price, std::move(pay));
}
