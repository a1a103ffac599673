/*
 * Drives the study dialog against answers the tests write themselves. The constructor loads the
 * tables, reports every slot free and opens the dialog. A test then taps its way to a request,
 * takes it with sent or allSent, and hands back a slot notice made by slots(). Each run() gives
 * the dialog time to react, so it stands between a tap or an answer and the check that depends on
 * it.
 */
#include "Classes/funcmodules/StudyModule/Study.records.h"
#include "Classes/funcmodules/StudyModule/StudyMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/SciTechConfigData.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

struct Research : PlayerFixture {
    Research() {
        ConfigMgr::GetInstance()->LoadConfig();
        answer(slots({}));
        StudyMgr::getInstance()->toggleDialog(true);
        run(0.5f);
        // Takes what opening the dialog has sent, so that the tests count their own requests from
        // none.
        allSent<Business_SciTech_Request>();
    }

    // Entries keep the order they are given in: nNumber is both the next index and, at the end,
    // the count. With an empty vector it stays as construct() left it.
    static Business_SciTech_Response slots(std::vector<SciTechInfo> busy) {
        Business_SciTech_Response response;
        response.bCommand = SCI_TECH_NOTIFY;
        SciTechSys& list = response.stResponseParam.stNotify;
        list.construct();
        for (const SciTechInfo& info : busy) list.astInfoList[list.nNumber++] = info;
        return response;
    }
    // The number after @ counts from 1 and the grid index from 0, so while all slots are free
    // tapFreeSlot(2) leads to bGridIndex 1.
    void tapFreeSlot(int which) {
        tap(std::string("BtnAddStudy@") + std::to_string(which));
        run(0.5f);
    }

    // Built before the constructor's body runs, so it is in place when the dialog opens.
    SharedLayers layers{scene};
};

TEST_F(Research, BeginsInTheSlotThatWasTapped) {
    data->updateOneUserData(BASEINFO_TYPE_GOLD, 100'000);
    tapFreeSlot(2);
    press("pressStudy");
    run(0.5f);
    press("pressStartStudy");
    run(0.5f);
    EXPECT_TRUE(allSent<Business_SciTech_Request>().empty()) << "notes are missing: he is asked";
    tap("btnYes");
    run(0.5f);
    const SciTechInfo wish = sent<Business_SciTech_Request>().stRequestParam.stResearch;
    EXPECT_EQ(wish.bGridIndex, 1);
    EXPECT_EQ(wish.dwEndTime, 1u) << "gold makes up for them";

    // The notice that fills the slot comes before the answer that the research has begun. It
    // reuses the wish itself as the busy entry.
    answer(slots({wish}));
    Business_SciTech_Response begun;
    begun.bCommand = SCI_TECH_RESEARCH;
    answer(begun);
    run(0.5f);
    EXPECT_FALSE(engine::findSelector("pressStartStudy"));
    EXPECT_TRUE(engine::findNode("BtnAddStudy@2"));
    EXPECT_FALSE(engine::findNode("BtnAddStudy@3"));
}

// The answer about one subject comes while the player looks at the next one already, since his wait has ended
// before.
TEST_F(Research, BeginsWhileThePlayerLooksAtAnotherOne) {
    data->updateOneUserData(BASEINFO_TYPE_GOLD, 100'000);
    tapFreeSlot(1);
    press("pressStudy");
    run(0.5f);
    press("pressStartStudy");
    run(0.5f);
    tap("btnYes");
    run(0.5f);
    SharedLayers::endWaiting();
    press("pressClose");
    run(0.5f);
    press("pressStudy@2");
    run(0.5f);
    // This is the request that btnYes sent for the first subject; it is picked up only now.
    const SciTechInfo wish = sent<Business_SciTech_Request>().stRequestParam.stResearch;
    answer(slots({wish}));
    Business_SciTech_Response begun;
    begun.bCommand = SCI_TECH_RESEARCH;
    answer(begun);
    run(0.5f);
    press("pressClose");
    run(0.5f);
    EXPECT_NE(text("StudyTitle"), config<SciTechConfigData>().getSciTechCfgByID(wish.iId)->szName)
        << "that one isn't offered any more";
}

TEST_F(Research, CountsDownAndAsksWhatComesNext) {
    // In a notice dwEndTime is the seconds left: 5 shows as 00:00:04 after a tenth of a second.
    answer(slots({{.bGridIndex = 1, .iId = 2, .dwEndTime = 5}, {.bGridIndex = 7, .iId = 3, .dwEndTime = 90}}));
    run(0.1f);
    EXPECT_EQ(text("StudyLeftTime"), "00:00:04");
    EXPECT_TRUE(StudyMgr::getInstance()->isUnderResearch(3)) << "in a slot that isn't shown";
    run(3);
    EXPECT_TRUE(allSent<Business_SciTech_Request>().empty());
    // Now 6.1 seconds have gone by, past the 5 of the first entry but far from the 90 of the
    // second.
    run(3);
    EXPECT_EQ(text("StudyLeftTime"), "00:00:00");
    EXPECT_EQ(allSent<Business_SciTech_Request>().size(), 1u) << "once, whatever the answer is";
    // The subject is still listed with nothing left, so the dialog has to ask again within the
    // next 2.5 seconds.
    answer(slots({{.bGridIndex = 1, .iId = 2, .dwEndTime = 0}}));
    run(2.5f);
    EXPECT_EQ(allSent<Business_SciTech_Request>().size(), 1u) << "the server needed a moment longer";
}
