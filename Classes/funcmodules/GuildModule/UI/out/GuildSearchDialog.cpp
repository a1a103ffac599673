/*
 * Searches guilds by number or by province and lists what is found. kind_ and value_ say what to
 * look for and text_ what the field shows; typing a number or picking a province arrives as an
 * event and changes value_ and text_, but the request goes out only through search. The result is
 * read from guildData in updateSearchResult. Reopening the window shows the last text and result
 * again, unless value_ is `unknown`, in which case it starts over with the first province.
 */
#include "Classes/funcmodules/GuildModule/UI/out/GuildSearchDialog.h"

#include <charconv>

#include "Classes/framework/UIComponent/ButtonTab.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/GuildModule/EventGuildMessageData.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PersonalModule/UI/SelectCityInfoDialog.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/tables/CityConfigData.h"
#include "engine/core/Events.h"

using Message = EventTypes::EventGuildMessageData;

namespace {

// The number at the beginning of a text: 0 if there is none, and the largest `int` if it is larger than that.
int numberIn(std::string_view text) {
    // Wider than the result, because ten digits can exceed an `int`: 9999999999 is read whole and
    // then cut to 2147483647.
    int64_t number = 0;
    // Spaces are skipped by hand because from_chars does not skip them. For a text of spaces alone
    // the search gives npos, and the minimum turns that into "remove everything".
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    // Stops at the first character that is no digit, so "42abc" gives 42. Where no number begins,
    // `number` keeps its 0.
    std::from_chars(text.data(), text.data() + text.size(), number);
    constexpr int64_t largest = std::numeric_limits<int>::max();
    // A negative number becomes 0, so the result cannot be mistaken for `unknown`, which is -1.
    return static_cast<int>(std::clamp<int64_t>(number, 0, largest));
}

}  // namespace

// --- A guild.

const LayoutBinding GuildSearchtemCell::layout{
    "panelGuild_home_searchItemLayer",
    "UI/Guild/panelGuild_home_searchItem.ccbi",
    {member<&GuildSearchtemCell::tfOnline>("tfOnline"), member<&GuildSearchtemCell::tfPros>("tfPros"),
     member<&GuildSearchtemCell::onLineGroup>("onLineGroup"),
     member<&GuildSearchtemCell::tfLocation>("tfLocation"), member<&GuildSearchtemCell::tfInfo>("tfInfo")},
    {},
    &GuildCard::members};

void GuildSearchtemCell::setData(const SearchData& row) {
    constexpr int noticeWidth = 44;
    // Must come first, since guild() returns what it stores.
    showGuild(row);
    const PelkoProtocol::GuildInfo& info = guild().stGuildInfo;
    tfOnline->setText(std::to_string(info.bOnlineMemberCount));
    onLineGroup->setVisible(false);
    tfPros->setText(std::to_string(info.iWeekActivity));
    tfLocation->setText(nameOfCity(info.iCityCode));
    tfInfo->setText(PelkoUtil::restrictStr(info.szGuildNotice, noticeWidth, noticeWidth));
}

bool GuildSearchTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {930, 107}, .direction = engine::Direction::vertical, .grid = false});
}
// --- The window.

