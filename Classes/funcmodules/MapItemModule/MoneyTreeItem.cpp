/*
 * Handles taps on the guild's tree and plays its watering. A tap counts only in guild operation,
 * with the guide's consent, and while no animation or earlier click is under way. It then either
 * requests the red packet that can be had or opens the tree's dialog. Items come from a pool and
 * return there through passivate.
 */
#include "Classes/funcmodules/MapItemModule/MoneyTreeItem.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MoneyTreeItemImage.h"

namespace {

constexpr int treePage = 11;  // the page that introduces the tree

}  // namespace

ObjectPool<MoneyTreeItem>& MoneyTreeItem::m_gItemPool = *new ObjectPool<MoneyTreeItem>(0);

MoneyTreeItem* MoneyTreeItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void MoneyTreeItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void MoneyTreeItem::initController(int viewType) {
    makeImage(&MoneyTreeItemImage::create, viewType);
}

void MoneyTreeItem::onClick() {
    if (layers()->getOperationStatus() != OPERATION_GUILD || !getConfig()) return;
    GuideMgr* guide = GuideMgr::GetInstance();
    if (!guideAllows() || getIsOpAniPlaying() || isClicked()) return;
    if (guildScene()->CanGetHongBao()) {
        guilds()->SendHongbaoRecv();
    } else {
        guilds()->ShowGuildTreeDialog(true);
    }
    // Reached after either branch, but not when a check above has returned.
    guide->ShowVersionIntoPage(treePage, false);
}

void MoneyTreeItem::WaterCallBack() {
    // Only a dry tree with an image reacts; otherwise there is neither sound nor animation.
    if (status_ != PelkoProtocol::STATE_TREE_DRY || !getItemImage()) return;
    SoundManager::GetInstance()->PlayEffect("sound/WaterMoneyTree.mp3");
    getItemImage()->playOperateAni();
}
