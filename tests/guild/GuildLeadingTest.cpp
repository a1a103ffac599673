/*
 * Works the guild's windows by presses, taps and typed text, and checks what they show and which
 * requests leave. Most tests change the guild's details or its member list first, then hand both
 * to GuildData with enter, and then open a window on a fresh screen. The server's answers are
 * played in by comes, and sends tells which sub-command a press has led to. GuildMgr is a
 * singleton, so it is reset before and after each test.
 */
#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/GuildModule/EventGuildMessageData.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/UI/inside/title/GuildTitleEditDialog.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/Texts.h"
#include "engine/device/Input.h"
#include "tests/hud/HudFixture.h"

using namespace PelkoProtocol;

// A player in Sunhill's scene, whose master is Nora (8), her deputy Otto (9), and a member Pia (10).
struct GuildWindows : HudFixture {
    static constexpr uint64_t sunhill = 5, harbour = 6, nora = 8, otto = 9, pia = 10;

    GuildWindows() {
        guilds->ResetModuleData();
        shown.stGuildInfo = {.ullGuildUid = sunhill, .ullCreateUid = nora, .bGuildLevel = 1, .iPassword = -1};
        std::strcpy(shown.stGuildInfo.szGuildName, "Sunhill");
        std::strcpy(shown.stGuildInfo.szGuildNotice, "Tea at five");
        members = {
            {.ullMemberUid = nora}, {.ullMemberUid = otto}, {.ullMemberUid = pia}, {.ullMemberUid = ownUid}};
        enter(sunhill);
    }
    ~GuildWindows() override { guilds->ResetModuleData(); }

    // The argument is the guild the player belongs to, while the scene stays Sunhill's. With
    // harbour he is therefore a visitor, with sunhill one of its members.
    void enter(uint64_t own) {
        GuildDetailInfo mine = shown;
        mine.stGuildInfo.ullGuildUid = own;
        guild->SetMyGuildDetailInfo(mine);
        guild->SetCurrentGuildDetailInfo(shown);
        guild->SetCurViceMasterUid(otto);
        guild->setCurrentGuildMemberList(members, {});
        guild->setMyMemberList(members, {});
        // Reading the requests also drops them, so that those sent while the data was set don't
        // count in the test.
        allSent<GuildCS_Request>();
    }
    // This is a plain function pointer, which takes only lambdas that capture nothing. That is why
    // the callers write GuildMgr::GetInstance() and not guilds.
    void open(void (*window)()) {
        startAfresh();
        window();
        run(0.5f);
    }
    void openMembers() {
        open([] { GuildMgr::GetInstance()->showGuildMemberDialog(true, GUILD_MEMBERS); });
    }
    static void comes(GUILD_CMD command, const std::function<void(GuildCSResponseParam&)>& fill = {}) {
        GuildCS_Response response{};
        response.bCommand = static_cast<uint8_t>(command);
        // Without fill the answer keeps its zeros, so a list in it has no entries.
        if (fill) fill(response.stResponse);
        answer(response);
    }
    // What a press leads to: the sub-command that leaves, 0 for none.
    int sends(std::string_view selector) {
        // Older requests are dropped first. If the press sends several, the last one counts.
        allSent<GuildCS_Request>();
        press(selector);
        run(0.3f);
        const auto requests = allSent<GuildCS_Request>();
        return requests.empty() ? 0 : requests.back().bCommand;
    }
    // The text goes through a window of its own: the press on the field opens it, typing fills it,
    // and pressSend hands the text back. Time runs after each step so that the next one finds its
    // window.
    void write(std::string_view field, std::string_view text) {
        press(field);
        run(0.5f);
        engine::typeText(text);
        run(0.3f);
        press("pressSend");
        run(0.5f);
    }

    GuildMgr* guilds = GuildMgr::GetInstance();
    // This is read from guilds, so it must stay declared below it: members are initialised in the
    // order of their declaration.
    GuildData* guild = guilds->GetGuildData();
    GuildDetailInfo shown;
    GuildData::Members members;
};