const LayoutBinding GuildSearchDialog::layout{
    "panelGuild_home_searchLayer",
    "UI/Guild/panelGuild_home_search.ccbi",
    {member<&GuildSearchDialog::btnMenuSearch>("btnMenuSearch"), member<&GuildSearchDialog::holder>("holder"),
     member<&GuildSearchDialog::tfSearch>("tfSearch"),
     member<&GuildSearchDialog::searchIcon_city>("searchIcon_city"),
     member<&GuildSearchDialog::searchIcon_id>("searchIcon_id"),
     member<&GuildSearchDialog::sortMenu_group>("sortMenu_group"), member<&GuildSearchDialog::btnHelp>("btnHelp")},
    {button<&GuildSearchDialog::search>("pressSearch"), button<&GuildSearchDialog::pressSort>("pressSort"),
     button<&GuildSearchDialog::pressInput>("pressSearchInput"),
     button<&GuildSearchDialog::pressNumber>("pressSortMenu_id"),
     button<&GuildSearchDialog::pressProvince>("pressSortMenu_city"),
     button<&GuildSearchDialog::pressMine>("pressMenuMine"),
     button<&GuildSearchDialog::pressRank>("pressMenuRank"), button<&GuildSearchDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void GuildSearchDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<GuildSearchTableView>(holder);
}

void GuildSearchDialog::_beforeShow() {
    showTab(btnMenuSearch, true);
    auto* const events = EventDispacher::getInstance();
    // Both events are removed again in _afterClose, so the window listens only between opening and
    // closing.
    events->addEvent(this, &GuildSearchDialog::numberTyped, "guildmessagesend");
    events->addEvent(this, &GuildSearchDialog::provincePicked, "notifycityareasucessful");
    sortMenu_group->setVisible(false);
    // True at the first opening and after setNeedFecthData.
    if (value_ == unknown) {
        kind_ = BY_PROVINCE;
        // Sets value_ and the text, both of which have to be in place before the search.
        showProvince(0);
        search();
    } else {
        // The text and the stored result are put back without a new request.
        write(text_);
        updateSearchResult();
    }
    // Comes last because the branch above may have changed kind_.
    showKind();
}

void GuildSearchDialog::search() {
    list_->reload();  // the new list starts at its beginning
    // The old "no guild found" must not stand there while the answer is awaited;
    // updateSearchResult sets it again.
    list_->sayWhenEmpty("");
    guilds()->SendSearchGuildCSReq(kind_, value_);
}

void GuildSearchDialog::_afterClose() {
    AbstractDialog::_afterClose();
    auto* const events = EventDispacher::getInstance();
    events->removeEvent(this, "guildmessagesend");
    events->removeEvent(this, "notifycityareasucessful");
}

void GuildSearchDialog::updateSearchResult() {
    constexpr int noGuildFound = 1286;
    list_->sayWhenEmpty(gameText(noGuildFound));
    list_->setData(guildData()->GetSearchGuildList());
}

void GuildSearchDialog::write(std::string_view text) {
    text_ = text;
    tfSearch->setText(text);
}

void GuildSearchDialog::showKind() {
    searchIcon_id->setVisible(kind_ == BY_NUMBER);
    searchIcon_city->setVisible(kind_ == BY_PROVINCE);
}

void GuildSearchDialog::showProvince(int province) {
    // The value is set even if the table has no such province; only the text is then left blank.
    value_ = province;
    const tagCity_Client* const row = config<CityConfigData>().GetProvinceBySortID(province);
    write(row ? row->szProvince : "");
}

void GuildSearchDialog::numberTyped(engine::Object* payload) {
    const auto* const message = dynamic_cast<Message*>(payload);
    // The event carries messages of several kinds, so only a guild number is taken. The cast also
    // gives null for a payload of another type.
    if (!message || message->kind != Message::guildNumber) return;
    value_ = numberIn(message->text);
    // The field shows the text as typed, while the search uses the number read from it: "42abc"
    // stays visible, and 42 is looked for.
    write(message->text);
}

void GuildSearchDialog::provincePicked(engine::Object*) {
    // The event only says that a choice was made; the choice itself is read from the profiles.
    showProvince(profiles()->GetCurProvinceSortID());
}

// The line begins empty, and so does what it looks for.
void GuildSearchDialog::searchBy(By kind, int hint) {
    // 0 and not `unknown`, so closing and reopening the window keeps the chosen kind of search
    // instead of starting over.
    value_ = 0;
    kind_ = kind;
    sortMenu_group->setVisible(false);
    // The hint is stored in text_ like any typed text, so it too comes back when the window
    // reopens.
    write(gameText(hint));
    showKind();
}

// --- Touches.

bool GuildSearchDialog::touchBegan(engine::Touch* touch) {
    const bool isTaken = AbstractDialog::touchBegan(touch);
    // A touch outside the open menu closes it. The bounding box is in the coordinates of the
    // menu's parent, so the touch has to be converted to those.
    if (sortMenu_group && !sortMenu_group->boundingBox().contains(touch->locationIn(*sortMenu_group->parent())))
        sortMenu_group->setVisible(false);
    // Closing the menu does not change whether the touch counts as taken.
    return isTaken;
}

void GuildSearchDialog::pressSort() {
    sortMenu_group->setVisible(!sortMenu_group->visible());
}
void GuildSearchDialog::pressNumber() {
    searchBy(BY_NUMBER, 238);
}
void GuildSearchDialog::pressProvince() {
    searchBy(BY_PROVINCE, 239);
}
void GuildSearchDialog::pressInput() {
    constexpr int mostDigits = 10;
    // The field is not typed into directly: a number is entered in the message dialog and a
    // province picked in its own, and both report back by event.
    if (kind_ == BY_NUMBER) {
        guilds()->showGuildMessageDialog(true, Message::guildNumber, mostDigits, "");
    } else {
        profiles()->ShowSelectProvinceDialog(true);
    }
}
void GuildSearchDialog::pressMine() {
    guilds()->showGuildDialog(true, false);
    show(false);
}
void GuildSearchDialog::pressRank() {
    guilds()->showGuildRankDialog(true);
    show(false);
}
void GuildSearchDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 242;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}

void GuildSearchDialog::onBtnClose(engine::Node* sender) {
    AbstractDialog::onBtnClose(sender);
    // Done for the close button; pressMine and pressRank do not clear the data here, since they
    // only hide this window.
    guilds()->ClearSearchData();
}
