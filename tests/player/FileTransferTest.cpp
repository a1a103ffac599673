/*
 * Tests downloads and uploads through the ResourceManager against a web server that the fixture
 * owns, and the parsing of what they carry. A test serves content under a name, starts a transfer
 * and lets the game run until the Requester has noted the answers, then compares them with the
 * files kept and the requests that the server saw. Holding the server's answers keeps transfers
 * open, which makes the limit of three, the queue and the time limit visible. The last tests need
 * no transfer: they check the sizes read from picture headers and the coding of request bodies.
 */
#include <gmock/gmock.h>

#include "Classes/framework/ResourceManager/ForeignPicture.h"
#include "Classes/framework/ResourceManager/HttpFileData.h"
#include "Classes/framework/ResourceManager/ResourceManager.h"
#include "Classes/framework/ResourceManager/tlv_encode_decode.h"
#include "engine/core/Notifications.h"
#include "engine/device/Files.h"
#include "engine/draw/Sprite.h"
#include "server/WebServer.h"
#include "tests/player/WebFiles.h"
#include "tests/support/HeadlessGame.h"

using engine::Files;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using testing::UnorderedElementsAre;

namespace {

// Takes the answers.
struct Requester : engine::Object {
    void onFile(FileDownloadInfo* info) { files.emplace_back(info->fileName, info->state); }
    void onStored(FileUploadInfo* info) { stored.push_back(info->fileId); }

    std::vector<std::pair<std::string, int>> files;
    std::vector<std::string> stored;
};

struct FileTransfer : HeadlessGame {
    void get(const std::string& name, const std::string& folder = "files/") {
        transfers->getFile(requester.get(), folder, name, web.address(name), &Requester::onFile);
    }
    // The count covers the whole test, not the time since the last wait: after three answers,
    // waiting for one more takes untilAnswers(4).
    void untilAnswers(size_t count) {
        until([&] { return requester->files.size() >= count; });
    }
    // A missing file reads as "nothing", which keeps it apart from an empty one.
    std::string kept(const std::string& path) { return Files::get().read(folder + path).value_or("nothing"); }

    const WritableFirst paths{folder};
    ResourceManager* transfers = ResourceManager::getInstance();
    engine::Ref<Requester> requester = new Requester;
    WebFiles web;
};

}  // namespace

// Three calls lead to two answers and one request. The second call comes while the first transfer
// is under way and gets no answer of its own.
TEST_F(FileTransfer, KeepsWhatItFetchesAndNeverFetchesItAgain) {
    // The length is given because a C string would end at the zero byte, and the file must be kept
    // with it.
    web.serve("a.jpg", std::string("a\0b", 3));
    get("a.jpg");
    get("a.jpg");
    untilAnswers(1);
    EXPECT_EQ(kept("files/a.jpg"), std::string("a\0b", 3));
    get("a.jpg");
    // Nothing waits for the third call, so it must be answered before it returns. State 1 marks a
    // file that was fetched, 2 one that was already there.
    EXPECT_THAT(requester->files, ElementsAre(Pair("a.jpg", 1), Pair("a.jpg", 2)));
    EXPECT_EQ(web.timesAsked("a.jpg"), 1);
}

TEST_F(FileTransfer, FetchesAnewWhatAPowerFailureHasEmptied) {
    Files::get().makeFolder(folder + "files");
    // An empty file exists but must not count as kept, or the picture would stay missing for good.
    Files::get().write(folder + "files/a.jpg", "");
    web.serve("a.jpg", "face");
    get("a.jpg");
    untilAnswers(1);
    EXPECT_EQ(kept("files/a.jpg"), "face");
}

TEST_F(FileTransfer, RunsThreeAtOnceAndTheOthersInTheirOrder) {
    web.hold(true);
    for (const char* name : {"1", "2", "3", "4", "5"}) {
        web.serve(name, name);
        get(name);
    }
    // The held answers keep the first three transfers busy. The time that runs afterwards would
    // let a fourth request show up if the limit were broken.
    until([&] { return web.asked().size() == 3; });
    run(0.2f);
    // The three run side by side, so the order in which they reach the server is open.
    EXPECT_THAT(web.asked(), UnorderedElementsAre("1", "2", "3"));
    web.hold(false);
    untilAnswers(5);
    EXPECT_EQ(web.timesAsked("4"), 1);
    EXPECT_EQ(kept("files/5"), "5");
}

