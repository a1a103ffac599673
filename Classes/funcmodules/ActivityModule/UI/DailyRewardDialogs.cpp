/*
 * Draws the two daily reward panels, the logins in a row and the calendar of fourteen days, and
 * lets the player claim from them. Both fill their items from the configuration tables and take
 * the current day from ActivityMgr. Their common base sends the claim and closes the panel.
 * Exactly one side then ends the panel's turn in the queue of pop-ups: the panel when it closes
 * unclaimed, otherwise ActivityMgr once the claim has ended.
 */
#include "Classes/funcmodules/ActivityModule/UI/DailyRewardDialogs.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ContinLoginConfigData.h"
#include "data/tables/DailySignConfigData.h"
#include "engine/core/Events.h"

using engine::formatText;
using namespace PelkoProtocol;

namespace {

// Numbers of the parameters with the memberships' bonus on gold, in per cent.
enum BonusParameter { lumoBonus = 53, sorelBonus = 220, lumoSuperBonus = 279 };

std::string percent(int value) {
    return std::to_string(value) + "%";
}

// A surprise has a picture of its own in the table.
template <class Row>
std::string pictureOf(const Row& row) {
    // An item of the type ITEM_DROP with dwPicID 12 gives "icon/12.png"; other items use the icon
    // that belongs to their id.
    const bool isSurprise = PelkoUtil::GetItemTypeByID(row.dwItemID) == ITEM_DROP;
    return isSurprise ? formatText("icon/%d.png", {row.dwPicID}) : PelkoUtil::GetIconPathByID(row.dwItemID);
}

}  // namespace

// Binds only the button. Both panels name this layout as their parent, so a press reaches pressGet
// in either.
const LayoutBinding DailyRewardDialog::layout{
    "", "", {}, {button<&DailyRewardDialog::pressGet>("pressGet")}, &AbstractDialog::layout};

void DailyRewardDialog::_beforeShow() {
    // ActivityMgr keeps the panel and shows it again. With the flag left over from an earlier
    // claim, the button would do nothing and closing would not end the turn.
    isClaimed_ = false;
}

void DailyRewardDialog::pressGet() {
    // The button can still be pressed while the panel closes; a second press must not send a
    // second claim. The flag is also set before show(false), because _onQuitAniEnd reads it.
    if (std::exchange(isClaimed_, true)) return;
    activities()->SendActivityRewardRequest(reward_);
    show(false);
}

void DailyRewardDialog::_onQuitAniEnd(engine::Node* node) {
    AbstractDialog::_onQuitAniEnd(node);
    // After a claim the event has to wait for the answer. Fired here, it would let the queue go on
    // before the window of the received item has been added.
    if (!isClaimed_) fire("closeCommDialog");
}

// --- One day of the logins in a row.

const LayoutBinding ContinLoginItem::layout{
    "panelDailyLogin_itemLayer",
    "UI/Panel/panelDailyLogin/panelDailyLogin_item.ccbi",
    {member<&ContinLoginItem::bgNormal>("bgNormal"), member<&ContinLoginItem::bgPass>("bgPass"),
     member<&ContinLoginItem::bgCurrent>("bgCurrent"), member<&ContinLoginItem::iconPass>("iconPass"),
     member<&ContinLoginItem::lumoVipRewards>("lumoVipRewards"),
     member<&ContinLoginItem::sorelVipRewards>("sorelVipRewards"), member<&ContinLoginItem::tfDay>("tfDay"),
     member<&ContinLoginItem::tfNumber>("tfNumber"),
     member<&ContinLoginItem::tfLumoVipRewards>("tfLumoVipRewards"),
     member<&ContinLoginItem::tfSorelVipRewards>("tfSorelVipRewards"),
     member<&ContinLoginItem::iconHolder>("iconHolder")},
    {}};

void ContinLoginItem::updateItem(const tagContinLoginReward_Client& row) {
    constexpr int dayTitle = 91;
    // The picture comes first, since the lines below and showDay work on its sprite.
    icon_.show(iconHolder, pictureOf(row));
    // The anchor is the middle of the lower edge, so the picture stands on the holder's floor: in
    // a holder 100 wide it is put at 50, 0.
    icon_.sprite()->setAnchor({0.5f, 0});
    icon_.sprite()->setPosition({iconHolder->contentSize().width / 2, 0});
    showDay(row.dwDay, activities()->GetCurrentContinLoginDay());
    // showBonus does two things: it sets the membership marks and returns the count with the bonus
    // already in it.
    tfNumber->setText(formatText("x%d", {showBonus(row.dwItemID, row.dwItemNum)}));
    tfDay->setText(gameText(dayTitle, {row.dwDay}));
}

