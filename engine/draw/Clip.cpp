/*
 * Draws filled rectangles, and nodes whose children show only through a stencil. The stencil isn't
 * added as a child, so `ClipNode` itself tells it whether it is on stage, and visits it to make
 * the mask. In `visit`, the mask is added before the children are drawn and removed after them.
 */
#include "engine/draw/Clip.h"

#include "engine/core/Director.h"

namespace engine {

ColourLayer* ColourLayer::create(Colour colour, uint8_t opacity) {
    return create(colour, opacity, Director::get().winSize());
}

ColourLayer* ColourLayer::create(Colour colour, uint8_t opacity, Size size) {
    auto* layer = make<ColourLayer>();
    layer->setColour(colour);
    layer->setOpacity(opacity);
    layer->setContentSize(size);
    return layer;
}

void ColourLayer::draw() {
    if (shownOpacity() == 0) return;
    auto& renderer = Renderer::get();
    renderer.setMatrix(modelView());
    renderer.fillRect({{}, contentSize()}, shownColour(), shownOpacity(), blend_);
}

ClipNode* ClipNode::create(Node* stencil) {
    auto* node = make<ClipNode>();
    node->setStencil(stencil);
    return node;
}

void ClipNode::setStencil(Node* stencil) {
    // The old stencil leaves the stage first, since the assignment may release the last reference
    // to it.
    if (stencil_) stencil_->setOnStage(false);
    stencil_ = stencil;
    if (stencil_) stencil_->setOnStage(onStage());
}

void ClipNode::onEnter() {
    Node::onEnter();
    if (stencil_) stencil_->setOnStage(true);
}

void ClipNode::onExit() {
    if (stencil_) stencil_->setOnStage(false);
    Node::onExit();
}

void ClipNode::visit(const Transform& parentModelView) {
    if (!visible() || !stencil_) return;
    // The first mask needs `modelView()` before `Node::visit` runs.
    setUpForDrawing(parentModelView);
    auto& renderer = Renderer::get();
    const auto drawMask = [&](Renderer::Mask change) {
        renderer.beginMask(change, threshold_);
        stencil_->visit(modelView());
        renderer.endMask();
    };
    drawMask(Renderer::Mask::add);
    Node::visit(parentModelView);
    drawMask(Renderer::Mask::remove);
}

}  // namespace engine
