#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/core/Layer.h"

// A bubble that explains something of the chat and stands beside it. Derived bubbles have layouts of their own.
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