void ContinLoginItem::showDay(int day, int today) {
    constexpr engine::Colour waiting{64, 30, 14}, over{196, 172, 157}, now{255, 255, 255};
    constexpr uint8_t solid = 255, faintPicture = 77, faintBonus = 100;
    // With today at 3, day 2 is over, day 3 is now and day 4 waits. When today is 0, no day is
    // over or current, and all of them look like days to come.
    const bool isOver = day < today, isToday = day == today;
    // Each mark is set for both cases, shown and hidden, so that an item filled a second time
    // keeps nothing of its earlier day.
    bgNormal->setVisible(!isOver && !isToday);
    bgPass->setVisible(isOver);
    iconPass->setVisible(isOver);
    bgCurrent->setVisible(isToday);
    for (engine::Label* const label : {tfNumber.get(), tfDay.get()})
        label->setColour(isOver ? over : isToday ? now : waiting);
    icon_.sprite()->setOpacity(isOver ? faintPicture : solid);
    // The list names its element type so that the different members all convert to plain nodes.
    for (engine::Node* const bonus : std::initializer_list<engine::Node*>{lumoVipRewards, sorelVipRewards,
                                                                          tfLumoVipRewards, tfSorelVipRewards})
        bonus->setOpacity(isOver ? faintBonus : solid);
}

int ContinLoginItem::showBonus(int itemId, int count) {
    const DataManager& data = *DataManager::getInstance();
    // Only gold gets a bonus; for other items both marks are hidden and the count stays as it is.
    const bool isGold = itemId == BASEINFO_TYPE_GOLD;
    const bool isSuper = data.isOpenPlatFormByType(PLATFORM_VIP_LUMO_SUPER);
    const bool isLumo = isGold && (isSuper || data.isLumoMember()), isSorel = isGold && data.isSorelMember();
    // The super membership's percentage takes the place of the ordinary one and isn't added to it.
    const int bonus = isLumo    ? gameParameter(isSuper ? lumoSuperBonus : lumoBonus)
                      : isSorel ? gameParameter(sorelBonus)
                                : 0;
    lumoVipRewards->setVisible(isLumo);
    sorelVipRewards->setVisible(isSorel);
    tfLumoVipRewards->setText(isLumo ? "+" + percent(bonus) : "");
    tfSorelVipRewards->setText(isSorel ? "+" + percent(bonus) : "");
    // Whole numbers round the bonus down: 500 with 20 per cent gives 600, while 55 with 10 per
    // cent gives 60, since 550 / 100 is 5. The product is formed before the division and has to
    // fit into an int.
    return count + bonus * count / 100;
}

// --- The list of logins in a row.

bool ContinLoginTableView::init(engine::Size size) {
    // The table view is touched only after the base has been set up; a failure there is passed on.
    if (!ListLayer::init(size, {.cell = {139, 175}, .direction = engine::Direction::vertical})) return false;
    // The player can't scroll this list, so rows beyond its rectangle would stay out of reach.
    getTableView()->setScrollLocked(true);
    return true;
}

int ContinLoginTableView::cellCount() {
    // fillCell indexes the same list without a check of its own, so the two must keep using one
    // source.
    return static_cast<int>(config<ContinLoginConfigData>().getContinLoginConfig().size());
}

void ContinLoginTableView::fillCell(engine::TableCell* cell, int row) {
    // The cast isn't checked: the cells of this list have to be of the type ContinLoginItem.
    static_cast<ContinLoginItem*>(cell)->updateItem(
        config<ContinLoginConfigData>().getContinLoginConfig()[static_cast<size_t>(row)]);
}

const LayoutBinding ContinLoginDialog::layout{"panelDailyLoginLayer",
                                              "UI/Panel/panelDailyLogin/panelDailyLogin.ccbi",
                                              {member<&ContinLoginDialog::listRect>("listRect"),
                                               member<&ContinLoginDialog::tfLumoVipRewards>("tfLumoVipRewards"),
                                               member<&ContinLoginDialog::tfSorelVipRewards>("tfSorelVipRewards"),
                                               member<&ContinLoginDialog::lumoVipRight>("lumoVipRight"),
                                               member<&ContinLoginDialog::sorelVipRight>("sorelVipRight")},
                                              {},
                                              &DailyRewardDialog::layout};

void ContinLoginDialog::_initUI() {
    DailyRewardDialog::_initUI();
    const DataManager& data = *DataManager::getInstance();
    // The list takes its place from listRect, so the base has to set up the panel first. reload
    // then fills it through cellCount and fillCell.
    list_ = ListLayer::createIn<ContinLoginTableView>(listRect);
    list_->reload();
    // The marks and percentages are set here and not in each item, since they belong to the player
    // and not to a day. Without the membership the text is emptied as well as the mark hidden.
    lumoVipRight->setVisible(data.isLumoMember());
    sorelVipRight->setVisible(data.isSorelMember());
    tfLumoVipRewards->setText(data.isLumoMember() ? percent(gameParameter(lumoBonus)) : "");
    tfSorelVipRewards->setText(data.isSorelMember() ? percent(gameParameter(sorelBonus)) : "");
}

// --- The calendar.

