#pragma once

#include <string>
#include <string_view>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/core/Layer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// What is worth knowing of one item: its picture in a holder, how many, and some facts. Each class of items has a
// page of its own, which names its layout, its holder and its facts.
class BaseNewItemPage : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    bool init();

    virtual void SetData(int itemId, int count) = 0;
    virtual void SetInfoGroupVisible(bool visible);
    using Layer::setVisible;  // beside the one below

protected:
    virtual void _initUI();
    virtual engine::Sprite* createPicture() { return engine::Sprite::create(); }

    // Enlarges the picture to `maximum` times its own size at most. Without the file the place stays empty.
    bool showPicture(std::string_view path, float maximum = 1.5f);

    // A layout may lack a node.
    static void setText(engine::Label* label, std::string_view text) {
        if (label) label->setText(text);
    }
    static void setNumber(engine::Label* label, int number) { setText(label, std::to_string(number)); }
    static void setVisible(engine::Node* node, bool visible) {
        if (node) node->setVisible(visible);
    }

    engine::Weak<engine::Node> pictureHolder;  // each layout has its own name for it
    engine::Weak<engine::Node> infoGroup;
    engine::Weak<engine::Label> tfNumber;
    engine::Weak<engine::Sprite> picture;
};
