#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// A text beside something that was pressed, in a balloon that goes at the next touch anywhere. One object for all:
//     DefaultTip::getInstance()->show(text, btnHelp, 304, engine::Align::left, -20);
// This one hangs below its anchor. A null anchor leaves it where it last was.
class DefaultTip : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static DefaultTip* getInstance();
    DefaultTip();
    bool init();

    // `offset` moves the text up within the balloon: -20 puts it into the middle of a balloon below its anchor, 30
    // into the middle of one above. If the window has no room on the balloon's side of the anchor, it hangs on the
    // other side.
    void show(std::string_view text, engine::Node* anchor, float width, engine::Align align, float offset);
    // Hangs the balloon from a point of the tip layer. Near the window's edge the balloon moves inwards, but its
    // tail stays. Tips without one move as a whole.
    void hangFrom(engine::Point place);
    void close();
    void onEnter() override;
    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch* touch) override;

protected:
    // The part of the tip that points at the anchor, and how far that is from the anchor's middle, in its sizes.
    virtual engine::Point balloonAnchor() const { return {0.5f, 1}; }
    virtual engine::Point distance(engine::Size anchor) const { return {0, -anchor.height / 2}; }
    virtual bool keepsWidth() const { return false; }  // whether the layout's width stays, whatever `show` is told
    virtual float middle() const { return -20; }       // the `offset` that puts the text there
    virtual bool hasTail() const { return true; }
    virtual DefaultTip* otherSide() const;
    virtual void _beforeShow();
    virtual void _afterClose();

    void showAt(engine::Node* anchor);

    engine::Weak<engine::TextLabel> infoTf;
    engine::Weak<engine::NineSlice> bg;

private:
    engine::Point placeBeside(engine::Node* anchor) const;
    bool hasRoomBeside(engine::Node* anchor) const;
    void fill(std::string_view text, float width, engine::Align align, float offset);
    void onAniClose();

    engine::Ref<LayoutUI> layoutRoot_;
    engine::Weak<engine::Node> holder_;
    engine::Point balloon_;  // the layout's place
    bool closing_ = false;
};

// A tip that hangs to the right of its anchor.
class DefaultTipR : public DefaultTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static DefaultTipR* getInstance();

protected:
    bool keepsWidth() const override { return true; }
    DefaultTip* otherSide() const override;
};

// Stands above its anchor.
class DefaultTipDown : public DefaultTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static DefaultTipDown* getInstance();

protected:
    engine::Point balloonAnchor() const override { return {0.5f, 0}; }
    engine::Point distance(engine::Size anchor) const override { return {0, anchor.height / 2}; }
    float middle() const override { return 30; }
    DefaultTip* otherSide() const override { return DefaultTip::getInstance(); }
};

// Above its anchor, to the right.
class DefaultTipDownR : public DefaultTipDown {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static DefaultTipDownR* getInstance();

protected:
    bool keepsWidth() const override { return true; }
    DefaultTip* otherSide() const override { return DefaultTipR::getInstance(); }
};

// Above its anchor, to the left.
class DefaultTipLUp : public DefaultTipDown {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static DefaultTipLUp* getInstance();

protected:
    bool keepsWidth() const override { return true; }
};