// Addresses come from other players, too, and a server may never answer there. Such transfers are given up.
TEST_F(FileTransfer, GivesUpSlowOnesSoThatTheOthersGetTheirTurn) {
    transfers->patience = 1;
    web.hold(true);
    for (const char* name : {"1", "2", "3"}) get(name);
    until([&] { return requester->files.size() == 3; }, 600);
    EXPECT_THAT(requester->files, UnorderedElementsAre(Pair("1", 0), Pair("2", 0), Pair("3", 0)));
    // The fourth transfer gets more time than the three before it. It can only be answered if
    // those have given their places back.
    transfers->patience = 60;
    web.hold(false);
    web.serve("4", "4");
    get("4");
    untilAnswers(4);
    EXPECT_EQ(kept("files/4"), "4");
}

TEST_F(FileTransfer, TellsNoLogWhosePictureIsBroken) {
    const std::string head = folder + "usericon/E5D2A1_friend.jpg";
    Files::get().makeFolder(folder + "usericon");
    Files::get().write(head, "no picture");
    engine::Sprite::create(head);
    // The log may name the folder, but not the file, whose name tells whose picture it is.
    EXPECT_TRUE(logged("Broken picture: " + folder + "usericon/"));
    EXPECT_FALSE(logged("E5D2A1"));
}

// Of six transfers, 1 to 3 run and 4 to 6 wait. Cancelling goes from the newest backwards, 6 and
// then 5, and leaves 4 in the queue, so four answers come in the end.
TEST_F(FileTransfer, CancelsAllButTheOldestThatWaits) {
    std::vector<std::string> told;
    auto* posts = &engine::Notifications::get();
    for (const char* name : {"1", "2", "3", "4", "5", "6"}) {
        web.serve(name, name);
        // A cancelled transfer is announced under its address, so each name needs an observer of
        // its own.
        posts->add(
            requester, [&told, name](engine::Object*) { told.push_back(name); }, web.address(name));
    }
    web.hold(true);
    for (const char* name : {"1", "2", "3", "4", "5", "6"}) get(name);
    transfers->cancelDownlist();
    EXPECT_THAT(told, ElementsAre("6", "5"));
    web.hold(false);
    untilAnswers(4);
    // Gives a cancelled transfer time to answer, which would make the count exceed four.
    run(0.2f);
    EXPECT_EQ(requester->files.size(), 4);
    EXPECT_EQ(kept("files/4"), "4");
    // The observers hold a reference to told, which ends with this test, so they must not outlive
    // it.
    posts->removeAll(requester);
}

TEST_F(FileTransfer, KeepsNoErrorPageAndNoEmptyAnswer) {
    web.serve("empty", "");
    get("missing");
    get("empty");
    untilAnswers(2);
    EXPECT_THAT(requester->files, UnorderedElementsAre(Pair("missing", 0), Pair("empty", 0)));
    EXPECT_FALSE(Files::get().exists("files/missing"));
    EXPECT_FALSE(Files::get().exists("files/empty"));
}

TEST_F(FileTransfer, NeverLeavesTheWritableFolder) {
    web.serve("x", "x");
    for (const char* name : {"../x", "../../x", "a/../../x", "..", ""}) get(name);
    get("x", "/tmp/");
    // Five names and one absolute folder make six. No wait comes first: a refused path has to be
    // answered within the call, before any request goes out.
    EXPECT_EQ(requester->files.size(), 6);
    for (const auto& [name, state] : requester->files) EXPECT_EQ(state, FileDownloadInfo::failed) << name;
    run(0.1f);
    EXPECT_THAT(web.asked(), IsEmpty());
    EXPECT_FALSE(transfers->createDirectory("a/../../b"));
}

