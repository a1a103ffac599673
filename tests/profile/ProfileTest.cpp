/*
 * Plays the server for the profile windows: the player's own profile with mood, name, gender and
 * city, his message board, the card of another player, the photo and the recorded voice. Requests
 * are taken with sent() or allSent(), answers are built with person() or profileOf() and given to
 * answer(), and run() lets dialogs open and close between two presses. Taking requests also
 * removes them, so a bare allSent() clears the way for the next check. ProfileBoard adds a small
 * board on the server's side that grows, shrinks and is sent in pages.
 */
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"

#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoard.records.h"
#include "Classes/funcmodules/PersonalModule/Photos.records.h"
#include "Classes/funcmodules/PersonalModule/UI/FriendInfoDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/PersonInfoDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/SelectCityInfoDialog.h"
#include "data/Texts.h"
#include "engine/ui/TextField.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

namespace {
constexpr uint64_t stranger = 3001;

// The parameters are constructed for the command before fill writes to them; in the other order,
// constructing could undo what was filled in.
template <class Fill>
Person_Response person(PERSON_CMD command, Fill fill) {
    Person_Response response;
    response.bCommand = static_cast<uint8_t>(command);
    response.stResponseParam.construct(response.bCommand);
    fill(response.stResponseParam);
    return response;
}

// Name and gender are fixed, and tests count on them: the rename test types the same name again,
// and the gender test begins with a boy.
Person_Response profileOf(uint64_t uid, std::string_view mood) {
    return person(PERSON_FETCH, [&](auto& param) {
        FetchPersonRsp& profile = param.stFetchPersonRsp;
        profile.ullUid = uid;
        profile.bGender = PERSON_GENDER_MALE;
        put(profile.szRoleName, "Jo");
        put(profile.szMood, mood);
    });
}

// Replaces the whole text of the field. A field must be open, as openField() is used without a
// check; after a message has been closed, a test may have to press the field first.
void type(std::string_view text) {
    engine::TextField::openField()->setText("");
    engine::TextField::insertIntoOpenField(text);
}

// A letter may have several bytes, so it comes as a string and count means letters, not bytes. The
// count must not be negative, since the loop ends just at zero.
std::string repeated(std::string_view letter, int count) {
    std::string text;
    while (count--) text += letter;
    return text;
}

}  // namespace

struct Profile : PlayerFixture {
    Profile() {
        ConfigMgr::GetInstance()->LoadConfig();
        // Enough diamonds that a new name, which has its price, gets as far as the question and
        // the request.
        user->updateOneAttr(BASEINFO_TYPE_DIAMOND, 1000);
        // The manager is shared by all tests of the program, so what an earlier one left in it is
        // reset before a window opens.
        profiles->ResetModuleData();
    }
    // Opens the window and answers at once as the server would. The requests made on the way are
    // dropped, so that the next ones a test sees come from its own presses.
    void openOwn() {
        profiles->ShowPersonalInfoDialog(true, PersonalMgr::infoTab);
        answer(profileOf(ownUid, "Sunny"));
        run(0.5f);
        allSent<Person_Request>();
    }

    SharedLayers layers{scene};
    PersonalMgr* profiles = PersonalMgr::getInstance();
};

TEST_F(Profile, ShowsEachChangeWithItsAnswer) {
    profiles->ShowPersonalInfoDialog(true, PersonalMgr::infoTab);
    EXPECT_EQ(sent<Person_Request>().stRequestParam.stFetchPersonReq.ullUid, ownUid);
    profiles->ShowSettingDialog(true);
    EXPECT_FALSE(engine::findNode("btnMale")) << "the profile isn't there yet";
    openOwn();
    EXPECT_EQ(text("tfDescription"), "Sunny");
    EXPECT_TRUE(engine::findNode("iconBoy"));

    press("pressSetting");
    run(0.5f);
    press("pressFemale");
    EXPECT_EQ(sent<Person_Request>().stRequestParam.stChangePersonGenderReq.bGender, PERSON_GENDER_FEMALE);
    answer(person(PERSON_CHANGE_GENDER,
                  [](auto& param) { param.stChangePersonGenderRsp.bGender = PERSON_GENDER_FEMALE; }));
    // Nobody asked for a new name or city here. The windows and the user data follow the answers,
    // not the requests, and they do so at once, without a run() in between.
    answer(person(PERSON_CHANGE_NAME, [](auto& param) { put(param.stChangePersonNameRsp.szRoleName, "Kim"); }));
    answer(person(PERSON_CHANGE_AREA, [](auto& param) { param.stChangePersonAreaRsp.dwAreaID = 102; }));
    EXPECT_TRUE(engine::findNode("iconGirl"));
    EXPECT_EQ(user->getGender(), PERSON_GENDER_FEMALE);
    EXPECT_EQ(text("gameName"), "Kim");
    EXPECT_EQ(text("cityName"), "Coast Sunny Bay");
    EXPECT_TRUE(engine::findNode("btnRevise"));
}

