/*
 * Declares the card of another player, which is driven from outside by an id and then by a
 * profile. `setUid()` says whose card it is, `setData()` fills it from the fetched answer, and
 * `UpdateBlack()` redraws only what depends on the friend and black lists.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/funcmodules/PersonalModule/UI/VoiceIntroduction.h"
#include "Classes/middle/headMgr/PlayerFace.h"

// The card of any other player: who he is, a way into his town, and the black list.
class StrangerInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::StrangerInfoDialog; }

    virtual uint64_t getUid() { return uid_; }
    virtual void setUid(uint64_t uid);
    void setData(const PelkoProtocol::FetchPersonRsp& profile);
    // To be called when the friend or black list has changed while the card is open.
    void UpdateBlack();

protected:
    void _beforeShow() override;
    void fetch() override;
    void _beforeClose() override;

private:
    void showWhoHeIs();
    void _onPressVisit();
    void _onPressBlack();
    void _onPressNoBlack();
    void _onPressPlayVoice() { introduction_.play(); }
    void _onPressStopVoice() { introduction_.stop(); }

    engine::Weak<engine::Label> tfContent, tfName, tfLocation;
    engine::Weak<engine::Node> avatarHolder, vipShellHolder, avatarNpcHolder, charmTitleHolder;
    engine::Weak<engine::Label> level, tfToday, tfAll, tfBoth, tfFans, tfProsp, tfMetalValue, tfVoicePlayTime;
    engine::Weak<engine::Node> iconBoy, iconGirl, iconFriend, iconNoFriend, btnVisit, btnBlack, btnNoBlack,
        voiceGroup, btnVoicePlay, btnVoiceStop;
    PlayerFace face_;
    // Gets its nodes and its recording in `setData()`. Until then `play()` and `stop()` do
    // nothing.
    VoiceIntroduction introduction_;
    // 0 until the first `setUid()`.
    uint64_t uid_ = 0;
};
