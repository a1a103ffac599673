/*
 * Keeps a quantity on a slider that can also rest between two whole numbers. The buttons' methods
 * check the limits before they click and move it, and without a slider nothing happens.
 */
#include "Classes/funcmodules/CommUI/quantity/QuantitySlider.h"

#include <cmath>

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/SliderUtil.h"

void QuantitySlider::build(engine::NineSlice* ruler, engine::NineSlice* bar, engine::Node* thumb,
                           engine::ControlHandler changed) {
    slider_ = SliderUtil::ToSlider(ruler, bar, thumb);
    if (slider_) slider_->addHandler(std::move(changed), engine::valueChanged);
}

void QuantitySlider::start(int most, int least) {
    if (!slider_) return;
    slider_->setRange(static_cast<float>(least), static_cast<float>(most));
    // Set after the range, which limits it: where the most is 0, the slider begins at 0.
    slider_->setValue(1);
}

void QuantitySlider::reduce() {
    if (slider_ && slider_->value() > slider_->minimum()) clickDown();
}

void QuantitySlider::add() {
    if (slider_ && std::floor(slider_->value()) < slider_->maximum()) clickUp();
}

void QuantitySlider::clickDown() {
    playSelect();
    if (slider_) slider_->setValue(slider_->value() - 1);
}

void QuantitySlider::clickUp() {
    playSelect();
    // Goes to the next whole number: 2.6 becomes 3, while clickDown() takes off exactly 1 and
    // makes it 1.6.
    if (slider_) slider_->setValue(std::floor(slider_->value()) + 1);
}