TEST_F(GuildWindows, TheListSaysWhenNobodyHasApplied) {
    open([] { GuildMgr::GetInstance()->showGuildApplyDialog(true); });
    comes(GUILD_FETCH_APPLICANTS);
    EXPECT_TRUE(shows("noApplicants"));
    // The window is still open, so the hint has to go when the answer comes and not only when the
    // window is opened again.
    comes(GUILD_FETCH_APPLICANTS, [](auto& told) {
        told.stGetJoinGuildListCSRsp.bJoinCount = 1;
        told.stGetJoinGuildListCSRsp.joinUid[0] = pia;
    });
    EXPECT_FALSE(shows("noApplicants"));
}

// Only the guild itself tells how many members it has.
TEST_F(GuildWindows, TheGuildIsFetchedWhenItsMembersChange) {
    const auto asksFor = [](auto change) {
        allSent<GuildCS_Request>();
        change();
        const auto requests = allSent<GuildCS_Request>();
        return requests.empty() ? 0 : requests.back().bCommand;
    };
    const auto answered = [](uint8_t comesIn) {
        comes(GUILD_REPLY_APPLICANT,
              [=](auto& told) { told.stReplyJoinGuildCSRsp = {.ullApplyUid = 11, .bResult = comesIn}; });
    };
    // An accepted applicant (1) and a dismissed member both change the number, so the guild is
    // fetched again. A refusal (0) changes nothing and sends nothing.
    EXPECT_EQ(asksFor([&] { answered(1); }), GUILD_FETCH);
    EXPECT_EQ(asksFor([&] { answered(0); }), 0);
    EXPECT_EQ(asksFor([] {
                  comes(GUILD_KICK_MEMBER, [](auto& told) { told.stKickGuildMemberCSRsp.ullMemberUid = pia; });
              }),
              GUILD_FETCH);
    openMembers();
    EXPECT_EQ(asksFor([] { AbstractPanel::fetchAllAnew(); }), GUILD_FETCH_MEMBERS) << "as at midnight";
}

// First the player must have the price. Then the window points for a second at the first thing that he hasn't
// filled in.
TEST_F(GuildWindows, AGuildIsFoundedWithAllThatItNeeds) {
    // The fixture has made him a member of Sunhill, and a founder starts without a guild.
    guilds->forgetMyGuild();
    open([] { GuildMgr::GetInstance()->showGuildCreateDialog(true); });
    set({{BASEINFO_TYPE_GOLD, 10}});
    press("pressCreate");
    run(0.5f);
    EXPECT_TRUE(engine::findText("You don't have enough gold."));
    press("pressOk");
    run(0.5f);

    set({{BASEINFO_TYPE_GOLD, 20000}});
    // These twenty letters are refused, and the window for the text stays open behind the notice.
    // So pressOk closes the notice first and pressClose then the window.
    write("pressInputName", "Lakeside is too long");
    EXPECT_TRUE(engine::findText("That is too long."));
    press("pressOk");
    run(0.5f);
    press("pressClose");
    run(0.5f);
    write("pressInputName", "La\nke");
    // Pressing create opens a question, and only its OK can send the request, so a gap shows as 0
    // here.
    const auto found = [this] {
        press("pressCreate");
        run(0.5f);
        return sends("pressOk");
    };
    // Gold and name are there, but city and description are both missing. Only the first gap, the
    // city, is marked, and nothing is sent.
    EXPECT_EQ(found(), 0);
    EXPECT_TRUE(engine::findNode("alertGroup_city"));
    EXPECT_FALSE(engine::findNode("alertGroup_name") || engine::findNode("alertGroup_info"));
    run(1);
    EXPECT_FALSE(engine::findNode("alertGroup_city"));

    // This stands for his choice of a city. Only the description is missing after it.
    PersonalMgr::getInstance()->cityPicked();
    write("pressInputInfo", "Swim\nwith us");
    press("pressCreate");
    run(0.5f);
    press("pressOk");
    run(0.3f);
    const CreateGuildCSReq request = sent<GuildCS_Request>().stRequest.stCreateGuildCSReq;
    EXPECT_STREQ(request.szGuildName, "La ke") << "one line, whatever he pastes";
    EXPECT_STREQ(request.szGuildNotice, "Swim with us");
}