// To fetch the board puts out the mark for what is new on it.
TEST_F(Profile, ABoardIsReadOnlyWhileItShows) {
    openOwn();
    EXPECT_TRUE(allSent<MessageBoard_Request>().empty());
    profiles->ShowPersonalInfoDialog(true, PersonalMgr::messageBoardTab);
    EXPECT_EQ(allSent<MessageBoard_Request>().size(), 1u);
}

// The player's own board.
struct ProfileBoard : Profile {
    ProfileBoard() {
        // Thirty messages are more than the 20 of one page. They are written before the window
        // opens, so the first fetch finds them.
        for (int i = 0; i < 30; ++i) write(stranger);
        openOwn();
        profiles->ShowPersonalInfoDialog(true, PersonalMgr::messageBoardTab);
        serve();
    }
    // Changes the server's side alone; the client learns of the message by the next page it
    // fetches. The newest goes to the front, so after thirty calls No. 30 comes first and No. 1
    // last.
    void write(uint64_t sender) {
        MessageBoard message{.ullOwnerUid = ownUid, .iIndex = ++written_, .ullSender = sender, .bWhisper = 1};
        put(message.szContent, "No. " + std::to_string(written_));
        messages_.insert(messages_.begin(), message);
    }
    void serve() {
        // An answered page may make the client ask for the next one, so the rounds go on until one
        // brings no fetch. Each round starts by setting asked to false, and just an answered fetch
        // sets it again. Requests with other commands are dropped on the way.
        for (bool asked = true; std::exchange(asked, false);) {
            for (const auto& request : allSent<MessageBoard_Request>()) {
                if (request.bCommand != MESSAGE_BOARD_FETCH) continue;
                sendPage(request.stRequestParam.stFetchMessageBoardReq.wOffset);
                asked = true;
            }
        }
        run(0.3f);
    }
    void tell(MESSAGE_BOARD_CMD command) {
        MessageBoard_Response told;
        told.bCommand = command;
        told.stResponseParam.construct(command);
        // A deletion takes the newest message, and its index is read before it is erased. The
        // board must not be empty here. For an added message the answer carries no text, so
        // write() has to come first.
        if (command == MESSAGE_BOARD_DELETE) {
            told.stResponseParam.stDelMessageBoardRsp.iIndex = messages_.front().iIndex;
            messages_.erase(messages_.begin());
        }
        answer(told);
    }

private:
    // Sends up to 20 messages from the offset on, along with the size of the whole board. With 30
    // messages, offset 0 brings 20 of them and offset 20 the remaining 10; an offset at or past
    // the end brings an empty page.
    void sendPage(uint16_t offset) {
        MessageBoard_Response response;
        response.bCommand = MESSAGE_BOARD_FETCH;
        FetchMessageBoardRsp& page = response.stResponseParam.stFetchMessageBoardRsp;
        page.construct();
        page.wTotalNumber = static_cast<uint16_t>(messages_.size());
        page.wOffset = offset;
        MessageBoardList& list = page.stMessageBoardList;
        for (size_t i = offset; i < messages_.size() && list.wNumber < 20; ++i)
            list.astMessageBoard[list.wNumber++] = messages_[i];
        answer(response);
    }

    std::vector<MessageBoard> messages_;  // the newest first
    // Never goes down, so a number isn't given twice, even after messages have been deleted.
    int written_ = 0;
};

TEST_F(ProfileBoard, BeginsAnewOnceHeHasWritten) {
    write(ownUid);
    tell(MESSAGE_BOARD_ADD);
    serve();
    // The answer to the sending held no text, so the new message can show up just by way of a page
    // fetched afterwards.
    EXPECT_TRUE(engine::findText("No. 31"));
}

TEST_F(ProfileBoard, AsksBeforeAllIsDeleted) {
    user->updateOneAttr(BASEINFO_TYPE_RECHARGE, 1'000'000);  // it is for VIPs
    answer(profileOf(ownUid, "Sunny"));
    // Drops whatever the board has asked for up to now, or the next check would take an old fetch
    // for a deletion sent too early.
    allSent<MessageBoard_Request>();
    press("pressDelMessage");
    run(0.5f);
    EXPECT_TRUE(allSent<MessageBoard_Request>().empty());
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(sent<MessageBoard_Request>().bCommand, MESSAGE_BOARD_DELETE_ALL);
}

