/*
 * Builds a slider from three nodes of a layout and gives it the track's parent, position and z.
 */
#include "Classes/framework/UIComponent/SliderUtil.h"

#include "engine/draw/Sprite.h"

engine::Slider* SliderUtil::ToSlider(engine::NineSlice* track, engine::NineSlice* progress, engine::Node* thumb) {
    if (!track || !progress || !thumb || !track->parent()) return nullptr;
    // Read before the removal, after which the track no longer has this parent.
    engine::Node* parent = track->parent();
    const engine::Point place = track->position();
    const int z = track->z();
    track->removeFromParent();
    progress->removeFromParent();
    thumb->removeFromParent();
    auto* slider = engine::Slider::create(track, progress, thumb);
    // The slider's left middle lands on the track's old position.
    slider->setAnchor({0, 0.5f});
    slider->setPosition(place);
    parent->addChild(slider, z);
    return slider;
}
