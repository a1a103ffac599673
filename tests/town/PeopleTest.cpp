/*
 * Puts townspeople on a small crossing and plays their walking, carrying, hearts and dancing in
 * small steps of time, then lets members walk and dance in a guild's scene. The tests act through
 * simulated fingers, clicks and elapsed time, and read the outcome from tile, action, position and
 * picture. Layers and managers are singletons that outlive a test, so each fixture's destructor
 * takes out again what was put into them.
 */
#include <set>

#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MapItemModule/AIPathMgr.h"
#include "Classes/funcmodules/MapItemModule/GuildPeopleItem.h"
#include "Classes/funcmodules/MapItemModule/LandscapeItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/PeopleMenu.h"
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"
#include "Classes/funcmodules/MapItemModule/StageDancerItem.h"
#include "Classes/funcmodules/MapItemModule/image/BaseRoleItemImage.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/Social.records.h"
#include "engine/core/Touch.h"
#include "engine/device/Find.h"
#include "engine/device/Input.h"
#include "engine/draw/Sprite.h"
#include "protocol/town/Land.records.h"
#include "tests/support/Things.h"
#include "tests/town/TownFixture.h"

using engine::Point;
using namespace PelkoProtocol;

namespace {

constexpr int alder = 600001, rosie = 600002;

}  // namespace

// A crossing of two roads on the lawn, and who walks there.
struct People : TownGame {
    // At a scale of 1 a finger's way on the screen is as long as the person's way on the map,
    // which the distances in the carrying tests rely on.
    People() {
        LayerManager::getInstance()->getTownSceneLayer()->setScale(1);
        LayerManager::getInstance()->getTownSceneLayer()->setPosition({-700, -200});
        items->InitMapItemEvent();
        for (int i = 0; i < 12; ++i) {
            // The roads run from (20, 24) to (31, 24) and from (24, 20) to (24, 31), and share
            // (24, 24). The second one leaves out i = 4, so the crossing doesn't get two stones;
            // 23 are laid in all.
            pave(tile(20 + i, 24));
            if (i != 4) pave(tile(24, 20 + i));
        }
    }
    // A test may end with the finger still down, so the touches are cancelled first, while the
    // person they hold still exists.
    ~People() override {
        engine::TouchDispatcher::get().cancelAll();
        people->removePeople();
        items->removeAllItems();
        items->RemoveAllMapItemEvent();
    }
    void pave(Point tile) { items->addItemInMap(cobbles, tile, 0, 1, 1, nextUid++, 0, 0); }
    // A new id is appended, so back() is the person just made. With a known id nobody is appended,
    // and back() is the right person only if he is the last in the list.
    PlayerItem* resident(int id, Point tile, int hearts = 0) {
        people->createNPC({.iNPCID = id, .wCltLoveTimes = static_cast<uint16_t>(hearts)}, true, tile, hearts > 0);
        return people->people().back();
    }
    static bool isOnRoad(PlayerItem* walker) {
        return MapMgr::GetInstance()->getGridFlag(walker->getTilePos()) == TILE_ROAD;
    }
    static Point place(BaseItem* item) { return item->getItemImage()->position(); }
    Point onScreen(BaseItem* item) { return layer()->toWorld(item->getItemImage()->getRect().middle()); }
    // Leaves the finger down, so the caller decides how the carrying ends. The way is covered in
    // ten equal moves with a frame after each, so {100, 30} becomes moves of {10, 3}.
    void liftTo(PlayerItem* walker, Point way) {
        const Point from = onScreen(walker);
        engine::fingerDown(0, from);
        step(2);
        for (int i = 1; i <= 10; ++i) {
            engine::fingerMove(0, from + way * (static_cast<float>(i) / 10));
            step();
        }
    }

    MapItemMgr* const items = MapItemMgr::getInstance();
    PeopleMgr* const people = PeopleMgr::getInstance();
    uint32_t nextUid = 1;
};