TEST_F(ProfileBoard, GoesOnWhenAPageHasBeenDeleted) {
    // Deletes No. 30 down to No. 11, as many as one page holds, without serving a page in between.
    // Ten messages are left on the server with No. 10 as the newest, so the client must ask for
    // them rather than call the board empty.
    for (int i = 0; i < 20; ++i) tell(MESSAGE_BOARD_DELETE);
    serve();
    EXPECT_TRUE(engine::findText("No. 10"));
    EXPECT_FALSE(shows("noMessageInfo"));
}

// A mood may have 48 letters. Where the request has no room for all their bytes, the last letters are left out,
// but none is cut.
TEST_F(Profile, MoodHasFortyEightLetters) {
    openOwn();
    press("pressDescription");
    run(0.5f);
    const std::string smile = "\xF0\x9F\x98\x80";
    type(repeated(smile, 49));
    press("pressSend");
    run(0.5f);
    // One letter too many is refused as a whole and not shortened. The dialog with its field stays
    // open behind the message, so the next text can be typed without opening it again.
    EXPECT_TRUE(allSent<Person_Request>().empty());
    EXPECT_TRUE(engine::findText(gameText(104)));
    tap("btnYes");
    run(0.5f);
    type(repeated(smile, 48));
    press("pressSend");
    // Each smile takes 4 bytes, so 48 of them need 192. The 37 that are left make 148 bytes; a
    // 38th would need 152 and no longer fits.
    EXPECT_EQ(sent<Person_Request>().stRequestParam.stChangePersonMoodReq.szMood, repeated(smile, 37));
}

// Else it would run over what stands below it on the screens of others.
TEST_F(Profile, MoodHasOneLine) {
    openOwn();
    press("pressDescription");
    run(0.5f);
    type("A\n\n\nB");
    press("pressSend");
    // Each line break becomes one blank, and they aren't merged: three breaks give three blanks.
    EXPECT_STREQ(sent<Person_Request>().stRequestParam.stChangePersonMoodReq.szMood, "A   B");
}

TEST_F(Profile, MoodStaysUntilItHasBeenSent) {
    openOwn();
    const auto opened = [this] {
        press("pressDescription");
        run(0.5f);
        return engine::TextField::openField()->text();
    };
    // The profile already has the mood "Sunny", yet the field begins empty: it offers what was
    // typed and not sent, not the mood that is set.
    EXPECT_EQ(opened(), "");
    type("A long story");
    press("pressClose");
    run(0.5f);
    EXPECT_EQ(opened(), "A long story");
    press("pressSend");
    // The mood in the answer differs from what was typed, so the old draft could be told from it
    // if it came back.
    answer(person(PERSON_CHANGE_MOOD, [](auto& param) { put(param.stChangePersonMoodRsp.szMood, "A story"); }));
    run(0.5f);
    EXPECT_EQ(opened(), "");
}

TEST_F(Profile, NameCostsDiamondsAndLosesItsBlanks) {
    openOwn();
    profiles->ShowPlayerRenameDialog(true);
    run(0.5f);
    // Without its blanks this is the name that the player already has, so he gets a message and no
    // request is sent.
    type(" Jo ");
    press("pressSend");
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(118)));
    tap("btnYes");
    run(0.5f);
    press("pressTextfield");
    // Two zero-width spaces: the text has bytes and isn't empty, so a plain test for emptiness
    // would let it through.
    type("\u200b\u200b");
    press("pressSend");
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(910))) << "nobody would see it";
    tap("btnYes");
    run(0.5f);
    press("pressTextfield");
    type(" Kim ");
    press("pressSend");
    run(0.5f);
    EXPECT_TRUE(allSent<Person_Request>().empty()) << "he is asked first";
    tap("btnYes");
    run(0.5f);
    // Everything sent since the window opened is counted, so the two refused names must have left
    // no request behind.
    const auto requests = allSent<Person_Request>();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_STREQ(requests[0].stRequestParam.stChangePersonNameReq.szRoleName, "Kim");
}