TEST_F(GuildWindows, WhatIsTypedReachesWhoAskedForIt) {
    hear({"guildmessagesend"});
    guilds->showGuildMessageDialog(true, 2, 7, "Sun");
    run(0.5f);
    // Three letters are there already, so 58 more would make 61. The window counts down from 7,
    // and 7 - 61 would show -54. A text cut at sixty letters gives 7 - 60 = -53.
    engine::typeText(std::string(58, 'x'));
    run(0.3f);
    EXPECT_FALSE(engine::findText("-54")) << "sixty letters are the most";
    EXPECT_TRUE(engine::findText("Done")) << "it only fills a field";
    press("pressClose");
    run(0.5f);
    guilds->showGuildMessageDialog(true, 2, 7, "   ");
    run(0.5f);
    // Three blanks count as no text: no event is fired, and the window stays open for him to go on
    // typing.
    press("pressSend");
    run(0.5f);
    EXPECT_TRUE(events.empty() && engine::findSelector("pressSend"));
    engine::typeText("Sun");
    run(0.3f);
    press("pressSend");
    run(0.5f);
    // One press, one event, and this time the window closes.
    EXPECT_EQ(events.size(), 1u);
    EXPECT_FALSE(engine::findSelector("pressSend"));
}

TEST_F(GuildWindows, APasswordOpensAGuildOrClosesTheOwn) {
    // The listed guild has Sunhill's details but the harbour's id, so a request with 6 shows that
    // the id came from the list. The friend's guild, 77, is handed over on its own.
    GuildDetailInfo listed = shown;
    listed.stGuildInfo.ullGuildUid = harbour;
    const struct {
        GuildPswType type;
        int begin;
        std::vector<const char*> keys;
        int command, password;
        // A password has four digits at most, so the fifth key is ignored and 1234 is sent. Two
        // deletions turn 2468 into 24. OK without a digit sends -1, the value of a guild that has
        // no password.
        uint64_t guild;
    } cases[] = {
        {PASSWORD_OF_LISTED_GUILD, 0, {"press7"}, GUILD_ENTER, 7, harbour},
        {PASSWORD_OF_FRIENDS_GUILD, 0, {"press1", "press2", "press3", "press4", "press5"}, GUILD_ENTER, 1234, 77},
        {PASSWORD_TO_SET, 2468, {"pressDel", "pressDel"}, GUILD_SET_PASSWORD, 24, 0},
        {PASSWORD_TO_SET, 0, {}, GUILD_SET_PASSWORD, -1, 0},
    };
    for (const auto& entry : cases) {
        startAfresh();
        guilds->showGuildPasswordDialog(entry.type, entry.begin, &listed, 77);
        run(0.5f);
        for (const char* key : entry.keys) press(key);
        press("pressOk");
        const GuildCS_Request& request = sent<GuildCS_Request>();
        EXPECT_EQ(request.bCommand, entry.command);
        if (entry.command == GUILD_ENTER) {
            EXPECT_EQ(request.stRequest.stEnterGuildCSReq.iPassword, entry.password);
            EXPECT_EQ(request.stRequest.stEnterGuildCSReq.ullGuildUid, entry.guild);
        } else {
            EXPECT_EQ(request.stRequest.stSetPwdGuildCSReq.iPassword, entry.password);
        }
    }
}

// Each member sees the buttons for what he may do. When his rights change, so do the buttons.
TEST_F(GuildWindows, RightsDecideWhatMembersSee) {
    // One row each for the master, the deputy, a plain member and a visitor from the harbour.
    // Master and deputy may remove members, only the master leads, and the titles are there for
    // everyone who belongs to the guild.
    const struct {
        uint64_t master, vice, own;
        const char* button;
        bool removes, leads;
    } cases[] = {
        {ownUid, otto, sunhill, "btnEditInfo", true, true},
        {nora, ownUid, sunhill, "btnQuit", true, false},
        {nora, otto, sunhill, "btnQuit", false, false},
        {nora, otto, harbour, "btnApplication", false, false},
    };
    for (const auto& entry : cases) {
        shown.stGuildInfo.ullCreateUid = entry.master;
        enter(entry.own);
        // enter has just made Otto the deputy again, so the row's deputy has to be set after it.
        guild->SetCurViceMasterUid(entry.vice);
        open([] { GuildMgr::GetInstance()->showGuildInfoDialog(true, false); });
        for (const char* button : {"btnEditInfo", "btnQuit", "btnApplication"})
            EXPECT_EQ(shows(button), std::string_view(button) == entry.button) << button;
        openMembers();
        EXPECT_EQ(shows("btnEditGuest"), entry.removes);
        EXPECT_EQ(shows("btnNumberAdd"), entry.leads);
        EXPECT_EQ(shows("btnTitle"), entry.own == sunhill);
        // The button to hand the guild over is in the menu above a member's row, so that menu must
        // be open before the look.
        tap("btnAvatar@2");
        run(0.3f);
        EXPECT_EQ(shows("btnTransfer"), entry.leads);
    }
}

