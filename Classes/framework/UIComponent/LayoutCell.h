#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/ui/TableView.h"

// A list's cell that is built from a layout file, with a binding table of its own:
//     class StorageItem : public LayoutCell {
//     public:
//         static const LayoutBinding layout;
//         StorageItem() : LayoutCell(layout) {}
class LayoutCell : public engine::TableCell, public LayoutOwner {
public:
    explicit LayoutCell(const LayoutBinding& binding) : binding_(binding) {}
    bool init();

    const LayoutBinding& layoutBinding() const override { return binding_; }
    LayoutUI* getLayoutRoot() const { return layoutRoot_; }

private:
    const LayoutBinding& binding_;
    engine::Ref<LayoutUI> layoutRoot_;
};
