/*
 * Checks the game's helper functions with fixed inputs: times and dates, splitting and cutting of
 * texts, names and pictures of items, prices and levels, the mansion, and the scaling of pictures.
 * The fixture provides a player, two replaced texts and the layers for the alert. Most
 * expectations are exact strings, so a change of wording, rounding or path shows up here at once.
 */
#include <gmock/gmock.h>

#include "Classes/framework/util/FormatString.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/device/Files.h"
#include "engine/device/TimeUtility.h"
#include "engine/draw/Sprite.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

using TesselLib::CTimeUtility;
using testing::ElementsAre;

namespace {

constexpr int mansionId = 510001;

// One string covers both results. An item without a name gives a string that starts with the
// space.
std::string nameAndPicture(int id) {
    return PelkoUtil::getNameByItemID(id) + " " + PelkoUtil::GetIconPathByID(id);
}

}  // namespace

struct Utilities : PlayerFixture {
    Utilities() {
        tables.change({{"Description", "dwID,szText\n62,From level %d (%s%n)\n81,No gold\n"}});
        // A constructor can't hold a fatal assertion, so a failed load is reported and the test
        // still runs.
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
    }

    TestTables tables;
    SharedLayers layers{scene};
};

TEST_F(Utilities, SayTimes) {
    // Hours aren't carried into days: 90061 s are 25 h, 1 min and 1 s.
    EXPECT_EQ(PelkoUtil::toHHMMSS(90061), "25:01:01");
    EXPECT_EQ(PelkoUtil::toHHMMSS(-1), "");
    // The hour is dropped: 3725 s are 1 h, 2 min and 5 s, of which "02:05" remains.
    EXPECT_EQ(PelkoUtil::toMMSS(3725), "02:05");

    // The style limits how many units are written, counted from the largest that isn't zero: 90061
    // s in style 2 give "1d1h", in style 4 "1d1h1m1s". A zero between two units stays, as in
    // "1h0m5s", but zeros at the end go, so 3600 s are just "1h". Zero seconds give an empty text.
    struct {
        int seconds, style;
        const char* text;
    } const durations[] = {
        {3605, 3, "1h0m5s"},    {3600, 3, "1h"},     {59, 2, "59s"},   {3660, 2, "1h1m"}, {61, 2, "1m1s"},
        {61, 1, "1m"},          {0, 3, ""},          {86400, 3, "1d"}, {90000, 1, "1d"},  {90061, 2, "1d1h"},
        {90061, 4, "1d1h1m1s"}, {3725, 9, "1h2m5s"},
    };
    for (const auto& [seconds, style, text] : durations) {
        EXPECT_EQ(PelkoUtil::toDayHHMMSSInChinese(seconds, style), text) << seconds << " in style " << style;
    }
}

TEST_F(Utilities, TellTheDateByThePlayersClock) {
    constexpr std::time_t morning = 1773043530;  // 2026-03-09 08:05:30 UTC
    // POSIX zone strings count westwards, so "UTC-2" is two hours ahead of UTC and 08:05 becomes
    // 10:05.
    setTime(morning, "UTC-2");                   // two hours later there
    EXPECT_EQ(PelkoUtil::GetTimeStr(morning), "2026- 3- 9 10:05");
    EXPECT_EQ(PelkoUtil::_getTimeStr(morning, 1), "03-09 10:05");
    EXPECT_EQ(PelkoUtil::_getTimeStr(morning, 2), "10:05");
    EXPECT_EQ(PelkoUtil::_getTimeStr(morning, 3), "2026-03-09 10:05");

    std::time_t time = 0;
    EXPECT_EQ(CTimeUtility::ConvertTimeStringToUnixTime("2026-03-09 10:05:30", time), 0);
    EXPECT_EQ(time, morning);
    // The seconds lack a digit, which is refused with -2; a null text gives -1.
    EXPECT_EQ(CTimeUtility::ConvertTimeStringToUnixTime("2026-03-09 10:05:3", time), -2);
    EXPECT_EQ(CTimeUtility::ConvertTimeStringToUnixTime(nullptr, time), -1);

    // Midnight of the player's day, not of UTC: the local time is 10:05:30, so that much is taken
    // off.
    const std::time_t midnight = morning - (10 * 3600 + 5 * 60 + 30);
    EXPECT_EQ(CTimeUtility::GetTodayTime(morning, 60), midnight + 60);
    EXPECT_EQ(CTimeUtility::GetNextNearestHourTime(morning, 11), midnight + 11 * 3600);
    // At 10:05 the hour 10 has already begun, so the next one is tomorrow's, 24 + 10 hours after
    // midnight; 11 still comes today.
    EXPECT_EQ(CTimeUtility::GetNextNearestHourTime(morning, 10), midnight + (24 + 10) * 3600);
}

