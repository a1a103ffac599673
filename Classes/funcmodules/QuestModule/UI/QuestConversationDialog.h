#pragma once

#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "data/tables/Quests.records.h"
#include "engine/draw/Sprite.h"

class UINpc;

// Up to two townspeople talk, one on the left and one on the right; each tap brings the next line.
class QuestConversationDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::QuestConversationDialog; }

    void setQuestID(int questId);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;
    void forgetAnswer() override;

private:
    static const LayoutBinding window, leftNpc, rightNpc, leftChat, rightChat;
    // Where somebody stands and speaks.
    struct Side {
        engine::Weak<LayoutUI> figure, bubble;
        engine::Weak<UINpc> npc;
        engine::Weak<engine::Sprite> name;
        int shownId = 0;  // 0 for nobody
    };
    enum { right = 0, left = 1, nobody = -1 };  // as the lines' `bSide`

    bool isOver() const { return line_ >= lines_.size(); }
    void block(int milliseconds);
    void begin();
    void _playNextChat();
    void _checkIfCanTalk();
    bool _npcMoveIfNecessary();
    void _npcInAni(int id, int side);
    void _npcOutAni(int side);
    void move(int side, std::string_view timeline);
    template <int side>
    void moved();
    void _setChatContent();
    void hideBubble();
    void _endTalk();
    void _onPress();
    void _onSkip();

    engine::Weak<engine::Node> npcHolder, leftChatHolder, rightChatHolder, leftNpcLayer, rightNpcLayer,
        leftNpcNameHolder, rightNpcNameHolder;
    engine::Weak<engine::Label> leftContent, rightContent;

    std::vector<tagQuestDialog_Client> lines_;
    size_t line_ = 0;
    Side sides_[2];
    int speaker_ = nobody;  // whose bubble is shown
    int moving_ = nobody;   // who comes or goes
    bool hasBegun_ = false;
    int64_t blockedUntil_ = 0;
};
