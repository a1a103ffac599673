#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"

#include "Classes/funcmodules/MapItemModule/tip/ItemTips.h"
#include "Classes/funcmodules/MapItemModule/tip/PlayerItemTips.h"

namespace {

LayoutBinding plain(const char* rootClass, const char* file) {
    return {rootClass, file, {}, {}};
}

const LayoutBinding HeartItemTip =
    plain("friendBalloonTip_heartLayer", "UI/InnerGame/Ballon/buildingBalloonTip_heart.ccbi");
const LayoutBinding HelpItemTip =
    plain("buildingBalloonTip_helpLayer", "UI/InnerGame/Ballon/buildingBalloonTip_help.ccbi");
const LayoutBinding ParkItemTip = plain("parkingTipsLayer", "UI/InnerGame/Ballon/parkingTips.ccbi");
const LayoutBinding StealParkItemTip = plain("parkingStealTipsLayer", "UI/InnerGame/Ballon/parkingStealTips.ccbi");
const LayoutBinding MoorItemTip = plain("moorTipsLayer", "UI/InnerGame/Ballon/moorTips.ccbi");
const LayoutBinding PlaneItemTip = plain("planeTipsLayer", "UI/InnerGame/Ballon/planeTips.ccbi");
const LayoutBinding GuildRoleItemTip =
    plain("guildBallonTip_closeActionLayer", "UI/InnerGame/Ballon/guildBallonTip_closeAction.ccbi");
const LayoutBinding waterMoneyTree = plain("guild_tree_waterLayer", "UI/InnerGame/Ballon/guild_tree_water.ccbi");
const LayoutBinding takeRedPacket = plain("guild_tree_getRPLayer", "UI/InnerGame/Ballon/guild_tree_getRP.ccbi");

BaseItemTip* _getItemTipByType(int style) {
    switch (style) {
        case 1:
        case 2:
            return ProduceItemTip::create();
        case 3:
        case 21:
        case 22:
            return PlayerIconAndTextTip::create();
        case 4:
        case 5:
        case 6:
        case 8:
        case 9:
        case 17:
        case 28:
        case 29:
        case 31:
        case 32:
        case 33:
        case 34:
            return PlayerIconTip::create();
        case 7:
            return BaseItemTip::create(StealParkItemTip, {97, 118});
        case 10:
            return BaseItemTip::create(waterMoneyTree, {115, 115});
        case 11:
            return BaseItemTip::create(takeRedPacket, {115, 115});
        case 12:
            return BaseItemTip::create(GuildRoleItemTip, {97, 118});
        case 14:
        case 16:
        case 18:
            return LockItemTip::createPortItemTip(style);
        case 15:
        case 19:
            return SailPlayerIconAndTextTip::create();
        case 20:
            return BaseItemTip::create(HelpItemTip, {95, 95});
        case 23:
            return BaseItemTip::create(HeartItemTip, {95, 95});
        case 24:
            return NPCItemTip::create();
        case 25:
            return LockItemTip::createDancerItemTip();
        case 26:
            return BaseItemTip::create(ParkItemTip, {97, 105});
        case 27:
            return BaseItemTip::create(MoorItemTip, {97, 105});
        case 30:
            return BaseItemTip::create(PlaneItemTip, {97, 105});
        case 35:
        case 36:
        case 37:
            return TourItemTip::create(style);
        default:
            return nullptr;
    }
}

// The balloons tell some styles apart by themselves.
int kindOf(int style) {
    switch (style) {
        case 4:
        case 22:
            return 1;
        case 6:
        case 8:
        case 9:
        case 15:
        case 17:
        case 19:
        case 28:
        case 29:
        case 31:
        case 32:
        case 33:
        case 34:
            return style;
        default:
            return 0;
    }
}

}  // namespace

void TopTip::Show(int style, engine::Node* owner, int value, uint64_t uid, int count, bool flag) {
    Reset();
    removeFromParent();
    owner->addChild(this);
    balloon_ = _getItemTipByType(style);
    if (!balloon_) return;
    addChild(balloon_);
    const int kind = kindOf(style);
    if (style == 18 || style == 25) {
        balloon_->UpdateView(flag);
    } else {
        balloon_->UpdateView(value, uid, kind ? 0 : count, kind);
    }
    balloon_->PlayAniIn();
}

void TopTip::Reset() {
    if (balloon_) balloon_->removeFromParent();
    balloon_ = nullptr;
}

void TopTip::Close() {
    Reset();
    removeFromParent();
}

engine::Size TopTip::GetSize() {
    return balloon_ ? balloon_->GetSize() : engine::Size{};
}
