#include "Classes/funcmodules/GuideModule/questGuide/ChatGuideMessage.h"

const LayoutBinding cQuestChatWorldGuideMsg::layout{
    "panelNewLayer", "UI/Panel/panelNew/panelNew2.ccbi", {member<&cQuestChatWorldGuideMsg::tf>("tf")}, {}};

bool cQuestChatWorldGuideMsg::init() {
    LayoutUI* const root = Layer::init() ? LayoutUiUtil::CreateLayoutSkin(layout, this) : nullptr;
    if (root) addChild(root);
    return root;
}
