#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/funcmodules/PersonalModule/UI/VoiceIntroduction.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

struct AllMedals;

namespace PelkoProtocol {
struct MessageBoard;
}

class MedalTable;
class MessageBoardTableView;
class PhotoTableView;
class StageDancerItem;
class VisitorTableView;

// What the player's own profile and a friend's have in common: who he is, and behind three tabs his photos and
// visitors, his message board and his medals.
class ProfileDialog : public AbstractDialog {
public:
    static const LayoutBinding parts;
    ProfileDialog();
    ~ProfileDialog() override;

    void showDialog(bool show, int tab);  // PersonalMgr::Tab
    virtual uint64_t getUid() = 0;
    void fetch() override;
    void fetchAnew() override;
    void setData(const PelkoProtocol::FetchPersonRsp& profile);
    void updateVoiceInfo(std::string_view info);
    bool showsBoard() const;
    virtual void setMsbData(const std::vector<PelkoProtocol::MessageBoard>& messages);
    void refreshBoard();
    void updateVoiceMsgNewFlag(int index, int flag);
    void setMedalData(const AllMedals& medals);
    void refreshTableViewOffsetY();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;
    virtual void updateUI();
    virtual void showIntroduction();
    virtual void pageOpened(int) {}
    virtual int medalValue() = 0;
    virtual int charmLevel() const { return static_cast<int>(profile().dwGlamourLevel); }
    virtual void medalTableMade(MedalTable&) {}
    const PelkoProtocol::FetchPersonRsp& profile() const { return profile_; }
    int page() const { return tabs_.selected(); }
    VoiceIntroduction& introduction() { return introduction_; }

    engine::Weak<engine::Node> metalMenuGroup, btnSetting, btnDelMessage, btnLumoOpen, btnVip, iconMetalNew;
    engine::Weak<engine::Label> level, tfMetalValue, tfMetalNum, tfName, tfDescription, tfLocation;
    engine::Weak<MedalTable> medals_;
    std::optional<float> medalOffset_;  // how far the medals were scrolled

private:
    void showCharm();
    void makeFigure();
    void removeFigure();
    void openPage(int page);
    void fetchPage();
    void _onMenuItemClick(engine::Node* sender);
    void _onPressHelp();
    void _onPressCharmTip(engine::Node* sender, unsigned event);
    void _onPressLumoOpenSuper();
    void _onPressPlayVoice() { introduction_.play(); }
    void _onPressStopVoice() { introduction_.stop(); }

    engine::Weak<engine::Node> menu, photo, message, metalGroup, msgBtns, avatarHolder, avatarNPCHolder,
        photoListRect, visitorListRect, commentsListRect, metalHolder, charmTitleHolder, communityTitleHolder,
        iconBoy, iconGirl, noMessageInfo, noVisitorInfo, sorelVipIcon, LumoMemIconGroup, iconLumoMem,
        iconLumoSuper, voiceGroup, btnVoicePlay, btnVoiceStop;
    engine::Weak<engine::Label> tfToday, tfAll, tfBoth, tfFans, tfCharm, tfVoicePlayTime;
    engine::Weak<engine::Sprite> barCharm;

    Tabs tabs_;
    PlayerFace face_;
    VoiceIntroduction introduction_;
    engine::Ref<StageDancerItem> figure_;
    engine::Weak<engine::ProgressBar> charm_;
    engine::Weak<VisitorTableView> visitors_;
    engine::Weak<PhotoTableView> photos_;
    engine::Weak<MessageBoardTableView> board_;
    PelkoProtocol::FetchPersonRsp profile_;
};
