/*
 * Draws the mails as rows, each with its sender, its text and a nested strip of rewards, and
 * handles what the player does with them. Data comes down from MailTableview::setData through
 * fillCell into each row, which keeps its own copy of the mail for its buttons. What a mail looks
 * like depends on the table row for its type: that names the NPC who sends it, the text, and the
 * activity it belongs to. Taking or confirming a mail goes to the manager as a request, as does
 * reaching the end of the list.
 */
#include "Classes/funcmodules/MailModule/UI/MailTableview.h"

#include <span>

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/ActivitiesConfigData.h"
#include "data/tables/MailConfigData.h"

using namespace PelkoProtocol;

namespace {

constexpr int withoutPresent = 2;  // a type that is only read
constexpr float rewardSize = 80;

const tagMail_Client* templateOf(const Mail& mail) {
    return config<MailConfigData>().getMailCfgByType(mail.wType);
}

// 0 stands for a mail from a player. A type without a row in the table gives 0 too, and so is
// shown with ullSender as its writer.
int npcOf(const Mail& mail) {
    const tagMail_Client* row = templateOf(mail);
    return row ? row->dwNpcID : 0;
}

// The activity that a mail belongs to; null for none.
const tagActivities_Client* activityOf(const Mail& mail) {
    const tagMail_Client* row = templateOf(mail);
    return row && row->dwActivityID ? config<ActivitiesConfigData>().getActCfgById(row->dwActivityID) : nullptr;
}

}  // namespace

// --- A mail's rewards.

const LayoutBinding MailRewardItemCell::layout{
    "panelMailObjectItemLayer",
    "UI/Panel/panelMail/panelMailObjectItem.ccbi",
    {member<&MailRewardItemCell::itemHolder>("itemHolder"), member<&MailRewardItemCell::number>("number"),
     unusedNode("itemIcon")},
    {}};

void MailRewardItemCell::setData(const Item& item) {
    icon_.show(itemHolder, item.iItemID);
    number->setText(engine::formatText("+%d", {item.iItemNumber}));
}

bool MailRewardTableView::init(engine::Size size) {
    if (!ListLayer::init(size, {.cell = {rewardSize, rewardSize}, .grid = false})) return false;
    // The strip lies inside a row of the mail list, so it must not scroll by itself.
    getTableView()->setScrollLocked(true);
    return true;
}

void MailRewardTableView::setData(const Mail& mail) {
    // bNumber says how many entries of astItem are in use; what lies behind them is left out.
    items_.assign(mail.astItem, mail.astItem + mail.bNumber);
    reload();
}

void MailRewardTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<MailRewardItemCell*>(cell)->setData(items_[static_cast<size_t>(row)]);
}

// --- A mail.

const LayoutBinding MailTableviewItem::layout{
    "panelMailItemLayer",
    "UI/Panel/panelMail/panelMailItem.ccbi",
    {member<&MailTableviewItem::tfMsgContent>("tfMsgContent"), member<&MailTableviewItem::nickName>("nickName"),
     member<&MailTableviewItem::avatarHolder>("avatarHolder"),
     member<&MailTableviewItem::vipShellHolder>("vipShellHolder"),
     member<&MailTableviewItem::ObjectListRect>("ObjectListRect"), member<&MailTableviewItem::btnOk>("btnOk"),
     member<&MailTableviewItem::btnGet>("btnGet")},
    {button<&MailTableviewItem::pressGet>("pressGet"), button<&MailTableviewItem::pressOk>("pressOk"),
     button<&MailTableviewItem::pressHeadIcon>("pressHeadIcon")}};

bool MailTableviewItem::init() {
    if (!LayoutCell::init()) return false;
    rewards_ = ListLayer::createIn<MailRewardTableView>(ObjectListRect);
    // The layout's own measures, taken before setData changes them. A row is filled again for
    // other mails, and each shift has to start from these and not from the previous mail's.
    textX_ = tfMsgContent->position().x;
    textWidth_ = tfMsgContent->dimensions().width;
    return true;
}