const LayoutBinding DailySignItem::layout{
    "panelDailyLogin14_itemLayer",
    "UI/Panel/panelDailyLogin14/panelDailyLogin14_item.ccbi",
    {member<&DailySignItem::iconFlag>("iconFlag"), member<&DailySignItem::iconHolder>("iconHolder"),
     member<&DailySignItem::tfName>("tfName")},
    {}};

void DailySignItem::updateItem(const tagSignInReward_Client& row) {
    // Compares with the day in the row, not with the item's place in the calendar.
    iconFlag->setVisible(row.dwDay == activities()->GetCurrentDailySignDay());
    constexpr float largestScale = 0.8f;
    icon_.show(iconHolder, pictureOf(row));
    // Pictures differ in size, so each is fitted into the holder, with 0.8 as the limit of its
    // scale.
    PelkoUtil::fitInto(icon_.sprite(), iconHolder->contentSize(), largestScale);
    // vehicleGrade is asked only for vehicles; everything else passes 0.
    showCarStar(this, PelkoUtil::GetItemTypeByID(row.dwItemID) == ITEM_CAR ? vehicleGrade(row.dwItemID) : 0);
    tfName->setText(formatText("x%d", {row.dwItemNum}));
}

// holder1 to holder14 and bg1 to bg14 are pairs, one for each day. The names in quotes have to
// match those in the .ccbi file.
const LayoutBinding DailySignDialog::layout{
    "panelDailyLogin14Layer",
    "UI/Panel/panelDailyLogin14/panelDailyLogin14.ccbi",
    {member<&DailySignDialog::holder1>("holder1"),   member<&DailySignDialog::holder2>("holder2"),
     member<&DailySignDialog::holder3>("holder3"),   member<&DailySignDialog::holder4>("holder4"),
     member<&DailySignDialog::holder5>("holder5"),   member<&DailySignDialog::holder6>("holder6"),
     member<&DailySignDialog::holder7>("holder7"),   member<&DailySignDialog::holder8>("holder8"),
     member<&DailySignDialog::holder9>("holder9"),   member<&DailySignDialog::holder10>("holder10"),
     member<&DailySignDialog::holder11>("holder11"), member<&DailySignDialog::holder12>("holder12"),
     member<&DailySignDialog::holder13>("holder13"), member<&DailySignDialog::holder14>("holder14"),
     member<&DailySignDialog::bg1>("bg1"),           member<&DailySignDialog::bg2>("bg2"),
     member<&DailySignDialog::bg3>("bg3"),           member<&DailySignDialog::bg4>("bg4"),
     member<&DailySignDialog::bg5>("bg5"),           member<&DailySignDialog::bg6>("bg6"),
     member<&DailySignDialog::bg7>("bg7"),           member<&DailySignDialog::bg8>("bg8"),
     member<&DailySignDialog::bg9>("bg9"),           member<&DailySignDialog::bg10>("bg10"),
     member<&DailySignDialog::bg11>("bg11"),         member<&DailySignDialog::bg12>("bg12"),
     member<&DailySignDialog::bg13>("bg13"),         member<&DailySignDialog::bg14>("bg14")},
    {},
    &DailyRewardDialog::layout};

void DailySignDialog::_beforeShow() {
    // The base clears the last claim. The days are then drawn anew at each showing, because the
    // panel is kept and the day may have changed since.
    DailyRewardDialog::_beforeShow();
    RefreshDailySignDialog();
}

// Days to come have no ground yet, missed ones a faint one.
void DailySignDialog::RefreshDailySignDialog() {
    constexpr uint8_t solid = 255, faint = 120;
    // Both arrays are read with the same index, so they need the same length and order: place 0 is
    // day 1.
    engine::Node* const holders[] = {holder1, holder2, holder3,  holder4,  holder5,  holder6,  holder7,
                                     holder8, holder9, holder10, holder11, holder12, holder13, holder14};
    engine::Sprite* const grounds[] = {bg1, bg2, bg3, bg4, bg5, bg6, bg7, bg8, bg9, bg10, bg11, bg12, bg13, bg14};
    const auto rows = config<DailySignConfigData>().getDailySignConfig();
    const int today = activities()->GetCurrentDailySignDay();
    for (int i = 0; i < static_cast<int>(std::size(holders)); ++i) {
        const int day = i + 1;
        // The items of the last refresh are removed first, or the new ones would lie on top of
        // them.
        holders[i]->removeAllChildren();
        // The table may have fewer rows than there are places. Such a place stays empty, but its
        // ground is still set below.
        if (i < static_cast<int>(rows.size())) {
            auto* const item = engine::make<DailySignItem>();
            holders[i]->addChild(item);
            item->updateItem(rows[static_cast<size_t>(i)]);
        }
        // With today at 5, an untaken day 3 is missed and gets the faint ground. Day 5 stays solid
        // even when it is untaken, since it can still be claimed, and day 6 has its ground hidden.
        const bool isMissed = day < today && !activities()->HaveGetDailySignReward(day);
        grounds[i]->setVisible(day <= today);
        grounds[i]->setOpacity(isMissed ? faint : solid);
    }
}
