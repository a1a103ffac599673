/*
 * Declares the guild scene's HUD: refreshes, setters for single marks, places where other effects
 * can start, and the balloons for gains. It owns the money display, the charm icon and the guild
 * picture, and refers only weakly to the layout's nodes. init() must come first, since the
 * refreshes rely on what it makes.
 */
#pragma once

#include "Classes/funcmodules/MainUIModule/FloatTips.h"
#include "Classes/funcmodules/MainUIModule/HudLayer.h"
#include "Classes/funcmodules/MainUIModule/MoneyUI.h"

class CharmLevelIcon;
class GuildFloatTipDown;
class GuildFloatTipUp;
class HeadIcon;

// The HUD of the guild scene. The guild module makes one, puts it on screen and refreshes it.
class GuildMainUI : public HudLayer {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static GuildMainUI* create() { return engine::make<GuildMainUI>(); }
    GuildMainUI();
    ~GuildMainUI() override;
    bool init();
    void addListener();
    void removeListener() {}
    bool isShowing() const;

    void UpdateGuildMainUI();            // everything
    void UpdatePartUI(engine::Object*);  // what depends on the player's own attributes and on the guild's data
    void UpdatePeopleNum();

    void SetBtnNoticeNew(bool isNew);
    void SetGuildBoardReward(bool hasReward);
    void SetRewardTaskGet(bool canCollect);
    void SetGuildBoardNewMsg(bool isNew);
    void SetGuildSailNew(bool isNew);

    // Places in the world; (0, 0) for what is not there.
    engine::Point GetPosGlamour() const;
    engine::Point getGuildSailPos() const;
    engine::Point GetBaseAttrBtnPosByType(int type) const;
    engine::Point GetBackHomeBtnPos() const;

    void floatTips(int type, int amount);
    // These four are defined in the .cpp, because turning a balloon pointer into a Node pointer
    // needs the full class, and this header only forward-declares it.
    void addFloatUp(GuildFloatTipUp* tip);
    void removeFloatUp(GuildFloatTipUp* tip);
    void addFloatDown(GuildFloatTipDown* tip);
    void removeFloatDown(GuildFloatTipDown* tip);
    // The list is emptied before the balloons are detached, so one that calls removeFloatUp() or
    // removeFloatDown() on its way out does not disturb the loop.
    void removeFloatTip() { floatTips_.removeAll(); }

    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch*) override { return true; }

private:
    void _updateGuildSailBtn();
    void _updateGuildClothBtn();
    void _onRoleLevelChange(engine::Object*) { _updateGuildSailBtn(); }
    void _sendMsg(engine::Object* payload);
    void _onBtnNoticeNew(engine::Object* payload);

    void _onHome();
    void _onJoin();
    void _onNotice();
    void _onFlower();
    void _onApplyInfo();
    void _onAvatar();
    void _pressBoard();
    void _onPressCharm();
    void _onPressQuest();
    void _onPressSail();
    void _onPressRewardTask();
    void _onPressGuildBoss();
    void _onPressGuidCloth();

    engine::Weak<engine::Sprite> guildInfoGroup, subBoardGroup, guildSailGroup, cloth;
    engine::Weak<engine::Sprite> iconNew_message, iconNew_flower, iconNew_application, iconNew_guildSail,
        iconBoardNew, iconRewardsQuestGetPublish, iconRewardsQuestNew, iconRewardsQuestGet;
    engine::Weak<engine::Node> avatarHolder, messageGroup, applicationGroup, charmHolder, rewardsQuestGroup,
        questGroup, bossGroup, baseValueHolder;
    engine::Weak<engine::Label> tfName, prosperity, tfLevel, tfOnlineNum, tfGuestNum, tfCharm;
    engine::Weak<engine::Control> btnApp, btnApplication, btnCharmTip;

    // Made in init(), whereas charm_ and picture_ stay null until a refresh first needs them.
    engine::Ref<MoneyUI> money_;
    engine::Ref<CharmLevelIcon> charm_;
    engine::Ref<HeadIcon> picture_;
    FloatTips floatTips_;
    // Outlives the time off screen: events and SetBtnNoticeNew() write it, and UpdateGuildMainUI()
    // turns it into the icon.
    bool hasNotice_ = false;
};