TEST_F(People, WalkAndRestOnTheRoads) {
    std::set<int> actions, directions;
    // The ids differ because a repeated one would not make another person.
    for (int id = alder; id < alder + 4; ++id) resident(id, tile(24, 24));
    for (const auto& walker : people->people()) walker->setSpeed(3);
    // All four start on the same tile, so the first one's place serves as the former place of
    // each.
    std::vector<Point> places(people->people().size(), place(people->people().front()));
    for (int frame = 0; frame < 3600; ++frame) {
        step();
        // The exchange below stores the new place and returns that of the frame before, so each
        // walker is compared with himself.
        for (size_t i = 0; i < places.size(); ++i) {
            PlayerItem* walker = people->people()[i];
            ASSERT_TRUE(isOnRoad(walker));
            // Smoothly, a little in each frame, instead of ten jumps a second.
            ASSERT_LT((place(walker) - std::exchange(places[i], place(walker))).length(), 1.5f);
            actions.insert(walker->getActionState());
            directions.insert(walker->getDir());
        }
    }
    EXPECT_EQ(actions, (std::set<int>{ROLE_STANDS, ROLE_WALKS}));
    EXPECT_EQ(directions, (std::set<int>{0, 1, 2, 3}));
}

// Leaving a scene stops all movement on its map, so the walkers have to set out again.
TEST_F(People, WalkOnWhenThePlayerReturns) {
    PlayerItem* walker = resident(alder, tile(20, 24));
    while (walker->getActionState() != ROLE_WALKS) walker->randomState();
    run(1);
    // The reference keeps the layer alive while it has no parent, so the same one can be put back.
    const engine::Ref<engine::Node> town = LayerManager::getInstance()->getTownSceneLayer();
    town->removeFromParent(true);
    run(1);
    scene->addChild(town);
    const Point before = place(walker);
    // A walker could also glide along with a frozen picture, so his frames are counted as well as
    // his way: of ten samples, more than five must differ.
    std::set<engine::SpriteFrame*> pictures;
    for (int i = 0; i < 10; ++i) {
        run(0.1f);
        pictures.insert(walker->getItemImage()->getMainImage()->frame());
    }
    EXPECT_GT((place(walker) - before).length(), 5);
    EXPECT_GT(pictures.size(), 5);
}

TEST_F(People, GoAsFarAsARoadLeads) {
    Point end;
    // 9 is none of the directions, so the expectations below would notice if the search left it
    // untouched.
    int direction = 9;
    // The stones reach from x = 20 to x = 31, which makes 31 - 20 = 11 steps. Where there is no
    // road, the length is 0 and the direction -1.
    EXPECT_EQ(AIPathMgr::getLongPath(MapMgr::GetInstance(), tile(20, 24), end, direction), 11);
    EXPECT_EQ(direction, 2);
    EXPECT_EQ(end, tile(31, 24));
    EXPECT_EQ(AIPathMgr::getLongPath(MapMgr::GetInstance(), tile(40, 40), end, direction), 0);
    EXPECT_EQ(direction, -1);

    // Without a road he has to stay where he is, instead of setting out over the lawn.
    PlayerItem* stranded = resident(alder, tile(40, 40));
    run(5);
    EXPECT_EQ(stranded->getActionState(), ROLE_STANDS);
    EXPECT_EQ(stranded->getTilePos(), tile(40, 40));
}

TEST_F(People, AreCarriedToTheNearestRoad) {
    PlayerItem* walker = resident(rosie, tile(24, 28));
    const Point start = place(walker);
    liftTo(walker, {100, 30});
    EXPECT_EQ(walker->getActionState(), ROLE_LIFTED);
    // The finger's whole way is about 104 long, the root of 100 * 100 + 30 * 30. The limit of 90
    // leaves some slack.
    EXPECT_GT((place(walker) - start).length(), 90);
    engine::fingerUp(0);
    step(2);
    EXPECT_NE(walker->getActionState(), ROLE_LIFTED);
    EXPECT_TRUE(isOnRoad(walker));
    EXPECT_GT((place(walker) - start).length(), 10) << "not back where he came from";
    EXPECT_FALSE(LayerManager::getInstance()->getTownSceneLayer()->getSelectedItem());
}

// The town is rebuilt, or another scene opens, while the player carries somebody.
TEST_F(People, MayVanishOutOfTheHand) {
    liftTo(resident(rosie, tile(24, 28)), {50, 0});
    // He goes between finger down and finger up. The manager must forget him at once, or the
    // release below would reach somebody who is gone.
    people->removePeople();
    EXPECT_FALSE(people->getCurrLifted());
    engine::fingerUp(0);
    step(2);

    PlayerItem* next = resident(alder, tile(24, 28));
    liftTo(next, {50, 0});
    EXPECT_EQ(people->getCurrLifted(), next);
    LayerManager::getInstance()->getTownSceneLayer()->setCurTouchItem(nullptr);  // as when another scene comes
    // The finger is still down. Losing the touch must be enough to set him down on a road, and the
    // fixture cancels the finger afterwards.
    run(0.3f);
    EXPECT_NE(next->getActionState(), ROLE_LIFTED);
    EXPECT_TRUE(isOnRoad(next));
}