void MailTableviewItem::setData(const Mail& mail) {
    mail_ = mail;
    // The rewards stand to the left of the text, 80 for each. Three of them move text and name 240
    // to the right and make both 240 narrower; none leaves the layout as it was.
    const float aside = rewardSize * mail.bNumber;
    tfMsgContent->setDimensions({textWidth_ - aside, tfMsgContent->dimensions().height});
    nickName->setRoom(textWidth_ - aside);
    for (engine::Node* text : std::initializer_list<engine::Node*>{tfMsgContent, nickName})
        text->setPosition({textX_ + aside, text->position().y});

    const tagMail_Client* row = templateOf(mail);
    const int special = static_cast<int>(mail.dwSpecialID);
    // Without a special ID the text is still formatted, with an empty name in it.
    const std::string thing = special ? PelkoUtil::getNameInSentence(special) : "";
    tfMsgContent->setText(row ? engine::formatText(row->szText, {thing}) : "");
    showSender();
    rewards_->setData(mail);

    const tagActivities_Client* activity = activityOf(mail);
    // Three things must hold: the type isn't the one that is only read, the mail has an activity,
    // and that activity's end mark isn't empty. Such a mail gets the OK button, though its type
    // alone would give it the other one.
    tellsOfEnd_ = mail.wType != withoutPresent && activity && activity->szEndMark[0];
    const bool isOnlyRead = mail.wType == withoutPresent || tellsOfEnd_;
    btnOk->setVisible(isOnlyRead);
    btnGet->setVisible(!isOnlyRead);
}

void MailTableviewItem::showSender() {
    const FacePlaces places{.head = avatarHolder, .vipFrame = vipShellHolder, .name = nickName};
    if (const int npc = npcOf(mail_)) {
        face_.showPicture(engine::formatText("Npc/%d_avatar.png", {npc}), places);
        nickName->setText(PelkoUtil::getNameByItemID(npc));
    } else {
        face_.show(mail_.ullSender, places, true);
    }
    // An empty name gets no colon, so that none stands there alone.
    if (!nickName->text().empty()) nickName->setText(engine::formatText("%s:", {nickName->text()}));
}

// False when there is no room for what it brings.
bool MailTableviewItem::take() {
    playSelect();
    std::vector<tagGeneralThing> goods;
    for (const Item& item : std::span(mail_.astItem, mail_.bNumber)) {
        const bool takesRoom = storage()->_isStorageMetarial(item.iItemID) && !storage()->IsEmpty(item.iItemID);
        if (takesRoom && item.iItemNumber > 0) goods.push_back({item.iItemID, item.iItemNumber});
    }
    // If nothing in the mail needs room, the storage isn't asked, and the mail can be taken
    // however full it is.
    if (!goods.empty() && !storage()->outPutMetarial(static_cast<int>(goods.size()), goods.data())) {
        tell(texts::warehouseFull);
        return false;
    }
    mails()->SendDelMailReq(mail_);
    return true;
}

void MailTableviewItem::pressGet() {
    take();
}

void MailTableviewItem::pressOk() {
    // take has to be called first, since it sends the request for mails of both kinds. The notice
    // follows only if that went through and the mail tells of an activity's end.
    if (!take() || !tellsOfEnd_) return;
    const int npc = npcOf(mail_);
    const tagActivities_Client* activity = activityOf(mail_);
    if (npc && activity) popups()->showNpcNoticeDialog(NPC_NOTICE_MAIL, activity->szNotice, npc, "");
}

void MailTableviewItem::pressHeadIcon() {
    // An NPC has no profile to open.
    if (!npcOf(mail_)) profiles()->ShowStrangerInfoDialog(true, mail_.ullSender);
}

// --- The list.

bool MailTableview::init(engine::Size size) {
    constexpr float rowHeight = 102;
    return PeopleList::init(
        size, {.cell = {size.width, rowHeight}, .direction = engine::Direction::vertical, .grid = false});
}

void MailTableview::setData(const std::vector<Mail>& mails) {
    // Must be read before mails_ is overwritten. A list that was empty is loaded from the start;
    // one that already had rows is refreshed.
    const bool isFirst = mails_.empty();
    mails_ = mails;
    isFirst ? reload() : refresh();
}

void MailTableview::fillCell(engine::TableCell* cell, int row) {
    static_cast<MailTableviewItem*>(cell)->setData(mails_[static_cast<size_t>(row)]);
}

// 0 tells the base that no player belongs to the row, as with an NPC's mail.
uint64_t MailTableview::playerAt(int row) {
    const Mail& mail = mails_[static_cast<size_t>(row)];
    return npcOf(mail) ? 0 : mail.ullSender;
}

void MailTableview::scrollViewDidStop(engine::ScrollView* view) {
    PeopleList::scrollViewDidStop(view);
    // With 20 mails this holds once row 19 is visible. An empty list would compare with -1, so it
    // is ruled out separately below.
    const bool atEnd = getTableView()->lastVisibleRow() == cellCount() - 1;
    if (!mails_.empty() && atEnd) mails()->FetchNewMail();
}