TEST_F(Utilities, TakeTextsApart) {
    EXPECT_EQ(PelkoUtil::Trim("  a b "), "a b");
    EXPECT_EQ(PelkoUtil::Trim("   "), "");
    // The replacement contains the text that is searched for. The search must go on behind each
    // inserted piece, or it would never end.
    EXPECT_EQ(PelkoUtil::replace_all("a|b||", "|", "_|"), "a_|b_|_|");
    EXPECT_THAT(PelkoUtil::SplitString(",a,", ','), ElementsAre("", "a", ""));
    // Parts that aren't numbers, empty ones included, become 0 and so keep their position, but the
    // end after the last bar adds no value. SplitString above does keep the empty part at the end.
    EXPECT_THAT(PelkoUtil::subStringToVecInt("570300|x||-4|"), ElementsAre(570300, 0, 0, -4));
    EXPECT_TRUE(PelkoUtil::subStringToVecInt("").empty());
    EXPECT_TRUE(PelkoUtil::IsSpecialUrl("lu:shop"));
    EXPECT_FALSE(PelkoUtil::IsSpecialUrl("https://ui:"));
}

// Names of other players are cut to fixed fields, perhaps within a letter.
TEST_F(Utilities, MeasureAndCutBrokenTexts) {
    // The second argument is the width of a wide letter: a and é count 1 each, 城 counts 3, and the
    // stray byte counts as a wide letter too.
    EXPECT_EQ(PelkoUtil::getStrlen("aé城\x80", 3), 1 + 1 + 3 + 3);
    // The view ends right after the first byte of a second letter. That fragment counts as wide,
    // giving 2 + 2, and nothing behind the view may be read.
    EXPECT_EQ(PelkoUtil::getStrlen(std::string_view("城\xe5", 4), 2), 4);
    EXPECT_EQ(PelkoUtil::restrictStr("0123456789", 10, 8), "0123456789");
    // The first number is the width that may stay whole, the second the width kept before the
    // dots. Ten letters fit; eleven are cut to eight.
    EXPECT_EQ(PelkoUtil::restrictStr("0123456789a", 10, 8), "01234567...");
    // Wide letters count 2 here. Two of them take 4 of the 5 allowed and a third would need 6, so
    // the cut comes after two.
    EXPECT_EQ(PelkoUtil::restrictStr("城市城市城\xe5", 8, 5), "城市...");
    // The text is wider than 3, but the cut at 9 would remove nothing, so no dots are added.
    EXPECT_EQ(PelkoUtil::restrictStr("城市", 3, 9), "城市");

    char buffer[6] = "?????";
    FormatTruncated(buffer, 1, "%s", {"never"});
    EXPECT_STREQ(buffer, "?????");
    // The buffer has room for five bytes and the terminator. The fifth would be the first byte of
    // 城, so the whole letter is left out.
    FormatTruncated(buffer, sizeof buffer, "%s", {"abcd城"});
    EXPECT_STREQ(buffer, "abcd");
}

TEST_F(Utilities, KnowItemsOfEveryClass) {
    engine::allowMissing();
    user->setGender(1);
    const std::pair<int, const char*> items[] = {
        {1, "Gold icon/1.png"},
        {211001, "Wheat icon/wheat.png"},
        {520001, "Wheat building/520001_3.png"},
        {561001, "Apple tree building/561001_shop.png"},
        {600001, "Alder Npc/600001_ui.png"},
        {100001, "Ladybird cars/100001.png"},
        {101001, "Spark plug cars/101001.png"},
        {700001, " icon/700001.png"},
        {610001, "Town suit Npc/610001_1_ui.png"},
        {900001, "River meadows icon/900001_bg.png"},
        {110003, "Herring queen ship/3.png"},
        {111001, "Ship's wheel ship/111001.png"},
        {112002, "Silver goblet icon/goblet.png"},
        {910001, "Baker questIcon/medal_bread.png"},
        {640001, " icon/defaultImg.png"},
        {650001, "Apples mall/icon/apple.png"},
        {642002, " mall/building/decoration/12_shop.png"},
        {644001, " mall/building/shelf/5_shop.png"},
        {645999, " mall/building/shelf/64599901_shop.png"},
        {120003, "Albatross planes/2_shop.png"},
        {121001, "Landing lights planes/121001.png"},
        {122001, " planes/122001_shop.png"},
        {590001, "Brick garage icon/garageskin_590001.png"},
        {591001, "Autumn colours building/510001_0_591001.png"},
        {679001, "Town crier icon/679001_shop.png"},
        {680001, "Sky bubble icon/680001_shop.png"},
        {681001, "Sun bubble for a week icon/681001.png"},
        {580002, "Stage: glass terminal planes/580002_shop.png"},
        // No class, and no row.
        {-5, " icon/defaultImg.png"},
        {299999, " icon/defaultImg.png"},
    };
    for (const auto& [id, shown] : items) {
        EXPECT_EQ(nameAndPicture(id), shown) << id;
        const std::string picture = PelkoUtil::GetIconPathByID(id);
        // Even the fallback picture has to exist. 645999 alone has a path without a file behind
        // it.
        EXPECT_EQ(engine::Files::get().exists(picture), id != 645999) << picture;
    }
}

