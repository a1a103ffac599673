/*
 * Fills a dialog with the gold a player has just taken and lets him tell one friend about it.
 * `showDialog` keeps the rank and the fee in fields and `_beforeShow` reads them back, so both
 * have to be set before `show`. The rank picks the wording from the parking table, while the fee
 * supplies the number.
 */
#include "Classes/funcmodules/MapItemModule/parking/StealGoldSuccessDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/ParkingConfigData.h"
#include "engine/core/Format.h"

using engine::formatText;

const LayoutBinding StealGoldSuccessDialog::layout{
    "panelParkingStealLayer",
    "UI/Panel/panelLevelUp/panelParkingSteal.ccbi",
    {member<&StealGoldSuccessDialog::tf1>("tf1"), member<&StealGoldSuccessDialog::tf2>("tf2"),
     member<&StealGoldSuccessDialog::tfValue>("tfValue"), member<&StealGoldSuccessDialog::btnTell>("btnTell")},
    {button<&StealGoldSuccessDialog::pressTell>("pressTell")},
    &ShareDialog::layout};

void StealGoldSuccessDialog::showDialog(int rank, int fee) {
    rank_ = rank;
    fee_ = fee;
    show(true);
}

void StealGoldSuccessDialog::_beforeShow() {
    ShareDialog::_beforeShow();
    // A fee of 250 reads "+250".
    tfValue->setText(formatText("+%d", {fee_}));
    // The button is there only for an app friend, and `pressTell` addresses the same current uid.
    btnTell->setVisible(friends()->IsAppFriend(DataManager::getInstance()->getCurrentUid()));
    const auto* row = config<ParkingConfigData>().getStealConfigByRank(rank_);
    // Without a row for the rank both labels are emptied, so that no text from an earlier theft is
    // left.
    tf1->setText(row ? row->szTitle : "");
    tf2->setText(row ? formatText(row->szFormat, {fee_}) : "");
}

void StealGoldSuccessDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/StealMoney.mp3");
}

std::string StealGoldSuccessDialog::sharedText() const {
    return PelkoUtil::getNameByItemID(BASEINFO_TYPE_GOLD);
}

void StealGoldSuccessDialog::pressTell() {
    constexpr int feedOfTheft = 15;
    ShareMgr::GetInstance()->ShareToOneFriend(feedOfTheft, DataManager::getInstance()->getCurrentUid(), nullptr,
                                              "");
}
