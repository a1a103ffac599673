#include "Classes/framework/UIComponent/LayoutUI.h"

#include "Classes/framework/UIComponent/LayoutBinding.h"

LayoutUI* LayoutUiUtil::CreateLayoutSkin(std::string_view rootClass, std::string_view file,
                                         engine::Object* owner) {
    return static_cast<LayoutUI*>(engine::LayoutReader::load(rootClass, file, owner, &LayoutUI::make));
}

LayoutUI* LayoutUiUtil::CreateLayoutSkin(const LayoutBinding& binding, engine::Object* owner) {
    LayoutUI* root = CreateLayoutSkin(binding.rootClass, binding.file, owner);
    binding.fillGaps(owner, root);
    return root;
}
