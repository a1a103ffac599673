/*
 * Tests the mail window, MailMgr and the list of what letters have brought, while the test plays
 * the server's mailbox. MailMgr asks for letters by offset, and serve answers from box until no
 * further page is wanted. Other requests are answered by hand with tell; presents that were taken
 * go on to IncomeMgr, which keeps them in a file for the account. A change to box alone tells the
 * game nothing: the test must send an answer or have the game fetch again.
 */
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/IncomeModule/IncomeMgr.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/ui/TableView.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

namespace {

constexpr uint16_t present = 12, greeting = 2;

// Members that aren't named start out empty, so bNumber counts up from 0, and a letter without
// things brings nothing.
Mail mail(uint32_t index, uint16_t type, std::initializer_list<tagGeneralThing> things = {}) {
    Mail mail{.dwIndex = index, .ullSender = 2001, .wType = type, .dwSpecialID = wheat};
    for (const auto& thing : things)
        mail.astItem[mail.bNumber++] = {.iItemID = thing.dwItemID, .iItemNumber = thing.dwItemNum};
    return mail;
}

}  // namespace

// A mailbox on the server, which the test plays.
struct Mails : PlayerFixture {
    Mails() {
        tables.write({{"Mail",
                       "dwType,szText,dwNpcID,dwActivityID\n2,Hello!,0,0\n9,From the town.,600001,0\n"
                       "12,Here is %s.,0,0\n20,It is over.,600001,3\n"}});
        tables.change({{"Parameter", "iID,iValue\n49,50\n349,3\n351,3\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
        TimerManager::getInstance()->init(scene, true);
        // Must be set before IncomeMgr::Init, as the account's name is part of the name of the
        // file that Init reads.
        data->openId = "reader";
        IncomeMgr::GetInstance()->Init();
        StorageMgr::GetInstance()->ResetModuleData();
        // Has to follow the reset, which would otherwise undo it.
        StorageMgr::GetInstance()->UpDataStorageExpand(1);
        mgr->ResetModuleData();
    }
    ~Mails() override { DialogsManager::GetInstanse()->closeAllAtOnce(); }

    // fill gets the whole parameter record and picks the part that suits the command.
    void tell(MAIL_CMD command, auto&& fill) {
        Mail_Response response;
        response.bCommand = command;
        response.stResponseParam.stFetchMailRsp.construct();
        fill(response.stResponseParam);
        answer(response);
    }
    // Sends at most 20 letters from offset on, along with the size of the whole box. Of 30
    // letters, offset 20 gives the last ten; an offset at the end gives an empty page.
    void tellPage(size_t offset) {
        tell(MAIL_FETCH, [&](auto& answer) {
            FetchMailRsp& page = answer.stFetchMailRsp;
            page.wTotalNumber = static_cast<uint16_t>(box.size());
            page.wOffset = static_cast<uint16_t>(offset);
            for (size_t i = offset; i < box.size() && page.stMailList.bNumber < 20; ++i)
                page.stMailList.astMail[page.stMailList.bNumber++] = box[i];
        });
    }
    // Answers until nothing more is asked for; gives back the offsets.
    std::vector<int> serve() {
        std::vector<int> offsets;
        // exchange reads the flag and clears it, so another round follows only if this one
        // answered a request for a page. An answer may lead the game to ask for the next page, and
        // the round after the last one finds nothing.
        for (bool asked = true; std::exchange(asked, false);) {
            for (const auto& request : allSent<Mail_Request>()) {
                // Other requests are lost here, since allSent has already taken them. A test that
                // wants to see them must look before it calls serve.
                if (request.bCommand != MAIL_FETCH) continue;
                offsets.push_back(request.stRequestParam.stFetchMailReq.wOffset);
                tellPage(static_cast<size_t>(offsets.back()));
                asked = true;
            }
        }
        run(0.3f);
        return offsets;
    }
    std::vector<int> openBox() {
        mgr->showMailDialog(true);
        return serve();
    }

    // Drags at most 30 times and lets the list come to rest after each. If the words don't turn
    // up, the check fails here and not at the caller.
    float scrollTo(std::string_view words) {
        for (int i = 0; i < 30 && !engine::findText(words); ++i) {
            drag({568, 200}, {568, 400});
            run(1);
        }
        EXPECT_TRUE(engine::findText(words));
        return heightOf(words);
    }

    TestTables tables;
    SharedLayers layers{scene};
    MailMgr* mgr = MailMgr::GetInstance();
    std::vector<Mail> box;
};

TEST_F(Mails, ComePageByPage) {
    mgr->showMailDialog(true);
    run(0.3f);
    EXPECT_FALSE(engine::findNode("imgNoMail")) << "nobody knows yet";
    EXPECT_EQ(serve(), std::vector{0});
    EXPECT_TRUE(engine::findNode("imgNoMail"));
    mgr->showMailDialog(false);
    run(0.5f);

    for (uint32_t i = 0; i < 300; ++i) box.push_back(mail(1000 + i, greeting));
    // 300 letters at 20 a page make 15 requests, the last one from offset 280.
    const std::vector<int> offsets = openBox();
    EXPECT_EQ(offsets.size(), 15u);
    EXPECT_EQ(offsets.back(), 280);
    EXPECT_TRUE(engine::findText("300/50"));
    // One that arrives pushes the others on; none shows twice.
    box.insert(box.begin(), mail(2000, greeting));
    mgr->SetMailNum(301);
    mgr->FetchNewMail();
    // The game knows 300 of 301 letters and asks from offset 300. There it gets letter 1299, which
    // it already had from place 299 before the new one came in front.
    EXPECT_EQ(serve(), std::vector{300});
    mgr->FetchNewMail();
    EXPECT_EQ(serve(), std::vector<int>{}) << "the last one is known";
    mgr->SendDelMutiMailReq();
    EXPECT_TRUE(engine::findText(gameText(653)));
}

// The second page of letters comes when the window is already closed. The next window must begin with the first
// page all the same.
TEST_F(Mails, AreForgottenWithTheirWindow) {
    for (uint32_t i = 0; i < 30; ++i) box.push_back(mail(i, greeting));
    openBox();
    mgr->showMailDialog(false);
    run(0.5f);
    // The answer to a request whose window is gone. If its ten letters were kept, the next window
    // wouldn't ask from 0.
    tellPage(20);
    EXPECT_EQ(openBox(), (std::vector{0, 20}));
    EXPECT_EQ(mgr->GetMailNum(), 30);
}

TEST_F(Mails, GiveWhatTheyBring) {
    box = {mail(8, present, {{wheat, 40}}), mail(7, present, {{wheat, 3}, {BASEINFO_TYPE_GOLD, 20}})};
    openBox();
    EXPECT_TRUE(engine::findText("+20"));
    EXPECT_TRUE(engine::findText("Here is wheat."));
    press("pressGet");
    const auto request = sent<Mail_Request>();
    EXPECT_EQ(request.bCommand, MAIL_DELETE);
    EXPECT_EQ(request.stRequestParam.stDelMailReq.dwIndex, 7u);
    // The letter leaves the window with the server's answer, not with the press.
    tell(MAIL_DELETE, [](auto& answer) { answer.stDelMailRsp.dwIndex = 7; });
    EXPECT_EQ(mgr->GetMailNum(), 1);
    EXPECT_TRUE(engine::findText("1/50"));

    const auto& incomes = IncomeMgr::GetInstance()->getData();
    ASSERT_EQ(incomes.size(), 1u);
    EXPECT_EQ(incomes[0].items.size(), 2u);
    // Reads the file again, so the one entry found below must have been written when the present
    // was taken.
    IncomeMgr::GetInstance()->Init();  // the next login
    EXPECT_EQ(IncomeMgr::GetInstance()->getData().size(), 1u);
    IncomeMgr::GetInstance()->ShowIncomeDialog();
    run(0.5f);
    EXPECT_TRUE(engine::findText("Here is wheat. 3 wheat, 20 gold"));
}

// The player has taken a letter's present, but the answer was lost. After the next login the letter is gone.
TEST_F(Mails, AreReadAnewAfterALogin) {
    box = {mail(8, greeting), mail(7, present, {{wheat, 3}})};
    openBox();
    press("pressGet");
    // The server has handed out the present and removed letter 7, the last in the box. The game
    // still shows it.
    box.pop_back();
    allSent<Mail_Request>();
    AbstractPanel::fetchAllAnew();
    EXPECT_EQ(serve(), std::vector{0});
    EXPECT_FALSE(engine::findSelector("pressGet"));
    EXPECT_TRUE(engine::findText("1/50"));
}

TEST_F(Mails, WaitForRoomInTheWarehouse) {
    // Leaves room for a single wheat. The two things in the letter have to be added up before they
    // are compared with it.
    const Item much{.iItemID = wheat, .iItemNumber = StorageMgr::GetInstance()->getMetarialMaxNum() - 1};
    StorageMgr::GetInstance()->updateStorage(1, &much);
    box = {mail(7, present, {{wheat, 1}, {wheat, 1}})};  // either would fit, not both
    openBox();
    press("pressGet");
    EXPECT_TRUE(engine::findText(gameText(43)));
    // The game refuses by itself, and the letter stays where it is.
    EXPECT_TRUE(allSent<Mail_Request>().empty());
}

TEST_F(Mails, TellOfAnActivitysEnd) {
    box = {mail(7, 20)};
    openBox();
    // The letter brings nothing, so it has no button to take a present. The one it has leads on to
    // the activity that its row names.
    EXPECT_FALSE(engine::findSelector("pressGet"));
    press("pressOk");
    run(0.5f);
    EXPECT_TRUE(engine::findText("Bring comfortable shoes. See you there!"));
}

TEST_F(Mails, AreClearedAwayByKinds) {
    // Five letters, at 0, 50, 100, 150 and 200, are greetings, and the other 245 are of the
    // present kind. That is more than the 200 one request takes.
    for (uint32_t i = 0; i < 250; ++i) box.push_back(mail(i, i % 50 ? present : greeting));
    openBox();
    press("pressMail");
    EXPECT_TRUE(engine::findText(gameText(527, {3})));
    press("pressOk");
    run(0.5f);
    // The first press was refused with a text that names 3. With this level the same button leads
    // to a question, and pressOk then sends the request.
    user->updateOneAttr(BASEINFO_TYPE_LEVEL, 3);
    press("pressMail");
    run(0.5f);
    press("pressOk");
    run(0.5f);
    const auto request = sent<Mail_Request>();
    EXPECT_EQ(request.bCommand, MAIL_DELETE_MANY);
    EXPECT_EQ(request.stRequestParam.stDelMutiMailReq.wNumber, 200);  // the next press takes the rest
    box.clear();
    tell(MAIL_DELETE_MANY, [](auto&) {});
    // After the deletion the game doesn't reckon what is left but reads the box again from the
    // start.
    EXPECT_EQ(serve(), std::vector{0});
    EXPECT_TRUE(engine::findNode("imgNoMail"));
}

// --- What they have brought today, on this device.

TEST_F(Mails, LeaveAListThatStaysWhileNamesCome) {
    // The amounts from 1 to 20 tell the lines apart, and there are enough of them that the list
    // has to be scrolled.
    for (int i = 1; i <= 20; ++i) IncomeMgr::GetInstance()->AddMailIncome(mail(1, present, {{wheat, i}}));
    IncomeMgr::GetInstance()->ShowIncomeDialog();
    run(0.5f);
    const float height = scrollTo("Here is wheat. 5 wheat");
    // The names of players have come, and the list is filled again. It must not jump back to its
    // beginning.
    fire("hasfetchsnapinfo");
    EXPECT_FLOAT_EQ(heightOf("Here is wheat. 5 wheat"), height);
}

TEST_F(Mails, LeaveTheirPresentsInTheAccountsFile) {
    auto* incomes = IncomeMgr::GetInstance();
    const auto now = std::to_string(engine::Clock::seconds());
    const std::string file = folder + "income_reader.txt";
    // A line holds time, sender, kind, the number of things, and then id and amount of each. Just
    // the first line here is whole, of today and of a known kind. The others have an impossible
    // number of things, break off before the amount, are from 1970, have the unknown kind 77, are
    // empty or hold no numbers.
    engine::Files::get().write(file, now + " 5 12 1 211001 3 \n" + now + " 5 12 9999999 1 1 \n" + now +
                                         " 5 12 1 2\n" + "86400 5 12 1 211001 3 \n" + now +
                                         " 5 77 1 211001 3 \n\nnonsense\n");
    incomes->Init();
    ASSERT_EQ(incomes->getData().size(), 1u);
    incomes->AddMailIncome(mail(1, present, {{wheat, 1}}));
    incomes->AddMailIncome(mail(2, present));                 // without presents
    incomes->AddMailIncome(mail(3, greeting, {{wheat, 1}}));  // no such kind
    // The bad lines are gone from the file as well, and of the three new letters only the first
    // has added one.
    EXPECT_EQ(engine::Files::get().read(file), now + " 5 12 1 211001 3 \n" + now + " 2001 12 1 211001 1 \n");
    // A day later the list is empty, and so is the file.
    setTime(engine::Clock::seconds() + 86400);
    EXPECT_TRUE(incomes->getData().empty());
    EXPECT_EQ(engine::Files::get().read(file), "");

    data->openId = "../reader";  // names no file
    incomes->Init();
    incomes->AddMailIncome(mail(1, present, {{wheat, 1}}));
    // The entry is held in memory although it has no file to go to.
    EXPECT_EQ(incomes->getData().size(), 1u);
    EXPECT_EQ(engine::Files::get().read(file), "");
}
