/*
 * Provides one shared customer tip, which displays nothing.
 */
#include "Classes/innergame/mall/MainUIModule/UI/MallCustomerTip.h"

#include "Classes/pending/NotBuiltYet.h"

MallCustomerTip* MallCustomerTip::getInstance() {
    // The static Ref keeps the tip alive, so callers get a plain pointer they do not own.
    static const engine::Ref<MallCustomerTip> tip = engine::make<MallCustomerTip>();
    return tip;
}
void MallCustomerTip::show(engine::Node*) {
    notBuiltYet("MallCustomerTip::show");
}
void MallCustomerTip::updateCustomerTime() {}
