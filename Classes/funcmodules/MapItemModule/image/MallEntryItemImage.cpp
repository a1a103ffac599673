/*
 * Draws the gate by the state of its building work, and the mall behind it once it is open.
 * setImage picks the gate's picture, then rebuilds the mall's two parts from the prestige row, and
 * last updates the display of the work. The tips are opened by calls of their own and read the
 * item afresh.
 */
#include "Classes/funcmodules/MapItemModule/image/MallEntryItemImage.h"

#include "Classes/funcmodules/MapItemModule/MallEntryItem.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemTxtTip.h"
#include "Classes/funcmodules/MapItemModule/tip/LockTips.h"
#include "Classes/funcmodules/MapItemModule/tip/OptionTips.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Format.h"

using engine::Point;

namespace {

enum Part { mall, mallAni };
constexpr Point builders{0, 200}, overSign{-10, 80}, overSite{0, 160}, mallPlace{-2, 80}, mallAniPlace{0, 75};

const tagMallPrestige_Client* looksOf(const PelkoProtocol::SimpleMall& mall) {
    return config<MallConfigData>().GetMallPrestigeCfg(mall.bMallID, mall.bPrestigeLevel);
}

}  // namespace

MallEntryItem* MallEntryItemImage::item() {
    return static_cast<MallEntryItem*>(getBaseItem());
}

void MallEntryItemImage::setImage() {
    if (!item()) return;
    const MallItemStatus status = item()->getMallItemState();
    // Indexed by the status's number, so a change in the order of MallItemStatus needs the same
    // change here.
    constexpr const char* states[]{"", "invalid", "toopen", "building", ""};
    setMainImage(picturePath("building", states[status]));
    _setMallImage();
    showWork(status == MALL_BUILDING, builders);
}

void MallEntryItemImage::_setMallImage() {
    const auto* looks = item()->getMallItemState() == MALL_IS_OPEN ? looksOf(item()->getMallItemInfo()) : nullptr;
    // Both parts go first, so a mall that is not open, or whose new row has no animation, keeps
    // nothing of its former look.
    removePart(mall);
    removePart(mallAni);
    if (!looks) return;
    // The table's offsets are subtracted: iPicX 30 and iPicY 10 put the picture at {-32, 70}.
    showPart(mall, 0, engine::formatText("building/%d_0.png", {looks->dwPicID}),
             mallPlace - Point{static_cast<float>(looks->iPicX), static_cast<float>(looks->iPicY)});
    if (!looks->dwAniRes) return;
    const std::string name = engine::formatText("%d_0", {looks->dwAniRes});
    playPart(mallAni, 1, "building/ani/" + name + "_AniConfig.plist", name,
             mallAniPlace - Point{static_cast<float>(looks->iAniX), static_cast<float>(looks->iAniY)},
             {1, static_cast<unsigned>(looks->iAniBlend)});
}

void MallEntryItemImage::showItemTextTip() {
    const int id = item()->getMallItemInfo().bMallID;
    const auto* row = ::config<MallConfigData>().GetMallCfgByID(id);
    if (!row) return;
    MallEntryItemTxtTip* tip = MallEntryItemTxtTip::getInstance();
    tip->show(id, neededForMall(*row));
    openTip(tip, overSign);
}

void MallEntryItemImage::showItemBtnTip() {
    MallEntryItemBtnTip* tip = MallEntryItemBtnTip::getInstance();
    tip->show(item()->getMallItemInfo());
    openTip(tip, item()->getMallItemState() == MALL_BUILDING ? overSite : overSign);
}