TEST_F(GuildWindows, WhoHandsTheGuildOverLeadsItNoMore) {
    shown.stGuildInfo.ullCreateUid = ownUid;
    enter(sunhill);
    openMembers();
    // Editing is switched on first, so that the buttons which exist only in that mode must go too
    // when the answer comes.
    press("pressEditGuest");
    EXPECT_TRUE(shows("btnDel"));
    comes(GUILD_TRANSFER, [](auto& told) { told.stTransferGuildCSRsp.ullMemberUid = pia; });
    run(0.2f);
    EXPECT_FALSE(shows("btnDel") || shows("btnEditGuest") || shows("btnEditGuestDone") || shows("btnNumberAdd"));
}

// The menu over a row of the list closes when the list does. A touch beside it closes it and also presses what is
// there.
TEST_F(GuildWindows, AMenuGoesWithItsList) {
    openMembers();
    tap("btnAvatar@2");
    run(0.3f);
    ASSERT_TRUE(shows("menuGroup"));
    // The password group belongs to the guests' page. Seeing it proves that the press which closed
    // the menu also changed the page.
    press("pressMenuGuest");
    run(0.3f);
    EXPECT_FALSE(shows("menuGroup"));
    EXPECT_TRUE(shows("passwordGroup"));
    press("pressMenuMem");
    tap("btnAvatar@2");
    run(0.3f);
    ASSERT_TRUE(shows("menuGroup"));
    // This time the list is closed from outside, with no touch that could take the menu away.
    DialogsManager::GetInstanse()->CloseAllDialog();
    run(0.5f);
    EXPECT_FALSE(shows("menuGroup"));
}

TEST_F(GuildWindows, PlacesAreBoughtOneStepAfterTheOther) {
    shown.stGuildInfo.ullCreateUid = ownUid;
    // The first three rows are refusals: all places bought, no more at this level, too few
    // diamonds. The last is the offer itself and must stay last, because its question is answered
    // after the loop.
    const struct {
        int bought, level, diamonds;
        std::string says;
    } cases[] = {
        {20, 9, 999, gameText(276)},
        {4, 1, 999, gameText(278)},
        {0, 1, 3, gameText(30)},
        {0, 1, 999, gameText(277, {20, 2})},
    };
    for (const auto& entry : cases) {
        shown.stGuildInfo.bGuildLevel = static_cast<uint8_t>(entry.level);
        enter(sunhill);
        guild->SetAddMemberNumber(entry.bought);
        set({{BASEINFO_TYPE_DIAMOND, entry.diamonds}});
        openMembers();
        press("pressNumberAdd");
        run(0.5f);
        // Only the part before the first " [" is looked for. Where a text has none, find returns
        // npos and substr keeps the whole text.
        EXPECT_TRUE(engine::findText(entry.says.substr(0, entry.says.find(" ["))));
    }
    EXPECT_EQ(sends("pressOk"), GUILD_ADD_MEMBERS);
}

TEST_F(GuildWindows, OnlyTheLastOneEndsTheGuild) {
    shown.stGuildInfo.ullCreateUid = ownUid;
    // First with all four members, when OK may send nothing, then with the master alone, when it
    // dissolves the guild.
    for (const bool alone : {false, true}) {
        if (alone) members = {{.ullMemberUid = ownUid}};
        enter(sunhill);
        open([] { GuildMgr::GetInstance()->showGuildEditInfoDialog(true, "Sunhill", 0, "Tea"); });
        press("pressExplode");
        run(0.5f);
        EXPECT_EQ(sends("pressOk"), alone ? GUILD_DISMISS : 0);
    }
}

