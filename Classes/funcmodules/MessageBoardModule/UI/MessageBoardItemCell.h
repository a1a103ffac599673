#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoard.records.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// A message of a board. What its owner writes stands on the right side, what others write on the left.
class MessageBoardItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    MessageBoardItemCell() : LayoutCell(layout) {}

    void setData(const PelkoProtocol::MessageBoard& message);

private:
    // The nodes that the layout has once for the left side and once for the right.
    struct Side {
        engine::Node *avatar, *vipShell, *btnDel, *voiceGroup, *newIcon;
        engine::Label* comments;
        engine::NineSlice* bar;
        engine::Label* duration;
        engine::Button* btnPlay;
        std::array<engine::Node*, 3> speaker;
    };
    Side side() const;
    engine::Label* showInfo();  // shows time and kind; returns the label for the name
    void showVoice();
    bool isPlaying() const;
    void animate();
    void nextStep();
    void showStep(int step);  // which of the speaker's pictures shows: 0 to 2, 3 for none

    void pressDel();
    void pressIcon();
    void pressReply();
    void pressVoicePlay();

    engine::Weak<engine::Node> self, avatarHolder_self, vipShellHolder, btnDel_self, other, avatarHolder_other,
        vipShellHolderOther, btnDel_other, btnReply, normalInfo, privateInfo, iconLock, infoSecret;
    engine::Weak<engine::Label> tfComments_self, tfComments_other, tfName_self, tfName_normal, tfName_private,
        tfTime_self, tfTime_normal, tfTime_private;

    engine::Weak<engine::Node> voiceSelfGroup, voiceOtherGroup, voiceSelfNewIcon, voiceOtherNewIcon;
    engine::Weak<engine::NineSlice> voiceSelfBar, voiceOtherBar;
    engine::Weak<engine::Label> tfVoiceSelfTime, tfVoiceOtherTime;
    engine::Weak<engine::Button> btnVoiceSelfPlay, btnVoiceOtherPlay;
    engine::Weak<engine::Node> iconVoice1_self, iconVoice2_self, iconVoice3_self, iconVoice1_other,
        iconVoice2_other, iconVoice3_other;

    PelkoProtocol::MessageBoard message_;
    PlayerFace faces_[2];
    bool isByOwner_ = false;
    int step_ = 0;
};
