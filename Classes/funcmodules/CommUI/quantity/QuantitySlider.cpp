#include "Classes/funcmodules/CommUI/quantity/QuantitySlider.h"

#include <cmath>

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/SliderUtil.h"

namespace {

void click() {
    playSelect();
}

}  // namespace

void QuantitySlider::build(engine::NineSlice* ruler, engine::NineSlice* bar, engine::Node* thumb,
                           engine::ControlHandler changed) {
    slider_ = SliderUtil::ToSlider(ruler, bar, thumb);
    if (slider_) slider_->addHandler(std::move(changed), engine::valueChanged);
}

void QuantitySlider::start(int most, int least) {
    if (!slider_) return;
    slider_->setRange(static_cast<float>(least), static_cast<float>(most));
    slider_->setValue(1);
}

void QuantitySlider::reduce() {
    if (!slider_ || slider_->value() <= slider_->minimum()) return;
    click();
    slider_->setValue(slider_->value() - 1);
}

void QuantitySlider::add() {
    if (!slider_) return;
    const float whole = std::floor(slider_->value());
    if (whole >= slider_->maximum()) return;
    click();
    slider_->setValue(whole + 1);
}