TEST_F(FileTransfer, StoresAFileAndGetsItBack) {
    const server::WebServer store(folder + "store");
    // The byte 0xFE never occurs in UTF-8, so the voice only survives if it is treated as raw
    // bytes.
    const std::string voice(800, '\xfe');
    HttpPostFileData upload;
    // The range includes both ends: 800 bytes go from 0 to 799.
    upload.setData(0, 7, "me", "key", 0, 799, 2, "1_2", voice, 800, 10000, "0xFFFF");
    // The first address is meant to fail, so the upload has to reach the store through the second.
    transfers->postFile(requester.get(), "http://127.0.0.1:1/files", store.fileAddress() + "/files",
                        upload.getBody(), "1_2", 800, &Requester::onStored);
    until([&] { return !requester->stored.empty(); });

    HttpGetFileData request;
    request.setData(0, 8, "me", "key", 2, requester->stored.front(), 800, 10000);
    // The store knows the file by the id it gave out, which travels in the body. "1_2" is only the
    // local name.
    transfers->getFile(requester.get(), "voice/", "1_2", store.fileAddress() + "/files", &Requester::onFile,
                       request.getBody());
    request.setData(0, 9, "me", "key", 2, "77", 800, 10000);
    transfers->getFile(requester.get(), "voice/", "unknown", store.fileAddress() + "/files", &Requester::onFile,
                       request.getBody());
    untilAnswers(2);
    EXPECT_THAT(requester->files, UnorderedElementsAre(Pair("1_2", 1), Pair("unknown", 0)));
    EXPECT_EQ(kept("voice/1_2"), voice);
    EXPECT_FALSE(Files::get().exists("voice/unknown"));
}

// A reply that ends with an empty value counts as damaged, but the file before it is whole and is taken. A file
// that is cut off isn't.
TEST_F(FileTransfer, TakesTheFileOutOfADamagedAnswer) {
    std::string answer;
    encode_http_body_buf(answer, "totalsize", "3");
    encode_http_body_buf(answer, "filedata", "abc");
    // Without its last byte the answer announces three bytes of file data and holds two.
    web.serve("cut", answer.substr(0, answer.size() - 1));
    encode_http_body_buf(answer, "error", "");
    web.serve("whole", answer);
    for (const char* name : {"cut", "whole"}) {
        transfers->getFile(requester.get(), "voice/", name, web.address(name), &Requester::onFile, "body");
    }
    untilAnswers(2);
    EXPECT_THAT(requester->files, UnorderedElementsAre(Pair("cut", 0), Pair("whole", 1)));
    EXPECT_EQ(kept("voice/whole"), "abc");
}

TEST_F(FileTransfer, TriesTheSecondAddressOnce) {
    transfers->postFile(requester.get(), web.address("first"), web.address("second"), "body", "", 0,
                        &Requester::onStored);
    until([&] { return web.asked().size() == 2; });
    // A further attempt would have time to reach the server here and would break the list of
    // exactly two.
    run(0.3f);
    EXPECT_THAT(web.asked(), ElementsAre("first", "second"));
    EXPECT_EQ(web.lastBody(), "body");
    // The requester hears once, after the second failure, and the empty id tells it that nothing
    // was stored.
    EXPECT_THAT(requester->stored, ElementsAre("")) << "both have failed";
}

