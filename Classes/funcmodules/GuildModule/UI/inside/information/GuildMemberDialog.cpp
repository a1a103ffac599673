/*
 * Lists the members or the guests of the guild on screen, with what the player may do about them.
 * update is the centre: it settles whether people can be removed, draws the header and hands the
 * current list with type_ and edits_ to the table, which passes them to its cells. Changing the
 * tab or the editing mode only sets these fields and calls update again. Presses on a cell go to
 * the guild manager, as a request to remove someone or as a menu about him.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/information/GuildMemberDialog.h"

#include "Classes/framework/UIComponent/ButtonTab.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/GuildModule/GuildHandler.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/player/UserData.h"
#include "data/tables/GuildConfigData.h"

namespace {

// The value of iPassword in a guild that has none. The header then shows a text instead of a
// number, and the password window starts from 0.
constexpr int noPassword = -1;

}  // namespace

// --- A member or guest.

const LayoutBinding GuildMemberItemCell::layout{
    "panelGuild_data_guestItemLayer",
    "UI/Guild/panelGuild_data_guestItem.ccbi",
    {member<&GuildMemberItemCell::avatarHolder>("avatarHolder"),
     member<&GuildMemberItemCell::vipShellHolder>("vipShellHolder"),
     member<&GuildMemberItemCell::charmHolder>("charmHolder"),
     member<&GuildMemberItemCell::WaterHolder>("WaterHolder"),
     member<&GuildMemberItemCell::iconWeekAct>("iconWeekAct"), member<&GuildMemberItemCell::tfCharm>("tfCharm"),
     member<&GuildMemberItemCell::iconCharm>("iconCharm"), member<&GuildMemberItemCell::iconMaster>("iconMaster"),
     member<&GuildMemberItemCell::iconSecMaster>("iconSecMaster"), member<&GuildMemberItemCell::btnDel>("btnDel"),
     member<&GuildMemberItemCell::tfWeekAct>("tfWeekAct"),
     member<&GuildMemberItemCell::tfLoginTime>("tfLoginTime"), member<&GuildMemberItemCell::tfName>("tfName"),
     member<&GuildMemberItemCell::tfFamilyName>("tfFamilyName")},
    {button<&GuildMemberItemCell::pressDel>("pressDel"), button<&GuildMemberItemCell::pressItem>("pressItem")}};

// A cell can be filled again for somebody else, so each part is set or hidden on every call,
// whatever the last person left there. The person is copied into member_, which showTitle,
// showWatering and the press handlers read; that is why it is stored first.
void GuildMemberItemCell::setData(const PelkoProtocol::GuildMemberDetailInfo& person, GuildMemberType type,
                                  bool canRemove) {
    constexpr int besideTitle = 10;
    member_ = person;
    type_ = type;
    const uint64_t uid = person.ullMemberUid;
    // HeadMgr may have no information about this player. Then the name stays blank and the title
    // and login time are hidden, while the activity, the marks of rank and the button to remove
    // him do not depend on it.
    const bool isMember = type == GUILD_MEMBERS, isKnown = HeadMgr::getInstance()->getPlayerInfo(uid);
    face_.show(uid, {.head = avatarHolder, .vipFrame = vipShellHolder, .charmLevel = charmHolder}, true);
    tfName->setText("");
    if (isKnown) HeadMgr::getInstance()->setPlayerName(uid, tfName, true, true, isMember ? besideTitle : 0);
    showTitle(isKnown && isMember);
    tfLoginTime->setVisible(isKnown);
    tfLoginTime->setText(PelkoUtil::_getTimeStr(person.dwLastLoginTime, 1));
    showWatering();

    tfWeekAct->setText(std::to_string(person.iWeekActivity));
    for (engine::Node* activity : {static_cast<engine::Node*>(tfWeekAct), iconWeekAct.get()})
        activity->setVisible(isMember);
    for (engine::Node* unused : {tfCharm, iconCharm}) unused->setVisible(false);
    const bool isMaster = guilds()->IsGuildCreater(uid), isVice = guilds()->IsGuildViceMaster(uid);
    iconMaster->setVisible(isMaster);
    iconSecMaster->setVisible(isVice);
    // Master and vice master never get the button, even while the list is being edited. With
    // canRemove true, an ordinary member shows it and the vice master does not.
    btnDel->setVisible(canRemove && !isMaster && !isVice);
}

// Puts the title and the name side by side from x = 140. A title 54 wide takes 60 with its gap, so
// the name starts at 200 and has 100 of the 160 left. Without a title there is no gap either: the
// name starts at 140 and has all 160.
void GuildMemberItemCell::showTitle(bool hasTitle) {
    constexpr float left = 140, gap = 6, room = 160;
    // The text must be set before the width is measured, and an empty text also replaces the title
    // of the cell's last person.
    tfFamilyName->setText(hasTitle ? guilds()->titleInBrackets(member_.bTitleIndex) : "");
    const float width = tfFamilyName->text().empty() ? 0 : tfFamilyName->contentSize().width + gap;
    tfFamilyName->setPosition({left, tfFamilyName->position().y});
    tfName->setPosition({left + width, tfName->position().y});
    tfName->setRoom(room - width);
}

// Shows what this member has watered the money tree with.
void GuildMemberItemCell::showWatering() {
    // Cleared first, or each refill would add another picture on top of the last. Somebody without
    // a note ends up with an empty holder.
    WaterHolder->removeAllChildren();
    const notesInfo* const note = guilds()->getPackets()->wateringBy(member_.ullMemberUid);
    if (!note) return;
    enum { NUTRITION = 2, HOLY = 3 };
    // Ids 2 and 3 have pictures of their own; any other id shows gold.
    const char* const picture = note->waterId == NUTRITION ? "questIcon/NutritionWatering.png"
                                : note->waterId == HOLY    ? "questIcon/HolyWatering.png"
                                                           : "questIcon/gold.png";
    engine::Sprite* const drop = engine::Sprite::create(picture);
    drop->setScale(0.5f);
    WaterHolder->addChild(drop);
}

void GuildMemberItemCell::pressDel() {
    // The question is 201 for a member and 204 for a guest. Both name the player, or leave the
    // name empty when HeadMgr does not know him.
    const int question = type_ == GUILD_MEMBERS ? 201 : 204;
    const auto* const player = HeadMgr::getInstance()->getPlayerInfo(member_.ullMemberUid);
    // The uid is copied into the callback, so a later yes still concerns the person asked about,
    // even if the cell has meanwhile been filled with another or is gone.
    askThen(gameText(question, {player ? player->szRoleName : ""}),
            [uid = member_.ullMemberUid] { guilds()->SendKickGuildMemberCSReq(uid); });
}

void GuildMemberItemCell::pressItem(engine::Node* sender, unsigned) {
    // The player's own row opens no menu.
    if (member_.ullMemberUid == UserData::g_UserId) return;
    // The menus are given a place but no person, so the selected uid has to be set before one
    // opens.
    guilds()->SetCurrentSelectedUid(member_.ullMemberUid);
    const engine::Size size = sender->contentSize();
    // The middle of the pressed node in world coordinates: one of 318 by 141 gives the point 159,
    // 70.5 in its own space, which toWorld converts.
    const engine::Point place = sender->toWorld(engine::Point{size.width / 2, size.height / 2});
    // Guests have one menu, whoever presses. For members the master gets a menu of his own, and
    // everybody else, the vice master included, the normal one.
    if (type_ == GUILD_VISITORS) {
        guilds()->showGuildVisitorTipLayer(true, place);
    } else if (guilds()->IsGuildCreater()) {
        guilds()->showGuildMemberTipLayer(true, place);
    } else {
        guilds()->showGuildNormalMemTipLayer(true, place);
    }
}

// --- The list of people.

bool GuildMemberTableView::init(engine::Size size) {
    return PeopleList::init(size, {.cell = {318, 141}});
}
void GuildMemberTableView::setData(GuildData::Members people, GuildMemberType type, bool edits) {
    // Compared before the new values overwrite the old ones. Another type or another number of
    // people needs a reload, as when 12 members become 11. With 12 as before, a refresh is enough,
    // for instance when only the editing mode has changed.
    const bool isOtherList = type_ != type || people_.size() != people.size();
    people_ = std::move(people);
    edits_ = edits;
    type_ = type;
    isOtherList ? reload() : refresh();
}
void GuildMemberTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<GuildMemberItemCell*>(cell)->setData(people_[static_cast<size_t>(row)], type_, edits_);
}

// --- The window.

const LayoutBinding GuildMemberDialog::layout{
    "panelGuild_data_guestLayer",
    "UI/Guild/panelGuild_data_guest.ccbi",
    {member<&GuildMemberDialog::btnMenuMem>("btnMenuMem"),
     member<&GuildMemberDialog::btnMenuGuest>("btnMenuGuest"), member<&GuildMemberDialog::holder>("holder"),
     member<&GuildMemberDialog::btnHelp>("btnHelp"), member<&GuildMemberDialog::btnEditGuest>("btnEditGuest"),
     member<&GuildMemberDialog::btnEditGuestDone>("btnEditGuestDone"),
     member<&GuildMemberDialog::btnEditPw>("btnEditPw"), member<&GuildMemberDialog::btnNumberAdd>("btnNumberAdd"),
     member<&GuildMemberDialog::btnTitle>("btnTitle"), member<&GuildMemberDialog::passwordGroup>("passwordGroup"),
     member<&GuildMemberDialog::tfPassword>("tfPassword"), member<&GuildMemberDialog::tfGuestNum>("tfGuestNum")},
    {button<&GuildMemberDialog::pressMembers>("pressMenuMem"),
     button<&GuildMemberDialog::pressGuests>("pressMenuGuest"),
     button<&GuildMemberDialog::pressData>("pressMenuData"),
     button<&GuildMemberDialog::pressEdit>("pressEditGuest"),
     button<&GuildMemberDialog::pressEditDone>("pressEditGuestDone"),
     button<&GuildMemberDialog::pressPassword>("pressEditPw"),
     button<&GuildMemberDialog::pressTitle>("pressTitle"),
     button<&GuildMemberDialog::pressNumberAdd>("pressNumberAdd"),
     button<&GuildMemberDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void GuildMemberDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<GuildMemberTableView>(holder);
}
void GuildMemberDialog::_beforeShow() {
    // Each opening starts without the buttons to remove people, and this must come before update,
    // which hands edits_ on.
    edits_ = false;
    update();
}
void GuildMemberDialog::fetchAnew() {
    if (!shownGuild().ullGuildUid) return;  // a login has brought the player home from its scene
    // The object needs its name: it lasts to the end of the method and so covers the request
    // below, while an unnamed one would be gone before the request is sent.
    const Asked::Quietly quietly;
    guilds()->SendGetMemberGuildListCSReq(shownGuild().ullGuildUid);
}
void GuildMemberDialog::_afterClose() {
    edits_ = false;
    AbstractDialog::_afterClose();
}

// The menu about a person closes with the list in which it was opened.
void GuildMemberDialog::onExit() {
    guilds()->closeMemberMenu();
    AbstractDialog::onExit();
}

void GuildMemberDialog::update() {
    constexpr int nobodyVisits = 1295;
    // When the leaders have changed, the list no longer removes people: a new leader must choose that himself.
    const GuildData* const data = guildData();
    const std::pair leaders{shownGuild().ullCreateUid, data->GetCurViceMasterUid()};
    // The exchange stores the present leaders while comparing them with the last ones. If the vice
    // master changes from 9 to 12, editing ends once; the next update finds 12 on both sides and
    // leaves it alone. This stands before the header and the list because both use edits_.
    if (leaders != std::exchange(leaders_, leaders)) edits_ = false;
    showHeader();
    // Set before the list is filled, so an empty list of guests already has its message; the list
    // of members gets none.
    list_->sayWhenEmpty(type_ == GUILD_VISITORS ? gameText(nobodyVisits) : "");
    list_->setData(type_ == GUILD_MEMBERS ? data->getCurrentGuildMemberList() : data->getCurrentGuildVisitorList(),
                   type_, edits_);
}

void GuildMemberDialog::showHeader() {
    constexpr int withoutPassword = 209;
    const GuildData* const data = guildData();
    const bool isMembers = type_ == GUILD_MEMBERS, leads = guilds()->IsGuildCreater();
    // Master and vice master may remove people. The two buttons below take turns with edits_, so
    // one of them shows for these two and neither for others.
    const bool mayRemove = leads || guilds()->IsGuildViceMaster();
    showTab(btnMenuMem, isMembers);
    showTab(btnMenuGuest, !isMembers);
    btnEditGuest->setVisible(mayRemove && !edits_);
    btnEditGuestDone->setVisible(mayRemove && edits_);
    btnTitle->setVisible(isMembers && guilds()->IsGuildMember());
    btnNumberAdd->setVisible(isMembers && leads);
    passwordGroup->setVisible(!isMembers && guilds()->IsGuildMember());
    btnEditPw->setVisible(!isMembers && leads);
    const int password = shownGuild().iPassword;
    tfPassword->setText(password == noPassword ? gameText(withoutPassword) : std::to_string(password));

    const auto* const level = config<GuildConfigData>().getGuildLevelCfgByID(shownGuild().bGuildLevel);
    const size_t count =
        (isMembers ? data->getCurrentGuildMemberList() : data->getCurrentGuildVisitorList()).size();
    // Bought places count for members but not for guests. A level with 20 places and 5 bought
    // gives 25, so 18 members read 18/25. If the level has no entry in the table, the places read
    // 0.
    const int places = !level      ? 0
                       : isMembers ? level->bMemberNum + data->GetAddMemberNumber()
                                   : level->bVisitorNum;
    tfGuestNum->setText(engine::formatText("%d/%d", {count, places}));
}

void GuildMemberDialog::choose(GuildMemberType type) {
    // Pressing the tab already open does nothing, so it does not end editing. Changing to the
    // other does, through edit(false), which also redraws the window.
    if (type == type_) return;
    type_ = type;
    edit(false);
}
void GuildMemberDialog::edit(bool edits) {
    edits_ = edits;
    update();
}

void GuildMemberDialog::pressData() {
    show(false);
    guilds()->showGuildInfoDialog(true, false);
}
void GuildMemberDialog::pressPassword() {
    const int password = shownGuild().iPassword;
    // A guild without a password hands over 0 instead of -1; any other password is passed as it
    // is.
    guilds()->showGuildPasswordDialog(PASSWORD_TO_SET, password == noPassword ? 0 : password, nullptr, 0);
}
void GuildMemberDialog::pressTitle() {
    guilds()->ShowGuildTitleDialog(true);
}

// Offers the next step of extra member places, found by the number already bought. Without a next
// step the player is told so with 276, and with a guild level below the one needed with 278: a
// step for level 5 is refused at level 4 and offered at 5.
void GuildMemberDialog::pressNumberAdd() {
    constexpr int noMore = 276, question = 277, levelTooLow = 278;
    const GuildData* const data = guildData();
    const auto* const next = config<GuildConfigData>().getNextGuildMemberLimitCfgByNum(data->GetAddMemberNumber());
    // The test for null comes first, since the level needed can be read only when there is a next
    // step.
    if (!next || next->bNeedGuildLevel > data->GetMyGuildLevel()) return tell(next ? levelTooLow : noMore);
    const Price price{BASEINFO_TYPE_DIAMOND, next->dwDiamond};
    // dwMemberNum is the total of extra places after the step, so what has been bought is taken
    // off: a step to 10 with 5 already there is announced as 5 more.
    const int more = next->dwMemberNum - data->GetAddMemberNumber();
    askThenPay(gameText(question, {price.amount, more}), price, [] { guilds()->SendAddGuildMemberLimit(); });
}

void GuildMemberDialog::pressHelp(engine::Node* sender, unsigned event) {
    const int text = type_ == GUILD_MEMBERS ? 245 : 246;
    UIUtil::PressHelp(sender, event, text, btnHelp, engine::Align::left, -20);
}
