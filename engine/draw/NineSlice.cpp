#include "engine/draw/Sprite.h"

#include <array>

namespace engine {
namespace {

// One of the three pieces of a width or a height: where it lies in the picture, and where in the node.
struct Span {
    float from, length, to, shown;
};

// Cuts a width or a height into corner, middle and corner. `whole` is the length of the picture, `shown` that of
// the node, `first` and `last` those of the corners. The picture's clear edges may have been trimmed: what is
// left begins at `part` and is `partLength` long.
std::array<Span, 3> spansOf(float whole, float shown, float first, float last, float part, float partLength) {
    const float corners = first + last;
    // When the node is too small for its corners, all of them shrink by the same share.
    const float shrink = corners > shown && corners > 0 ? shown / corners : 1;
    const auto place = [&](float at) {
        if (at <= first) return at * shrink;
        if (at >= whole - last) return shown - (whole - at) * shrink;
        return first * shrink + (at - first) / (whole - corners) * (shown - corners * shrink);
    };
    const float end = part + partLength;
    const float cuts[] = {part, std::clamp(first, part, end), std::clamp(whole - last, part, end), end};
    std::array<Span, 3> spans;
    for (int i = 0; i < 3; ++i) {
        spans[i] = {cuts[i], cuts[i + 1] - cuts[i], place(cuts[i]), place(cuts[i + 1]) - place(cuts[i])};
    }
    // A stretched middle is read from the centre of its first pixel to the centre of its last. Nearer to its
    // edges, the GPU would mix in the colour of the corners.
    Span& middle = spans[1];
    if (middle.shown > middle.length) {
        const float edge = std::min(0.5f, middle.length / 2);
        middle.from += edge;
        middle.length -= 2 * edge;
    }
    return spans;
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
    const float left = frame_->place().x, top = whole.height - frame_->place().top();
    const auto columns = spansOf(whole.width, shown.width, insets.left, insets.right, left, part.width);
    const auto rows = spansOf(whole.height, shown.height, insets.top, insets.bottom, top, part.height);
    quads_.clear();
    for (const Span& y : rows) {
        for (const Span& x : columns) {
            if (x.shown <= 0 || y.shown <= 0) continue;
            Quad& quad = quads_.emplace_back();
            quad.setPlace({x.to, shown.height - y.to - y.shown, x.shown, y.shown});
            quad.setPart({part.x + x.from - left, part.y + y.from - top, x.length, y.length},
                         frame_->texture()->size());
        }
    }
    dirty_ = false;
}

void NineSlice::draw() {
    if (!frame_ || shownOpacity() == 0) return;
    if (dirty_) cut();
    const Transform modelView = onWholePixels(this->modelView());
    for (Quad& quad : quads_) {
        quad.setColour(shownColour(), shownOpacity());
        Renderer::get().take(quad, frame_->texture(), blend_, modelView);
    }
}

}  // namespace engine
