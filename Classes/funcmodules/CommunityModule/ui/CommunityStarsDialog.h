/*
 * Declares the voting window. The buttons for left and right share vote and openProfile, which
 * take the side as an index into the current page's pair.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/ui/Button.h"

// A question and two who could be the answer: the player votes for one of them.
class CommunityStarsDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CommunityStarsDialog; }
    void UpdateDialog();

protected:
    void _beforeShow() override;
    void _afterClose() override;

private:
    // The default argument lets UpdateDialog call it directly, while the event system passes an
    // object.
    void showGenders(engine::Object* = nullptr);
    void vote(size_t candidate);
    void openProfile(size_t candidate);
    void pressPrev();
    void pressNext();
    void pressVote1() { vote(0); }
    void pressVote2() { vote(1); }
    void pressLeft() { openProfile(0); }
    void pressRight() { openProfile(1); }
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> btnHelp, signUpGroup, selectGroup, btnPrev, btnNext;
    engine::Weak<engine::Label> tfContent;
    engine::Weak<engine::Button> btnVote1, btnVote2;
    // Names ending in 1 for the avatar and VIP frame belong to the right candidate, but for the
    // ticks and vote buttons 1 is the left and 2 the right.
    engine::Weak<engine::Node> avatarHolder, vipShellHolder, iconSelectOk1, iconLeftFemale, iconLeftMale,
        avatarHolder1, vipShellHolder1, iconSelectOk2, iconRightFemale, iconRightMale;
    PlayerFace left_, right_;
};