// The phone decodes them without asking how large they are.
TEST(PicturesOfOtherKinds, TellTheirSize) {
    using namespace std::string_literals;
    const std::string rest(20, '\0');
    // The s suffix keeps the zero bytes inside the literals. A BMP with its top row first stores a
    // negative height, which must come out positive. The lossless and the large WebP store each
    // side less one, so 240 is written as 239, and the greatest width of the large kind is 1 <<
    // 24.
    const struct {
        const char* kind;
        std::string bytes;
        uint32_t width, height;
    } cases[] = {
        {"GIF", "GIF89a\x40\x01\xF0\x00"s + rest, 320, 240},
        {"BMP", "BM"s + std::string(12, '\0') + "\x28\0\0\0\x40\x01\0\0\xF0\0\0\0"s + rest, 320, 240},
        {"BMP, top row first", "BM"s + std::string(12, '\0') + "\x28\0\0\0\x40\x01\0\0\x10\xFF\xFF\xFF"s + rest,
         320, 240},
        {"old BMP", "BM"s + std::string(12, '\0') + "\x0C\0\0\0\x40\x01\xF0\x00"s + rest, 320, 240},
        {"WebP", "RIFF\0\0\0\0WEBPVP8 \0\0\0\0\0\0\0\x9D\x01\x2A\x40\x01\xF0\x00"s + rest, 320, 240},
        {"WebP without loss", "RIFF\0\0\0\0WEBPVP8L\0\0\0\0\x2F\x3F\xC1\x3B\x00"s + rest, 320, 240},
        {"large WebP", "RIFF\0\0\0\0WEBPVP8X\0\0\0\0\0\0\0\0\xFF\xFF\xFF\xEF\0\0"s + rest, 1 << 24, 240},
    };
    for (const auto& [kind, bytes, width, height] : cases) {
        const auto size = sizeOfForeignPicture(bytes);
        ASSERT_TRUE(size) << kind;
        EXPECT_EQ(size->width, width) << kind;
        EXPECT_EQ(size->height, height) << kind;
    }
    EXPECT_FALSE(sizeOfForeignPicture("<html>Welcome to our hotel. Please sign in.</html>"));
    // The signature alone is too short to hold a size, so there is no answer instead of a read
    // beyond the end.
    EXPECT_FALSE(sizeOfForeignPicture("GIF89a"));
}

TEST(FileStoreBody, IsReadUpToTheFirstDamage) {
    std::string whole;
    encode_http_body_buf(whole, "ver", "0");
    encode_http_body_buf(whole, "filedata", std::string_view("\0\1", 2));
    // A field is the key's length, the key, the value's length and the value. Lengths take four
    // bytes, highest first, which makes 4 + 3 + 4 + 1 = 12. An octal escape ends after three
    // digits, so the last 0 is the value itself.
    EXPECT_EQ(whole.substr(0, 12), std::string("\0\0\0\3ver\0\0\0\0010", 12));

    std::string emptyEnd = whole;
    encode_http_body_buf(emptyEnd, "x", "");
    // The result is 0 for a whole body and -1 for a damaged one; values counts the fields read
    // before the damage. Without its last byte, the body still yields "ver", so 1. Cut after seven
    // bytes, it has a key but no value, so 0. A length of 0xFFFFFFFF must be refused without
    // overflowing the check against the bytes left.
    const struct {
        std::string body;
        int result;
        size_t values;
    } cases[] = {
        {whole, 0, 2},
        {"", 0, 0},
        {emptyEnd, -1, 2},
        {whole.substr(0, whole.size() - 1), -1, 1},
        {whole + std::string(2, '\0'), -1, 2},
        {whole + "\xff\xff\xff\xffxx", -1, 2},
        {whole.substr(0, 7), -1, 0},
    };
    for (const auto& [body, result, count] : cases) {
        // The old entry has to vanish in each case: even the empty body expects no values, so
        // decoding clears the map first.
        std::map<std::string, std::string> values{{"old", "value"}};
        EXPECT_EQ(decode_http_body_buf(body, values), result);
        EXPECT_EQ(values.size(), count);
    }
}

TEST(FileStoreBody, HoldsTheFieldsInTheirOrder) {
    HttpPostFileData data;
    data.setData(0, 5, "me", "key", 0, 2, 1, "file", "abc", 3, 10000, "0xFFFF");
    std::string expected;
    for (const auto& [key, value] :
         std::initializer_list<std::pair<const char*, const char*>>{{"ver", "0"},
                                                                    {"bid", "10000"},
                                                                    {"seq", "5"},
                                                                    {"authkey", "key"},
                                                                    {"openid", "me"},
                                                                    {"touser", "0xFFFF"},
                                                                    {"filetype", "1"},
                                                                    {"filekey", "file"},
                                                                    {"totalsize", "3"},
                                                                    {"rangestart", "0"},
                                                                    {"rangeend", "2"},
                                                                    {"filedata", "abc"}}) {
        encode_http_body_buf(expected, key, value);
    }
    // The bodies are compared as bytes, so a field that moves, is missing or is added fails the
    // test.
    EXPECT_EQ(data.getBody(), expected);
}
