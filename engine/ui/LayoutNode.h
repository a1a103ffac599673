#pragma once

#include "engine/ui/LayoutForm.h"

// The single nodes of a layout's tree.
namespace engine {

// Makes a node, but doesn't place it or make its children.
Node* makeNode(const NodeForm& form, const NodeForm& parent, Size parentSize);
// What the layout says about the root, which its loader has made.
void prepareRoot(Node& root, const NodeForm& form);

// In the middle of its parent, unless the layout ties it to an edge or gives its position.
void placeNode(Node& node, const NodeForm& form, Size parentSize);
// Puts the children of a row or column one after the other, and gives it their size. In the other direction each
// child keeps its own place.
void arrangeNodes(Node& line, const NodeForm& form, const std::vector<Node*>& children);

}  // namespace engine