TEST_F(Profile, CityIsPickedFromItsProvince) {
    profiles->ShowSelectCityInfoDialog(true);
    run(0.5f);
    // Nothing has been picked yet, so this shows a hint instead of sending a city.
    press("pressOk");
    EXPECT_TRUE(engine::findNode("selectCityTips"));
    press("pressSelectCity");
    run(0.5f);
    tap(engine::findText("Hills")->toWorld(engine::Point{5, 5}));
    EXPECT_EQ(nameOfCity(profiles->GetCurAreaID()), "All the hills") << "until he chooses one of its cities";
    press("pressOk");
    run(0.5f);
    press("pressSelectCity");
    run(0.5f);
    // The list has been closed and opened again, so the province is touched once more before its
    // city can be.
    tap(engine::findText("Hills")->toWorld(engine::Point{5, 5}));
    tap(engine::findText("Mill Valley")->toWorld(engine::Point{5, 5}));
    EXPECT_EQ(profiles->GetCurAreaID(), 202);
    // The first press takes the choice over from the list, the second one confirms the dialog
    // beneath it and sends the number.
    press("pressOk");
    run(0.5f);
    press("pressOk");
    EXPECT_EQ(sent<Person_Request>().stRequestParam.stChangePersonAreaReq.dwAreaID, 202u);
}

// The card asks for another player; what comes about the first one is too late.
TEST_F(Profile, CardActsOnWhomItShows) {
    profiles->ShowStrangerInfoDialog(true, ownUid);
    EXPECT_FALSE(engine::findNode("btnVisit"));
    profiles->ShowStrangerInfoDialog(true, stranger);
    run(0.5f);
    profiles->ShowStrangerInfoDialog(true, stranger + 1);
    // The card has already turned to the next player, so this answer must be told apart by its uid
    // and leave the text empty.
    answer(profileOf(stranger, "Too late"));
    EXPECT_EQ(text("tfContent"), "");
    answer(profileOf(stranger + 1, "Hello"));
    EXPECT_EQ(text("tfContent"), "Hello");
}

TEST_F(Profile, PhotoGoesUpInPieces) {
    // The largest photo that goes through: nine pieces of 2048 bytes make 18432, and the tenth
    // carries the remaining 1847. One byte more is refused further down.
    std::vector<uint8_t> photo(20279, 7);
    profiles->UploadIconFromAndroid(photo.data(), static_cast<int>(photo.size()));
    profiles->UploadLastIcon();
    const auto pieces = allSent<Image_Request>();
    ASSERT_EQ(pieces.size(), 10u);
    for (size_t i = 0; i < pieces.size(); ++i) {
        const ImgUpload_Request& piece = pieces[i].stRequestParam.stImgUpload_Request;
        // The index is the place of the piece's first byte in the photo, not the number of the
        // piece: 0, 2048 and so on up to 18432.
        EXPECT_EQ(piece.wImgIndex, i * 2048);
        EXPECT_EQ(piece.wImgPkgSize, i < 9 ? 2048 : 1847);
        EXPECT_EQ(piece.bEndFlag, i == 9);
    }
    profiles->UploadLastIcon();
    EXPECT_TRUE(allSent<Image_Request>().empty()) << "it went already";
    photo.push_back(7);
    profiles->UploadIconFromAndroid(photo.data(), static_cast<int>(photo.size()));
    profiles->UploadLastIcon();
    EXPECT_TRUE(allSent<Image_Request>().empty()) << "too large";
}

// The answer that the player's voice is published comes late: he may be recording the next one, which must stay.
TEST_F(Profile, APublishedVoiceLeavesTheNextOneAlone) {
    // The same answer is given at three moments: with the dialog open and nothing recorded, in the
    // middle of a recording and right after its end.
    const auto published = [] {
        answer(person(PERSON_CHANGE_VOICE,
                      [](auto& param) { put(param.stChangeMediaRsp.szMediaFileID, "77_2_3_400_abc"); }));
    };
    openOwn();
    profiles->ShowRecordDialog("");
    run(0.5f);
    published();
    EXPECT_TRUE(engine::findNode("btnDel"));
    press("pressClose");
    run(0.5f);
    press("pressRecord");  // of the profile
    run(0.5f);
    EXPECT_TRUE(engine::findNode("btnDel")) << "the profile knows it, too";
    press("pressRerecord");
    // The button appears for a new recording and is held down by hand, as a press would let it go
    // at once. The pointer is used again after an answer has come, so the dialog must keep this
    // button while it records.
    auto* const record = dynamic_cast<engine::Control*>(engine::findNode("btnRecord"));
    ASSERT_TRUE(record);
    record->send(engine::touchDown);
    // The touch lasts 2.1 seconds in all, and the answer falls in after 1.1 of them.
    run(1.1f);
    published();
    run(1);
    record->send(engine::touchUpInside);
    published();
    // The new recording still waits to be published, so neither of the last two answers has put
    // the old voice in its place.
    EXPECT_TRUE(engine::findNode("btnPublish"));
}
