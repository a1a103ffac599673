#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/funcmodules/GuildModule/UI/inside/task/GuildTaskLists.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

// What the guild collects together. The player's own share brings him awards, the sum brings some to all.
class GuildTaskDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildTaskDialog; }

    void setCurrentTime(int now);    // the server's clock
    void updateTaskPageTableView();  // the tasks have come; the first one shows, or the one that he looks at
    void setData(const PelkoProtocol::GuildTaskOneInfo& task);
    void updataCurrentTaskInfo(int taskId);  // shows the task's progress, if the window shows that task
    void submitMaterial(int count);
    int getCurrentTaskID() const { return task_.iTaskId; }  // -1 for none
    int getPersonAwardLimit() const { return limit_; }      // what the last of the player's stages takes

protected:
    void _initUI() override;
    void fetchAnew() override;
    void _afterClose() override;

private:
    static constexpr PelkoProtocol::GuildTaskOneInfo none{.iTaskId = -1};

    void showMaterial();
    void showEnd();
    void _personAwardInfo();
    void _personProgress();
    void _allInfo();
    int claimable() const;  // the first stage that is reached and not claimed, or 0
    bool isClaimed(int stage) const;
    int64_t secondsLeft() const;
    void _onTimer();

    void selectTab(engine::Node* sender) { tabs_.select(sender); }
    void _onSubmit();
    void _onAward();
    void _showTaskMemberInfo();
    void _showGuildAllAwardList();
    void _pressHelp(engine::Node* sender, unsigned event);

    PelkoProtocol::GuildTaskOneInfo task_ = none;
    int64_t clockLead_ = 0;  // milliseconds by which the server's clock is ahead
    int64_t end_ = 0;        // when the task ends, by the server's clock in seconds; 0 if that is unknown
    Timer timer_;
    int limit_ = 0;

    Tabs tabs_;
    engine::Weak<GuildTaskTableView> tasks_;
    engine::Weak<GuildAwardTableView> personalAwards_, guildAwards_;
    engine::Weak<engine::ProgressBar> personalProgress_, guildProgress_;
    ItemIcon icon_;
    engine::Weak<engine::Node> menuHolder, iconHolder, btnWinHelp, personalGroup, personalBar_holder,
        personalBar_pointHolder, personalRewardsHolder, tfPersonalCurrentRewards, tfPersonalNextRewards,
        tfPersonalComplete, guildGroup, guildBar_holder, guildRewardsHolder;
    engine::Weak<engine::Label> tfName, tfNumLeft, tfLeftTime, tfPersonalBar, tfGuildBar, tfGuildBarProgress;
    engine::Weak<engine::Sprite> personalBar_bar, guildBar_bar;
    engine::Weak<engine::MenuItem> btnMenuPersonal, btnMenuGuild;
    engine::Weak<engine::Button> btnPeronalGetRewards;
};
