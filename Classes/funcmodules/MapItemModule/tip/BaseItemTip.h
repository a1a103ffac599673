#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/draw/Sprite.h"

// One balloon of a `TopTip`: a layout, and what is filled into it.
class BaseItemTip : public engine::Sprite, public LayoutOwner {
public:
    // Makes a balloon that has nothing to fill in.
    static BaseItemTip* create(const LayoutBinding& layout, engine::Size size) {
        return make<BaseItemTip>(layout, size);
    }
    const LayoutBinding& layoutBinding() const override { return *layout_; }

    virtual void UpdateView(int /*value*/, uint64_t /*uid*/, int /*count*/, int /*kind*/) {}
    virtual void UpdateView(bool /*flag*/) {}
    void PlayAniIn() {
        if (skin_) skin_->run("in");
    }
    engine::Size GetSize() const { return size_; }

protected:
    template <class Tip>
    static Tip* make(const LayoutBinding& layout, engine::Size size) {
        Tip* tip = engine::make<Tip>();
        tip->_createLayoutSkin(layout, size);
        return tip;
    }

private:
    void _createLayoutSkin(const LayoutBinding& layout, engine::Size size);

    const LayoutBinding* layout_ = nullptr;
    engine::Weak<LayoutUI> skin_;
    engine::Size size_;
};
