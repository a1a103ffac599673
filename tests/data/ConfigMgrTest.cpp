/*
 * Checks how the configuration is loaded as a whole, then single tables, the server settings and
 * the hit ranges. Tests of ConfigMgr and GameConfig work on the one shared instance, so what a
 * test loads there stays for the next one, and their order matters. The others make their own
 * object, or read the settings afresh, and depend only on the files that their TestTables put in
 * place.
 */
#include "data/ConfigMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/GameConfig.h"
#include "data/tables/CityConfigData.h"
#include "data/tables/DescriptionConfigData.h"
#include "data/tables/ErrnoConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/PushConfigData.h"
#include "data/tables/QuestConfigData.h"
#include "data/tables/SailConfigData.h"
#include "data/tables/ShopConfigData.h"
#include "data/tables/SysParaConfigData.h"
#include "data/tables/TimesLimitConfigData.h"
#include "data/tables/VIPConfigData.h"
#include "data/tables/WishConfigData.h"
#include "tests/support/TestTables.h"

using testing::ElementsAre;

// This has to run before anything else in the process loads the tables: it expects an empty text,
// a limit of 0 and HasInit to be false, and all three would differ after a full load.
TEST(ConfigMgr, StopsAtTheFirstBrokenTable) {
    ConfigMgr& configs = *ConfigMgr::GetInstance();
    // A text that isn't loaded is an empty string, not null, so callers can show it as it is.
    EXPECT_STREQ(config<DescriptionConfigData>().getStringByStringID(309), "");
    TestTables tables{{"Parameter", "iID,iValue\n24,3\n"}, {"TimesLimit", "iType,iFreeTimes\n1,7\n"}};
    // The empty file makes this table fail. Parameter is loaded before it and keeps its 3, while
    // TimesLimit would come later, so its 7 is not seen.
    tables.writeFile("Material.bin", "");
    EXPECT_EQ(configs.LoadConfig(), -1);
    EXPECT_EQ(config<SysParaConfigData>().getParaConfigByID(24), 3);
    EXPECT_EQ(config<TimesLimitConfigData>().getFreeTimesLimitByType(1), 0);
    EXPECT_FALSE(configs.HasInit());
}

// They would grow if a load forgot to empty them.
static std::vector<size_t> lengthsOfDerivedLists() {
    std::vector<int> followers;
    // Adds the quests that follow the first main quest to the list, which is new in each call. So
    // growth can only come from the tables' own lists.
    config<QuestConfigData>().GetPostQuestID(config<QuestConfigData>().getMainHeadID(), followers);
    return {followers.size(),
            config<QuestConfigData>().getBranchHeadIDs().size(),
            config<ShopConfigData>().getShopConfigs(1, 3).size(),
            config<ShopConfigData>().getSubMenuList(1)->size(),
            config<PushConfigData>().GetCanPushData().size(),
            config<WishConfigData>().getWishLibInfos().size(),
            config<CityConfigData>().GetProvinceDataVec().size(),
            config<SailConfigData>().getGuildSailPoints().size(),
            config<VIPConfigData>().getAllVIPPrivilege().size()};
}

// The tables that the game ships with.
TEST(ConfigMgr, LoadsAllTablesTwice) {
    ConfigMgr& configs = *ConfigMgr::GetInstance();
    EXPECT_EQ(configs.LoadErrorConfig(), 0);
    // The texts are there after LoadErrorConfig alone, before this test calls LoadConfig.
    EXPECT_STRNE(config<DescriptionConfigData>().getStringByStringID(309), "");
    std::vector<size_t> first;
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(configs.LoadConfig(), 0);
        EXPECT_TRUE(configs.HasInit());
        const auto lengths = lengthsOfDerivedLists();
        // The first round sets the measure and the second is held against it: a list of 10 that
        // wasn't emptied would have 20 entries by then. Empty lists would agree as well, hence the
        // check that each has something in it.
        if (!i) first = lengths;
        EXPECT_EQ(lengths, first);
        EXPECT_THAT(lengths, testing::Each(testing::Gt(0u)));
        EXPECT_STREQ(config<DescriptionConfigData>().getStringByStringID(30), "You don't have enough diamonds.");
    }
}

