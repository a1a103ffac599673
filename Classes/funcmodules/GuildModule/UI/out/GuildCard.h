#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/GuildModule/GuildData.h"
#include "Classes/middle/headMgr/PlayerFace.h"

// A guild in a list. A player without a guild can apply to it, and everybody can visit it, if need be with its
// password.
class GuildCard : public LayoutCell {
public:
    explicit GuildCard(const LayoutBinding& binding) : LayoutCell(binding) {}

protected:
    static const LayoutBinding members;
    void showGuild(const GuildRankData& row);
    const PelkoProtocol::GuildDetailInfo& guild() const { return guild_; }

private:
    void pressVisit();
    void pressApplication();
    void pressEnter();

    engine::Weak<engine::Node> avatarHolder, btnVisit, btnApplication, selfGroup;
    engine::Weak<engine::Label> tfName, tfGuildLevel;
    PlayerFace picture_;
    PelkoProtocol::GuildDetailInfo guild_;
};