TEST_F(Utilities, CutLongPaths) {
    const std::string name(59, 'n');
    tables.change({{"Material", "dwID,szIcon\n211001," + name + ".png\n"}});
    ConfigMgr::GetInstance()->LoadConfig();
    // The path is held to 63 characters: "icon/" takes 5, which leaves 58 of the 59 letters and
    // nothing of the extension.
    EXPECT_EQ(PelkoUtil::GetIconPathByID(211001), "icon/" + name.substr(0, 58));
}

TEST_F(Utilities, CountWhatThePlayerOwns) {
    data->updateUserData(BASEINFO_TYPE_GOLD, 30);
    EXPECT_EQ(PelkoUtil::GetItemNumByID(BASEINFO_TYPE_GOLD), 30);
    EXPECT_EQ(PelkoUtil::GetItemNumByID(600001), 0);
}

TEST_F(Utilities, RefuseWhatThePlayerLacksAndSayWhy) {
    data->updateUserData(BASEINFO_TYPE_GOLD, 30);
    data->updateUserData(BASEINFO_TYPE_LEVEL, 4);
    auto* alert = MessageBoxMgr::GetInstance()->getMessageBoxYesDialog();
    EXPECT_TRUE(PelkoUtil::CanEnoughByPayType(BASEINFO_TYPE_GOLD, 30));
    EXPECT_TRUE(PelkoUtil::CanEnoughByPayType(BASEINFO_TYPE_HAMMER, 9));
    EXPECT_TRUE(PelkoUtil::FunctionByOpenLevel(4));
    // Checked before the first refusal, as the alert would be showing from then on.
    EXPECT_FALSE(alert->isShowing());

    EXPECT_FALSE(PelkoUtil::CanEnoughByPayType(BASEINFO_TYPE_GOLD, 31));
    EXPECT_TRUE(alert->isShowing());
    EXPECT_TRUE(engine::findText("No gold"));
    // The text comes from a table: only the number is filled in.
    EXPECT_FALSE(PelkoUtil::FunctionByOpenLevel(5));
    // The table's %s has no argument and turns into nothing, while %n is printed as it stands;
    // handed to printf, it would write to memory.
    EXPECT_TRUE(engine::findText("From level 5 (%n)"));
}

TEST_F(Utilities, ChooseTheMansionsPictureAndSize) {
    PelkoProtocol::OneBuildingInfo mansion;
    mansion.dwID = mansionId;
    mansion.wLevel = 4;
    user->getCityData()->setBuildingInfo(&mansion, 1, nullptr, 0);
    // Level 0 stands for the level of the player's own mansion, set to 4 above. Level 99 is
    // brought down to 8, and a skin takes the place of the level in the name.
    EXPECT_EQ(PelkoUtil::GetMansionSpritePath(0, 0, 0), "building/510001_0_4.png");
    EXPECT_EQ(PelkoUtil::GetMansionSpritePath(99, 1, 0), "building/510001_1_8.png");
    EXPECT_EQ(PelkoUtil::GetMansionSpritePath(2, 1, 591001), "building/510001_1_591001.png");
    const auto* row = config<BuildingConfigData>().getBuildingConfigByID(mansionId);
    EXPECT_EQ(PelkoUtil::GetMansionTileSizeByConfig(row, 0), (engine::Size{5, 5}));
    EXPECT_EQ(PelkoUtil::GetMansionTileSizeByConfig(nullptr, 0), engine::Size());
}

TEST_F(Utilities, FitPicturesIntoHolders) {
    engine::Node* holder = engine::Node::create();
    holder->setContentSize({100, 300});
    engine::Sprite* sprite = engine::Sprite::create();
    sprite->setContentSize({50, 50});
    PelkoUtil::SetScaleByHolder(sprite, holder);
    // SetScaleByHolder doesn't enlarge: the 50 by 50 sprite would fit twice but stays at 1.
    // fitInto does, by the smaller of 100/50 and 300/50, and centres the sprite in the holder.
    EXPECT_EQ(sprite->scaleX(), 1);
    PelkoUtil::fitInto(sprite, holder->contentSize());
    EXPECT_EQ(sprite->scaleX(), 2);
    EXPECT_EQ(sprite->position(), (engine::Point{50, 150}));

    tagBuilding_Client building;
    for (auto [width, height, scale] : {std::tuple{1, 1, 2.5f}, {2, 2, 2.0f}, {1, 5, 100.0f}, {4, 4, 100.0f}}) {
        building.bWidth = static_cast<uint8_t>(width);
        building.bHeight = static_cast<uint8_t>(height);
        EXPECT_EQ(PelkoUtil::getShopBuildingIconScale(&building), scale);
    }
}
