#pragma once

#include <deque>
#include <vector>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "engine/core/Layer.h"

class RunningText;

// What the server announces runs through a banner of the town's HUD, one notice after the other.
class ChatSystemNotice : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static ChatSystemNotice* create() { return engine::make<ChatSystemNotice>(); }
    bool init();

    using Notice = std::vector<ChatSystemDataItem>;
    void pushNotice(Notice notice);
    void resumeNotice();  // goes on where it stopped when the scene changed
    void reset();

    void onEnter() override;
    void onExit() override;
    void onFrame(float seconds) override;

private:
    void doNotice();
    void addLayer();
    void fillNames(engine::Object*);
    void updateUIChatText();

    engine::Weak<engine::Node> lyHolder;
    engine::Weak<RunningText> line_;
    std::deque<Notice> notices_;
    int passesLeft_ = 0;
};
