#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/ui/ProgressBar.h"

namespace PelkoProtocol {
struct GuildDetailInfo;
}

std::string cityOfGuild(int areaId);

// Two pages tell what a guild is: one about the player's own, one about that on screen.
class GuildPage : public AbstractDialog {
protected:
    static const LayoutBinding members;
    void _initUI() override;
    void showFacts(const PelkoProtocol::GuildDetailInfo& guild);

    engine::Weak<engine::Node> contentGroup;
    engine::Weak<engine::Button> btnHelp;

private:
    engine::Weak<engine::Node> avatarHolder, barGroupHolder;
    engine::Weak<engine::Label> tfGuildName, tfGuildInfo, tfCity, tfIdNumber, tfLevel, tfMemberNum, tfWeekAct,
        tfDailyExp, tfExpBar;
    engine::Weak<engine::Sprite> levelExpBar;
    engine::Weak<engine::ProgressBar> bar_;
    PlayerFace picture_;
};
