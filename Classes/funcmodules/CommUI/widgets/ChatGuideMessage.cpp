/*
 * Builds the bubble from its layout: `init` sets up the base layer first, then the skin, and fails
 * if either does.
 */
#include "Classes/funcmodules/CommUI/widgets/ChatGuideMessage.h"

const LayoutBinding cQuestChatWorldGuideMsg::layout{
    "panelNewLayer", "UI/Panel/panelNew/panelNew2.ccbi", {member<&cQuestChatWorldGuideMsg::tf>("tf")}, {}};

bool cQuestChatWorldGuideMsg::init() {
    LayoutUI* const root = Layer::init() ? LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this) : nullptr;
    if (root) addChild(root);
    return root;
}