TEST(ConfigMgr, GivesGuestsTheirOwnParameters) {
    TestTables tables{{"Parameter", "iID,iValue,iGuestValue\n5,5,0\n182,1,2\n"},
                      {"TextType", "iID,bFontSize\n1,20\n"}};
    SysParaConfigData parameters;
    ASSERT_EQ(parameters.Load(), 0);
    // The mode is switched without another Load, and back again, so both columns have to be kept.
    // Parameter 5 has a guest value of 0, which must count as a value and not as a missing one.
    for (const bool isGuest : {false, true, false}) {
        parameters.setGuestMode(isGuest);
        EXPECT_EQ(parameters.getParaConfigByID(5), isGuest ? 0 : 5);
        EXPECT_EQ(parameters.getParaConfigByID(6), 0);
        // Comes from the guest column of row 182 in both modes; iValue would give 1.
        EXPECT_EQ(parameters.getGuestSwitch(), 2);
    }
    EXPECT_EQ(parameters.getTextTypeConfigByID(1)->bFontSize, 20);
    EXPECT_EQ(parameters.getTextTypeConfigByID(2), nullptr);
}

TEST(ConfigMgr, TestsChangeSingleCells) {
    TestTables tables;
    // Only the named cells change. The column aiCost.1 is the second entry of the array aiCost, so
    // the cost at 0 keeps its 5, and type 2 keeps its free times.
    tables.change({{"TimesLimit", "iType,aiCost.1\n1,77\n99,5\n"}});
    TimesLimitConfigData limits;
    ASSERT_EQ(limits.Load(), 0);
    EXPECT_EQ(limits.getCostByTypeAndTimes(1, 0), 5);
    EXPECT_EQ(limits.getCostByTypeAndTimes(1, 1), 77);
    EXPECT_EQ(limits.getCostByTypeAndTimes(99, 1), 5);
    EXPECT_GT(limits.getFreeTimesLimitByType(2), 0);
}

TEST(ConfigMgr, LastOfTwinsCounts) {
    TestTables tables{{"Errno", "dwValue,szMsg\n1,one\n2,two\n"}};
    std::string twins = tables.bytes("Errno");
    // Overwrites the number of the row "two" with 1, so that two rows share a number and none has
    // 2. The offset follows from the layout of the file, and has to change with it.
    twins[56 + 2 * 352 + 48] = 1;
    tables.writeFile("Errno.bin", twins);
    ErrnoConfigData messages;
    ASSERT_EQ(messages.Load(), 0);
    EXPECT_STREQ(messages.getErrnoConfigByID(1)->szMsg, "two");
    EXPECT_EQ(messages.getErrnoConfigByID(2), nullptr);
    EXPECT_EQ(messages.getErrnoConfigByID(0), nullptr);
}

namespace {

ServerConfig serversOf(const std::string& settings) {
    TestTables tables;
    // The settings lie two elements deep. The names of those two don't matter to the reader, as a
    // and b show.
    tables.writeFile("serverConfig.xml", "<?xml version=\"1.0\"?><a><b>" + settings + "</b></a>");
    return readServerConfig();
}

}  // namespace

TEST(ServerSettings, ByPlatform) {
    const ServerConfig config = serversOf(
        "<Lumo_IP>lumo.example</Lumo_IP><Sorel_SERVER_NAME>Bay</Sorel_SERVER_NAME><Sorel_IP>sorel.example</"
        "Sorel_IP>"
        "<Sorel_PORT>8080x</Sorel_PORT><GUEST_IP>guest.example</GUEST_IP><GUEST_PORT>x1</GUEST_PORT>"
        "<usePlatformHeadIcon>0</usePlatformHeadIcon><showServerName>2</showServerName>"
        "<headDownUrl>http://head.example/%s</headDownUrl><use4Server>0</use4Server>");
    EXPECT_EQ(config.lumoAddress, "");  // without a port the group does not count
    EXPECT_EQ(config.sorelName + " " + config.sorelAddress, "Bay sorel.example");
    // A port is read as far as its digits go: "8080x" gives 8080 and "x1" gives 0. The guest
    // address counts even so, because its port element is there.
    EXPECT_EQ(config.sorelPort, 8080);
    EXPECT_EQ(config.guestAddress, "guest.example");
    EXPECT_EQ(config.guestPort, 0);
    EXPECT_FALSE(config.usePlatformHeadIcon);
    EXPECT_EQ(config.showServerName, 2);
    EXPECT_EQ(config.headDownUrl, "http://head.example/%s");
    // Without the element the platform's icons are used; only the 0 above turns them off. Broken
    // XML gives the defaults too, rather than an error.
    EXPECT_TRUE(serversOf("<nothing/>").usePlatformHeadIcon);
    EXPECT_EQ(serversOf("</b").sorelPort, 0);
}