TEST_F(People, ComeOnceAndKeepTheirHeartsUpToDate) {
    PlayerItem* walker = resident(alder, tile(24, 24));
    // The same id with another tile and two hearts has to update the person who is there, not make
    // a second one.
    EXPECT_EQ(resident(alder, tile(20, 24), 2), walker);
    EXPECT_EQ(people->people().size(), 1);
    EXPECT_EQ(walker->getHeartCount(), 2);
    // She stands on the same tile, so the removal has to go by id.
    resident(rosie, tile(24, 24));
    people->removeNPC(alder);
    EXPECT_EQ(people->people().front()->getID(), rosie);
}

TEST_F(People, OfferTheirHeartsAgainAfterARefusal) {
    PlayerItem* const walker = resident(alder, tile(24, 24), 2);
    // The second round succeeds only if the refusal has put him back into the state in which a
    // click sends a request.
    for (int attempt = 0; attempt < 2; ++attempt) {
        walker->onClick();
        EXPECT_EQ(sent<CollectLove_Request>().stRequestParam.stCollectLovePassiveReq.iNpcID, alder) << attempt;
        walker->onClick();
        EXPECT_TRUE(allSent<CollectLove_Request>().empty()) << "until the answer";
        CollectLove_Response refusal;
        refusal.construct();
        refusal.bCommand = COLLECT_LOVE_AT_HOME;
        refusal.wResult = 1;
        answer(refusal);
    }
}

TEST_F(People, DanceWithinTheirStage) {
    const engine::Ref<BaseItem> stage(LandscapeItem::create(4));
    stage->setTileSize({4, 4});
    const engine::Ref<StageDancerItem> dancer(StageDancerItem::create(stage));
    dancer->setData(1, {0, 30}, ROLE_PLAIN, 100);
    scene->addChild(dancer->getItemImage());
    dancer->startAction();
    std::set<int> actions;
    // A minute of dancing, in steps of 0.1 seconds, gives him time to come near the edges.
    for (int i = 0; i < 600; ++i) {
        run(0.1f);
        // The stage is 4 by 4 tiles, at 20 points to either side for each tile. So x may run from
        // -4 * 20 = -80 to 80, and y from 0 to 80.
        const Point at = place(dancer);
        ASSERT_TRUE(std::abs(at.x) <= 80 && at.y >= 0 && at.y <= 80);
        actions.insert(dancer->getActionState());
    }
    EXPECT_EQ(actions.size(), 2);
    dancer->setLockStandAction(true);
    dancer->setActionState(ROLE_STANDS);
    // A short wait lets the change to standing take effect before his place is noted. From then on
    // the lock has to hold him there.
    run(0.2f);
    const Point still = place(dancer);
    run(5);
    EXPECT_EQ(place(dancer), still);
    // The scene holds the picture as a child, so it is taken out before the dancer goes.
    dancer->getItemImage()->removeFromParent();
}

