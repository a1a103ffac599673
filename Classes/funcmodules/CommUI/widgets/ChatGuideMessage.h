#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/core/Layer.h"

// A bubble with a text: it explains something of the chat beside its place. Others have a look of their own.
class cQuestChatWorldGuideMsg : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static cQuestChatWorldGuideMsg* create() { return engine::make<cQuestChatWorldGuideMsg>(); }
    bool init();
    void setData(std::string_view text) { tf->setText(text); }

private:
    engine::Weak<engine::Label> tf;
};
