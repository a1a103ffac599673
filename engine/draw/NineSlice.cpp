#include "engine/draw/Sprite.h"

namespace engine {
namespace {

// One direction of the picture: where it is cut, and where the cuts lie in the node.
struct Cuts {
    float from[4], to[4];
};

// `from` and `to` are the ends of the picture's trimmed part, within its whole length.
Cuts cutsOf(float length, float shown, float first, float last, float from, float to) {
    const float corners = first + last;
    // Too small for its corners, they shrink together.
    const float shrink = corners > shown && corners > 0 ? shown / corners : 1;
    const float middle = length - corners, shownMiddle = shown - corners * shrink;
    const auto place = [&](float at) {
        if (at <= first) return at * shrink;
        if (at >= length - last) return shown - (length - at) * shrink;
        return first * shrink + (at - first) / middle * shownMiddle;
    };
    Cuts cuts{{from, std::clamp(first, from, to), std::clamp(length - last, from, to), to}, {}};
    for (int i = 0; i < 4; ++i) cuts.to[i] = place(cuts.from[i]);
    return cuts;
}

}  // namespace

NineSlice::NineSlice() {
    setAnchor({0.5f, 0.5f});
}

NineSlice* NineSlice::create(std::string_view file, Insets insets) {
    return create(SpriteFrame::create(TextureCache::get().add(file)), insets);
}

NineSlice* NineSlice::create(SpriteFrame* frame, Insets insets) {
    auto* slice = make<NineSlice>();
    if (!slice->setFrame(frame)) return nullptr;
    slice->setInsets(insets);
    return slice;
}

bool NineSlice::setPicture(std::string_view file) {
    return setFrame(SpriteFrame::create(TextureCache::get().add(file)));
}

bool NineSlice::setFrame(SpriteFrame* frame) {
    if (!frame) return false;
    const bool first = !frame_;
    frame_ = frame;
    dirty_ = true;
    if (first && contentSize() == Size{}) setContentSize(frame->size());
    return true;
}

void NineSlice::setInsets(Insets insets) {
    insets_ = insets;
    dirty_ = true;
}

void NineSlice::setContentSize(Size size) {
    Node::setContentSize(size);
    dirty_ = true;
}

void NineSlice::cut() {
    const Size whole = frame_->size(), shown = contentSize();
    const Rect part = frame_->rect();
    Insets insets = insets_;
    if (insets.left + insets.top + insets.right + insets.bottom <= 0) {
        insets = {whole.width / 3, whole.height / 3, whole.width / 3, whole.height / 3};
    }
    // The trimmed part within the whole picture, from its left and its upper edge.
    const float left = (whole.width - part.width) / 2 + frame_->offset().x;
    const float top = (whole.height - part.height) / 2 - frame_->offset().y;
    const Cuts x = cutsOf(whole.width, shown.width, insets.left, insets.right, left, left + part.width);
    const Cuts y = cutsOf(whole.height, shown.height, insets.top, insets.bottom, top, top + part.height);
    quads_.clear();
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect place{x.to[column], shown.height - y.to[row + 1], x.to[column + 1] - x.to[column],
                             y.to[row + 1] - y.to[row]};
            if (place.empty()) continue;
            Quad& quad = quads_.emplace_back();
            quad.setPlace(place);
            quad.setPart({part.x + x.from[column] - left, part.y + y.from[row] - top,
                          x.from[column + 1] - x.from[column], y.from[row + 1] - y.from[row]},
                         frame_->texture()->size());
        }
    }
    dirty_ = false;
}

void NineSlice::draw() {
    if (!frame_ || shownOpacity() == 0) return;
    if (dirty_) cut();
    for (Quad& quad : quads_) {
        quad.setColour(shownColour(), shownOpacity());
        Renderer::get().take(quad, frame_->texture(), blend_, modelView());
    }
}

}  // namespace engine