TEST(ServerSettings, BySystem) {
    const std::string old = "<Lumo_IP>old.example</Lumo_IP><Lumo_PORT>1</Lumo_PORT><use4Server>1</use4Server>";
    const ServerConfig config =
        serversOf(old +
                  "<servers><Android><Lumo><SERVER_NAME>Hill</SERVER_NAME><IP>new.example</IP><PORT>2</PORT></"
                  "Lumo></Android>"
                  "</servers><notice_servers><Android><Lumo><IP>notice.example</IP><PORT>3</PORT></Lumo>"
                  "<Sorel><IP>notice.example</IP><PORT>3</PORT></Sorel></Android></notice_servers>");
    // With use4Server set to 1 the group below servers and Android replaces the flat elements,
    // which aren't used as a fallback either: the old ones alone leave the address empty.
    EXPECT_EQ(config.lumoName + " " + config.lumoAddress, "Hill new.example");
    EXPECT_EQ(config.lumoPort, 2);
    // Sorel stands only among the notice servers, and that gives it no address for the game. Both
    // notice entries are alike, so it doesn't matter here which one is taken.
    EXPECT_EQ(config.sorelAddress, "");
    EXPECT_EQ(config.noticeAddress, "notice.example");
    EXPECT_EQ(config.noticePort, 3);
    EXPECT_EQ(serversOf(old).lumoAddress, "");
}

TEST(HitRanges, PairKeysWithPolygons) {
    TestTables tables;
    const auto plist = [](const std::string& entries) {
        return "<?xml version=\"1.0\"?><plist version=\"1.0\"><dict>" + entries + "</dict></plist>";
    };
    const std::string point = "<dict><real>12.9</real><real>70000</real></dict>";
    tables.writeFile("HitRanges.plist", plist("<key>kind</key><string>town</string>"
                                              "<key>1_0</key><array>" +
                                              point +
                                              "<dict><real>-7</real></dict><dict/>"
                                              "</array><key>1_0</key><array/><key>2_0</key>"));
    tables.writeFile("MallHitRanges.plist", plist("<key>1_0</key><array>" + point + "</array>"));
    GameConfig& config = *GameConfig::getInstance();
    EXPECT_TRUE(config.initAllConfigs());
    using Points = std::vector<engine::Point>;
    Points points;
    config.getHitRange("1_0", points);
    // Fractions are cut off, and numbers wrap at 65536: 70000 - 65536 = 4464. A missing coordinate
    // is 0. The pair with a string is passed over, and the second, empty 1_0 doesn't replace the
    // first.
    EXPECT_EQ(points, (Points{{12, 4464}, {-7, 0}, {0, 0}}));
    // The list still holds three points here, so the call has to empty it even when the key has no
    // polygon.
    config.getHitRange("2_0", points);
    EXPECT_TRUE(points.empty());
    config.getMallHitRange("1_0", points);
    EXPECT_EQ(points, (Points{{12, 4464}}));
    config.getMallHitRange("2_0", points);
    EXPECT_TRUE(points.empty());

    // The game's own form is read without XML, and anything else in it with.
    const std::string own =
        "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n<dict>\n"
        "<key>1_0</key><array><dict><key>x</key><real>5</real><key>y</key><real>-6</real></dict></array>\n"
        "<key>2_0</key><array></array>\n</dict>\n</plist>\n";
    // The comment at the end takes the second text out of the game's own form. Both ways of
    // reading have to give the same point.
    for (const std::string& text : {own, own + "<!-- by hand -->"}) {
        tables.writeFile("HitRanges.plist", text);
        EXPECT_TRUE(config.initAllConfigs());
        config.getHitRange("1_0", points);
        EXPECT_EQ(points, (Points{{5, -6}}));
    }

    tables.writeFile("HitRanges.plist", "<plist/>");
    // A plist without a dict is a failure. The old ranges are gone then, but those of the mall,
    // from their own file, still have their one point.
    EXPECT_FALSE(config.initAllConfigs());
    config.getHitRange("1_0", points);
    EXPECT_TRUE(points.empty());
    config.getMallHitRange("1_0", points);
    EXPECT_EQ(points.size(), 1u);
}