TEST_F(GuildWindows, AskBeforeHeLeavesOrHandsOver) {
    open([] { GuildMgr::GetInstance()->showGuildInfoDialog(true, false); });
    SharedLayers::endWaiting();
    // The first press only asks; the request leaves with the OK. It is the same with the transfer
    // below.
    EXPECT_EQ(sends("pressQuit"), 0);
    EXPECT_EQ(sends("pressOk"), GUILD_QUIT);

    shown.stGuildInfo.ullCreateUid = ownUid;
    enter(sunhill);
    // No row is tapped here, so the member whom the menu is about has to be set by hand.
    guilds->SetCurrentSelectedUid(pia);
    open([] { GuildMgr::GetInstance()->showGuildMemberTipLayer(true, {500, 300}); });
    EXPECT_EQ(sends("pressTransfer"), 0);
    EXPECT_EQ(sends("pressOk"), GUILD_TRANSFER);
}

// Another member may have the card by the time the master answers.
TEST_F(GuildWindows, DismissWhomTheyAskedAbout) {
    shown.stGuildInfo.ullCreateUid = ownUid;
    members = {{.ullMemberUid = ownUid}, {.ullMemberUid = pia}};
    enter(sunhill);
    openMembers();
    press("pressEditGuest");
    press("pressDel");
    run(0.5f);
    // Nora (8) takes Pia's row while the question is open. The OK must still dismiss 10, so the
    // question has to hold on to the uid and not to the row.
    members.back().ullMemberUid = nora;
    enter(sunhill);
    guilds->showMembersAnew();
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(sent<GuildCS_Request>().stRequest.stKickGuildMemberCSReq.ullMemberUid, pia);
}

TEST_F(GuildWindows, TheMasterChoosesTitles) {
    // Set 1 is in force and Nora is the master, so the player may look at another set but not
    // change to it.
    guild->SetSelectGuildTitle(1);
    open([] { GuildMgr::GetInstance()->ShowGuildTitleDialog(true); });
    tap("btnSelect@2");
    run(0.3f);
    EXPECT_EQ(sends("pressOk"), 0);
    EXPECT_FALSE(shows("itemHolder")) << "for others OK only closes it";
    shown.stGuildInfo.ullCreateUid = ownUid;
    enter(sunhill);
    open([] { GuildMgr::GetInstance()->ShowGuildTitleDialog(true); });
    EXPECT_EQ(sends("pressOk"), 0);
    EXPECT_TRUE(shows("itemHolder")) << "he hasn't chosen yet";
    tap("btnSelect@2");
    run(0.3f);
    EXPECT_EQ(sends("pressOk"), GUILD_SELECT_TITLES);
    // The press alone doesn't close the window. It waits for this answer, and the new titles count
    // from then on.
    comes(GUILD_SELECT_TITLES, [](auto& told) { told.stSelectTitleGuildCSRsp.iTitleId = 2; });
    run(0.5f);
    EXPECT_FALSE(shows("itemHolder"));
    EXPECT_EQ(guilds->titleInBrackets(0), "[Captain]");

    using Editor = GuildTitleEditDialog;
    // Both give the place of the first wrong field, counted from 1, and 0 if there is none. The
    // third and fifth fields are empty, so it is 3; "b" stands second and fourth, so it is 2.
    EXPECT_EQ(Editor::checkNoInput({"a", "b", "", "d", "", "f"}), 3);
    EXPECT_EQ(Editor::checkNoSame({"a", "b", "c", "b", "e", "f"}), 2);
    EXPECT_EQ(Editor::checkNoInput({"a", "b"}) + Editor::checkNoSame({"a", "b"}), 0);

    open([] { GuildMgr::GetInstance()->ShowGuildTitleDialog(true); });
    press("pressCustom");
    run(0.5f);
    press("pressInputTf");
    run(0.5f);
    // The event is fired by hand so that a longer text than the title can hold arrives. The cut
    // must fall between two characters: each of these takes four bytes in UTF-8, and half of one
    // would be no text.
    auto* const typed = EventTypes::EventGuildMessageData::create();
    typed->kind = EventTypes::EventGuildMessageData::titleName;
    typed->text = "😀😀";
    fire("guildmessagesend", typed);
    EXPECT_EQ(text("tfLevel1"), "😀") << "he sees what will be kept";
}

