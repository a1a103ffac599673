/*
 * Loads a layout file into a tree for its owner and then passes that tree to the owner's binding
 * table.
 */
#include "Classes/framework/UIComponent/LayoutUI.h"

#include "Classes/framework/UIComponent/LayoutBinding.h"

LayoutUI* LayoutUiUtil::CreateLayoutSkin(std::string_view rootClass, std::string_view file,
                                         engine::Object* owner) {
    auto* const root = static_cast<LayoutUI*>(engine::LayoutReader::load(rootClass, file, owner, &LayoutUI::make));
    const auto* const wishes = dynamic_cast<const LayoutOwner*>(owner);
    // An owner that is null or no LayoutOwner makes the cast null, and this step is skipped.
    if (wishes) wishes->layoutBinding().fillGaps(file, owner, root);
    return root;
}

LayoutUI* LayoutUiUtil::CreateLayoutSkin(const LayoutBinding& binding, engine::Object* owner) {
    return CreateLayoutSkin(binding.rootClass, binding.file, owner);
}