// A guild's scene, with two members in the same clothes: Ana's are an outfit of her own, which shows her head,
// too. The game has the data of both.
struct GuildPeople : TownGame {
    GuildPeople() {
        auto* layers = LayerManager::getInstance();
        guild = layers->getGuildSceneLayer();
        // The layer may hang in another scene. It is moved into the test's own without a cleanup,
        // since it is used further.
        guild->removeFromParent(false);
        scene->addChild(guild);
        guild->setActive(true);
        layers->setOperationStatus(OPERATION_GUILD);
        GuildMgr::GetInstance()->GetGuildData()->AddOnlineMember({.isMember = 1, .uid = 200});
        GuildMapMgr::GetInstance()->initMapData({12, 0}, 60, 60);
        const PlayerSnapInfo players[] = {
            {.ullUid = ownUid, .szRoleName = "Mayor Jo", .bGender = 1, .iAvartarID = 610002},
            {.ullUid = 200, .szRoleName = "Ana", .bGender = 0, .iAvartarID = 610102}};
        HeadMgr::getInstance()->onPlayerSnapInfoResponse(2, players);
        DataManager::getInstance()->getUserData()->SetCurAvartar(610002);
    }
    // Takes the figures out of the layer and passivates them before the vector drops its
    // references. Then the guild's scene is closed and the status set back, or the next test would
    // start in the guild.
    ~GuildPeople() override {
        for (auto& figure : figures) {
            guild->getMapItemLayer()->removeItem(figure->getItemImage(), false);
            figure->passivate();
        }
        guild->setActive(false);
        guild->removeFromParent(false);
        LayerManager::getInstance()->setOperationStatus(OPERATION_NORMAL);
    }
    GuildPeopleItem* figure(uint64_t uid) {
        figures.push_back(GuildPeopleItem::create());
        GuildPeopleItem* item = figures.back();
        const Point tile = GuildMapMgr::GetInstance()->GetRandomRoadTile();
        // The figure's number in the vector, from 1 on, serves as its id. It gets its data and its
        // layer before it is put on the tile, which is converted to map coordinates.
        item->setData(static_cast<int>(figures.size()), tile, ROLE_PLAIN, uid, 1);
        guild->getMapItemLayer()->addItem(item->getItemImage(), false);
        item->standAt(GuildMapMgr::GetInstance()->getMapData()->ConvertTileToWorld(tile));
        return item;
    }

    // Whether a figure is the picture of the player and Ana.
    bool showsBoth(const GuildPeopleItem* item) {
        // The picture changes while time passes, so its texture is read only after a moment.
        run(0.2f);
        return item->getItemImage()->getMainImage()->texture()->path().find("body610102_G_") != std::string::npos;
    }

    GuildSceneLayer* guild;
    std::vector<engine::Ref<GuildPeopleItem>> figures;
};

TEST_F(GuildPeople, WalkAndDanceTogether) {
    GuildPeopleItem* own = figure(ownUid);
    GuildPeopleItem* other = figure(200);
    // The fixture supplies no data for player 300, neither as a member nor as a snapshot. This
    // figure has to get along without them.
    figure(300);
    std::set<int> actions;
    for (int i = 0; i < 600; ++i) {
        // The figures are driven by hand here: each round calls process() once and then lets 0.1
        // seconds pass.
        for (auto& item : figures) item->process();
        run(0.1f);
        ASSERT_EQ(GuildMapMgr::GetInstance()->getGridFlag(own->getTilePos()), TILE_ROAD);
        actions.insert(own->getActionState());
    }
    EXPECT_EQ(actions, (std::set<int>{ROLE_STANDS, ROLE_WALKS, ROLE_DANCES}));
    EXPECT_TRUE(other->getItemImage()->isTopTipShowing()) << "they could dance together";

    guild->setSelectedItem(other->getItemImage());
    // The menu follows the selection, and closing it has to clear the selection again.
    step();
    PeopleMenu* menu = PeopleMenu::getInstance();
    EXPECT_EQ(menu->GetHolder(), other->getItemImage());
    EXPECT_TRUE(engine::findNode("btn2")) << "the outfit's second action";
    menu->Close();
    EXPECT_FALSE(guild->getSelectedItem());

    // The partner is set before the action starts, since the picture and the name shown depend on
    // who takes part.
    other->setInviteID(ownUid);
    other->startSpecAction({.dwID = 1, .dwMaleAction = 1, .dwFemaleAction = 1});
    EXPECT_FALSE(other->getItemImage()->isTopTipShowing());
    EXPECT_TRUE(engine::findText("Mayor Jo"));
    EXPECT_TRUE(showsBoth(other));
    const Point place = other->getItemImage()->position();
    // While they act together, further calls must not make her walk away.
    for (int i = 0; i < 100; ++i) other->process();
    EXPECT_EQ(other->getItemImage()->position(), place);
    other->stopSpecAction();
    EXPECT_NE(other->getActionState(), ROLE_ACTS);

    // Now the roles are swapped. The picture must still be that of Ana's outfit, 610102, and not
    // of the player's own, 610002.
    own->setInviteID(200);
    own->startSpecAction({.dwID = 1, .dwMaleAction = 1, .dwFemaleAction = 1});
    EXPECT_TRUE(showsBoth(own)) << "also when she has asked";
}
