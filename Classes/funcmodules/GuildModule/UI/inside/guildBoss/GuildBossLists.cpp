#include "Classes/funcmodules/GuildModule/UI/inside/guildBoss/GuildBossLists.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/innergame/mall/GuildBossModule/MallGuildBossMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"

using PelkoProtocol::GuildBossMember;

// --- The malls.

using MallCell = GuildBossMallListItemCell;

const LayoutBinding MallCell::layout{
    "mallPanelBoss_leftMenuItem_layer",
    "mall/UI/Panel/PanelBoss/mallPanelBoss_leftMenuItem.ccbi",
    {member<&MallCell::menuIconHolder>("menuIconHolder"), member<&MallCell::tfIndex>("tfIndex"),
     member<&MallCell::btnMenu>("btnMenu"), member<&MallCell::iconLock>("iconLock")},
    {button<&MallCell::_pressIcon>("btnMenu")}};

void MallCell::setData(const OneMallBossBaseInfo& mall, bool isShown) {
    mallId_ = mall.mallId;
    btnMenu->setEnabled(!isShown);
    iconLock->setVisible(!mall.isBuilt);
    const auto* row = config<MallConfigData>().GetMallCfgByID(mallId_);
    if (!row) return;
    tfIndex->setText(std::to_string(mallId_));
    if (!icon_) {
        icon_ = engine::Sprite::create();
        menuIconHolder->addChild(icon_);
    }
    if (!icon_->setPicture(std::string("mall/icon/") + row->szPic)) icon_->setTexture(nullptr);
    PelkoUtil::fitInto(icon_, menuIconHolder->contentSize());
}

void MallCell::_pressIcon() {
    MallGuildBossMgr::GetInstance()->changeMallID(mallId_);
}

bool GuildBossMallListTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {102, 135}, .direction = engine::Direction::vertical, .grid = false});
}

void GuildBossMallListTableView::setData(std::vector<OneMallBossBaseInfo> malls, int shownMall) {
    malls_ = std::move(malls);
    shownMall_ = shownMall;
    refresh();
}

void GuildBossMallListTableView::fillCell(engine::TableCell* cell, int row) {
    const OneMallBossBaseInfo& mall = malls_[static_cast<size_t>(row)];
    static_cast<MallCell*>(cell)->setData(mall, mall.mallId == shownMall_);
}

// --- The members.

using MemberCell = GuildBossMemberItemCell;

const LayoutBinding MemberCell::layout{
    "mallPanelGuildBossItem_layer",
    "mall/UI/Panel/PanelBoss/mallPanelGuildBossItem.ccbi",
    {member<&MemberCell::tfNumber>("tfNumber"), member<&MemberCell::avatarHolder>("avatarHolder"),
     member<&MemberCell::vipShellHolder>("vipShellHolder")},
    {button<&MemberCell::_pressAvatar>("pressAvatar")}};

void MemberCell::setData(const GuildBossMember& member) {
    uid_ = member.ullUid;
    tfNumber->setText(std::to_string(member.iNumber));
    face_.show(uid_, {.head = avatarHolder, .vipFrame = vipShellHolder}, true);
}

void MemberCell::_pressAvatar() {
    PersonalMgr::getInstance()->ShowStrangerInfoDialog(true, uid_);
}

void GuildBossMemberTableView::setData(std::vector<GuildBossMember> members) {
    members_ = std::move(members);
    refresh();
}

void GuildBossMemberTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<MemberCell*>(cell)->setData(members_[static_cast<size_t>(row)]);
}