TEST_F(GuildWindows, ANewSearchIsReadFromItsBeginning) {
    open([] { GuildMgr::GetInstance()->showGuildSearchDialog(true, true); });
    const auto finds = [&](const std::string& name) {
        comes(GUILD_SEARCH, [&](auto& told) {
            SearchGuildCSRsp& found = told.stSearchGuildCSRsp;
            // The count in the answer is also the loop's counter, so it ends at 20 and fits the
            // entries filled.
            for (found.bGuildCount = 0; found.bGuildCount < 20; found.bGuildCount++) {
                GuildInfo& guild = found.astGuildDetailInfoList[found.bGuildCount].stGuildInfo;
                put(guild.szGuildName, name + std::to_string(found.bGuildCount));
            }
        });
        run(0.2f);
    };
    finds("Cape ");
    drag({400, 150}, {400, 450});
    run(2);
    // Unless the list has really moved, the last check would prove nothing.
    ASSERT_FALSE(engine::findText("Cape 0"));
    press("pressSearch");
    finds("Hill ");
    EXPECT_TRUE(engine::findText("Hill 0"));
}

TEST_F(GuildWindows, AnEmptyLineLooksForNoNumber) {
    open([] { GuildMgr::GetInstance()->showGuildSearchDialog(true, true); });
    const auto lookedFor = [this] {
        allSent<GuildCS_Request>();
        press("pressSearch");
        return sent<GuildCS_Request>().stRequest.stSearchGuildCSReq.iSearchValue;
    };
    const auto chooseNumber = [this] {
        SharedLayers::endWaiting();
        press("pressSort");
        press("pressSortMenu_id");
    };
    chooseNumber();
    write("pressSearchInput", "12");
    EXPECT_EQ(lookedFor(), 12);
    // Choosing the kind of search again leaves the line empty. The next search must then carry 0
    // and not the 12 from before.
    chooseNumber();
    EXPECT_EQ(lookedFor(), 0);
}

TEST_F(GuildWindows, ListedGuildsAreVisitedAndJoined) {
    guilds->forgetMyGuild();
    open([] { GuildMgr::GetInstance()->showGuildSearchDialog(true, true); });
    // The window searches by itself when it opens, before anything is pressed.
    const GuildCS_Request first = sent<GuildCS_Request>();
    EXPECT_EQ(first.bCommand, GUILD_SEARCH);
    EXPECT_EQ(first.stRequest.stSearchGuildCSReq.bSearchType, 1);
    const auto finds = [&](int password) {
        comes(GUILD_SEARCH, [&](auto& told) {
            told.stSearchGuildCSRsp.bGuildCount = 1;
            told.stSearchGuildCSRsp.astGuildDetailInfoList[0] = shown;
            told.stSearchGuildCSRsp.astGuildDetailInfoList[0].stGuildInfo.iPassword = password;
        });
        run(0.2f);
    };
    // The password in the list decides what a visit does. With -1 he enters at once, with -2 he is
    // asked for the digits first, and a plain number such as 1234 leads nowhere.
    finds(1234);
    EXPECT_EQ(sends("pressVisit"), 0) << "no list tells a password";
    finds(-1);
    EXPECT_EQ(sends("pressVisit"), GUILD_ENTER);
    SharedLayers::endWaiting();
    finds(-2);
    EXPECT_EQ(sends("pressVisit"), 0);
    EXPECT_TRUE(shows("tfNum1"));
    press("pressClose");
    run(0.5f);
    EXPECT_EQ(sends("pressApplication"), GUILD_APPLY);
    comes(GUILD_APPLY);
    run(0.5f);
    EXPECT_FALSE(shows("btnApplication"));
    press("pressOk");
    run(0.5f);

    // A new search brings the button back, so that the next check can see it go for another
    // reason.
    finds(-1);
    EXPECT_TRUE(shows("btnApplication"));
    // Whoever has a guild can't apply to others, so the open list must drop its buttons as soon as
    // his own guild arrives.
    guild->setMyGuildID(harbour);
    comes(GUILD_FETCH,
          [](auto& told) { told.stGetGuildInfoCSRsp.stGuildDetailInfo.stGuildInfo.ullGuildUid = harbour; });
    run(0.2f);
    EXPECT_FALSE(shows("btnApplication")) << "another guild has let him in";
}
