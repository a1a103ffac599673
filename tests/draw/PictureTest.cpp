/*
 * Writes pictures, sprite sheets and animation files into the test's own folder and reads them
 * back through the caches. Bytes go to disk from Image or write(), then through TextureCache,
 * FrameCache or AnimationCache into sprites, whose contentSize() tells which picture they ended up
 * with. Sizes therefore differ within a test, such as 24 x 30 for the house and 8 x 9 for the
 * tree. Files and the caches are shared by the whole process, so a test has to put back what the
 * fixture doesn't.
 */
#include "engine/device/Files.h"
#include "engine/draw/PackedImage.h"
#include "engine/draw/Sprite.h"
#include "tests/draw/ResourceFolder.h"

using namespace engine;

namespace {

struct Pictures : ResourceFolder {};

// The house was trimmed: 20 x 10 pixels are left of a picture of 24 x 30. The tree gives only its
// rect, so its size is the rect's 8 x 9. The texture's name is relative to the sheet's own folder.
constexpr char sheet[] = R"(<plist version="1.0"><dict>
    <key>texture</key><string>town.png</string>
    <key>frames</key><dict>
        <key>house</key><dict>
            <key>rect</key><string>2 2 20 10</string>
            <key>offset</key><string>0 -3.5</string>
            <key>size</key><string>24 30</string>
        </dict>
        <key>Tree.PNG</key><dict><key>rect</key><string>30 2 8 9</string></dict>
    </dict></dict></plist>)";

// Two frames of 0.1 seconds, twice over, make 0.4 seconds in the order house, tree, house, tree.
constexpr char animations[] = R"(<plist version="1.0"><dict>
    <key>sheets</key><array><string>town.plist</string></array>
    <key>animations</key><dict>
        <key>7</key><dict>
            <key>frames</key><array><string>house</string><string>Tree.PNG</string></array>
            <key>delay</key><real>0.1</real>
            <key>loops</key><integer>2</integer>
        </dict>
    </dict></dict></plist>)";

}  // namespace

TEST_F(Pictures, AreReadByContentAndSavedByName) {
    Image image = Image::blank(3, 2);
    // The faded pixel's colour stays below its alpha of 128, as premultiplied colour must. One
    // pixel goes to the start of each row, the others stay blank.
    const uint8_t faded[] = {100, 50, 0, 128}, solid[] = {10, 20, 30, 255};
    std::copy_n(faded, 4, image.row(0));
    std::copy_n(solid, 4, image.row(1));
    ASSERT_TRUE(image.save(folder + "test.png"));
    const auto png = Files::get().read("test.png");
    const auto again = Image::decode(*png);
    ASSERT_TRUE(again);
    EXPECT_EQ(again->pixels, image.pixels);

    // The step of four changes red alone, so each pixel is 100, 255, 255, 255. JPEG loses a
    // little, hence the tolerance of 3 when red is read back.
    Image grey{16, 16, std::vector<uint8_t>(16 * 16 * 4, 255)};
    for (size_t i = 0; i < grey.pixels.size(); i += 4) grey.pixels[i] = 100;
    ASSERT_TRUE(grey.save(folder + "share.jpg"));
    const auto jpeg = Files::get().read("share.jpg");
    EXPECT_TRUE(jpeg->starts_with("\xff\xd8"));
    // JPEG bytes under a PNG name: the loader has to go by the first bytes, not by the ending.
    write("downloaded.png", *jpeg);
    auto* sprite = Sprite::create("downloaded.png");
    ASSERT_TRUE(sprite);
    EXPECT_EQ(sprite->contentSize(), (Size{16, 16}));
    EXPECT_NEAR(Image::decode(*jpeg)->pixels[0], 100, 3);

    image.density = 2;
    const std::string packed = packImage(image);
    EXPECT_EQ(Image::decode(packed)->pixels, image.pixels);
    EXPECT_EQ(Image::measure(packed)->density, 2);
    // The picture is 3 pixels wide, so a limit of 2 refuses it.
    EXPECT_FALSE(Image::decode(packed, {.side = 2}));

    for (const std::string& whole : {*png, *jpeg, packed}) {
        // A file cut in half must give no picture rather than a partly filled one. Five bytes are
        // even less than PNG's signature of eight.
        EXPECT_FALSE(Image::decode(whole.substr(0, whole.size() / 2)));
        EXPECT_FALSE(Image::decode(whole.substr(0, 5)));
    }
    EXPECT_FALSE(Image::decode(""));
}

TEST_F(Pictures, SayHowManyPixelsAPointTakes) {
    writePicture("plain.png", 8, 6);
    const std::string plain = *Files::get().read("plain.png");
    const auto withDensity = [&](std::string_view name, std::string_view chunk) {
        // The first 33 bytes of a PNG are its signature (8) and the header chunk (4 + 4 + 13 + 4 =
        // 25). The extra chunk goes right behind them, where it still precedes the pixels.
        write(std::string(name), plain.substr(0, 33) + std::string(chunk) + plain.substr(33));
        return Sprite::create(name)->contentSize();
    };
    using namespace std::string_view_literals;
    // The sv suffix keeps the zero bytes, at which a plain C string would end. Both densities are
    // 0x20000, which is 2 x 65536, and the unit byte is 0, for no unit. So 8 x 6 pixels become 4 x
    // 3 points.
    const auto twoAPoint =
        "\x00\x00\x00\x09"
        "pHYs"
        "\x00\x00\x00\x02\x00\x00\x00\x02\x00\xe2\x9c\xe5\xbb"sv;
    // Here the unit byte is 1, for metres: 0x1625 is 5669 pixels a metre, about 144 an inch. The
    // size must stay 8 x 6 all the same.
    const auto dotsAnInch =
        "\x00\x00\x00\x09"
        "pHYs"
        "\x00\x00\x16\x25\x00\x00\x16\x25\x01\x49\x52\x24\xf0"sv;
    EXPECT_EQ(withDensity("sharp.png", twoAPoint), (Size{4, 3}));
    EXPECT_EQ(withDensity("photo.png", dotsAnInch), (Size{8, 6})) << "what cameras write is about paper";
}

TEST_F(Pictures, AMissingOneChangesNothing) {
    engine::allowMissing();
    writePicture("cars/3.png", 30, 20);
    write("broken.png", "\x89PNG but no more");
    auto* sprite = Sprite::create("cars/3.png");
    // The scale is set before the failures and read at the end, to show that neither a failed nor
    // a successful change of picture resets it.
    sprite->setScale(2);
    for (const char* name : {"missing.png", "broken.png", ""}) {
        EXPECT_FALSE(sprite->setPicture(name));
        expectOneLine(name);
    }
    EXPECT_FALSE(sprite->setFrameName("nobody"));
    expectOneLine("nobody");
    EXPECT_EQ(sprite->contentSize(), (Size{30, 20}));
    EXPECT_TRUE(sprite->texture());
    EXPECT_EQ(Sprite::create("missing.png"), nullptr);
    EXPECT_EQ(NineSlice::create("missing.png"), nullptr);
    EXPECT_EQ(SpriteBatch::create("missing.png"), nullptr);

    writePicture("cars/4.png", 10, 10);
    EXPECT_TRUE(sprite->setPicture("cars/4.png"));
    EXPECT_EQ(sprite->contentSize(), (Size{10, 10}));
    EXPECT_EQ(sprite->scaleX(), 2);
}

TEST_F(Pictures, AreCachedByWholePath) {
    writePicture("a/1.png", 10, 10);
    writePicture("b/1.png", 20, 20);
    auto& cache = TextureCache::get();
    // The Ref keeps this texture alive after the cache has let go of it, so its old size can still
    // be read below.
    const Ref<Texture> a = cache.add("a/1.png");
    EXPECT_NE(a, cache.add("b/1.png"));
    // A relative and a full path to one file must lead to the same entry.
    EXPECT_EQ(a, cache.add(folder + "a/1.png"));

    // What is in use keeps its texture; who comes next reads the file.
    writePicture("a/1.png", 15, 15);
    EXPECT_EQ(cache.add("a/1.png"), a);
    cache.remove("a/1.png");
    EXPECT_EQ(cache.add("a/1.png")->size(), (Size{15, 15}));
    EXPECT_EQ(a->size(), (Size{10, 10}));
    cache.removeByPrefix("a/");
    EXPECT_FALSE(cache.find("a/1.png"));
    EXPECT_TRUE(cache.find("b/1.png"));
    cache.removeByPrefix(folder + "b");
    EXPECT_FALSE(cache.find("b/1.png"));

    // The file may be gone before its picture is dropped.
    cache.add("a/1.png");
    // With the file gone, its name can no longer be looked up on disk, yet remove() must still
    // find the entry. Otherwise the next add() would return the old 15 x 15 texture instead of 5 x
    // 5.
    Files::get().remove(folder + "a/1.png");
    cache.remove("a/1.png");
    writePicture("a/1.png", 5, 5);
    EXPECT_EQ(cache.add("a/1.png")->size(), (Size{5, 5}));
}

TEST_F(Pictures, SheetsComeAgainAfterEachWayToDropThem) {
    writePicture("map/town.png", 64, 64);
    write("map/town.plist", sheet);
    auto& frames = FrameCache::get();
    const auto expectWhole = [&](const char* when) {
        EXPECT_TRUE(frames.addSheet("map/town.plist")) << when;
        const SpriteFrame* house = frames.frame("house");
        // A failed ASSERT leaves only this lambda, not the test; it keeps the lines below from
        // using a null frame.
        ASSERT_TRUE(house && frames.frame("Tree.PNG")) << when;
        EXPECT_EQ(house->size(), (Size{24, 30}));
        EXPECT_EQ(house->offset(), (Point{0, -3.5f}));
        // A batch made of the picture's file shows the sheet's frames.
        EXPECT_EQ(house->texture(), SpriteBatch::create("map/town.png")->texture()) << when;
    };
    expectWhole("at first");
    // The names come sorted by their bytes, so the capital T precedes the small h.
    EXPECT_EQ(frames.namesOf("map/town.plist"), (std::vector<std::string>{"Tree.PNG", "house"}));
    EXPECT_FALSE(frames.frame("house.png"));
    // This sprite holds the house through all that follows. removeUnused() therefore drops the
    // tree alone, and addSheet() must complete a sheet of which half is still there.
    const Ref<Sprite> inUse = Sprite::createWithFrameName("house");

    frames.removeUnused();
    EXPECT_FALSE(frames.frame("Tree.PNG"));
    EXPECT_TRUE(frames.frame("house"));
    expectWhole("after the unused were dropped");
    frames.removeSheet("map/town.plist");
    EXPECT_FALSE(frames.frame("house"));
    expectWhole("after the sheet was removed");
    // The sprite still uses a frame with the old texture. addSheet() has to bring frames with the
    // new one, or the comparison with the batch's texture fails.
    TextureCache::get().remove("map/town.png");
    expectWhole("after its picture was dropped");
    frames.removeAll();
    expectWhole("after all were dropped");
    EXPECT_EQ(inUse->contentSize(), (Size{24, 30}));
}

TEST_F(Pictures, AClosedDialogsPicturesGo) {
    writePicture("town.png", 64, 64);
    write("town.plist", sheet);
    writePicture("next.png", 8, 8);
    FrameCache::get().addSheet("town.plist");
    scene->addChild(Sprite::createWithFrameName("house"));
    // A Weak reference watches the texture without keeping it alive.
    const Weak<Texture> shown = TextureCache::get().find("town.png");
    step(1);
    // A dialog closes and drops what is unused; in the same frame the next one brings a picture for later.
    scene->removeAllChildren();
    FrameCache::get().removeUnused();
    TextureCache::get().removeUnused();
    TextureCache::get().add("next.png");
    // Nothing is freed at once: the texture outlives the call and goes within the next three
    // steps. The picture added after the call must not be swept away with it, though nobody shows
    // it yet.
    EXPECT_TRUE(shown);
    step(3);
    EXPECT_FALSE(shown);
    EXPECT_TRUE(TextureCache::get().find("next.png"));
}

TEST_F(Pictures, BrokenSheetsGiveOneLine) {
    engine::allowMissing();
    write("town.plist", sheet);
    EXPECT_FALSE(FrameCache::get().addSheet("town.plist"));
    expectOneLine("town.png");
    EXPECT_FALSE(FrameCache::get().addSheet("nowhere.plist"));
    expectOneLine("nowhere.plist");
    // The cut falls inside the house's entry, after its rect, so the open tags are never closed.
    write("half.plist", std::string_view(sheet).substr(0, 200));
    EXPECT_FALSE(FrameCache::get().addSheet("half.plist"));
    expectOneLine("half.plist");
    EXPECT_FALSE(AnimationCache::get().addFile("no_AniConfig.plist"));
    expectOneLine("no_AniConfig.plist");
    EXPECT_EQ(animate(AnimationCache::get().animation("7")), nullptr);
}

TEST_F(Pictures, AnimationsRunAsOftenAsTheySay) {
    writePicture("cars/ani/town.png", 64, 64);
    write("cars/ani/town.plist", sheet);
    write("cars/ani/7_AniConfig.plist", animations);
    // Lets the bare names of the animation file and its sheet be found in cars/ani. The fixture
    // restores only the search paths, so the test clears this setting at its end.
    Files::get().setSubDirectories({"cars/ani"});
    auto& cache = AnimationCache::get();
    ASSERT_TRUE(cache.addFile("7_AniConfig.plist"));
    const Ref<Animation> animation = cache.animation("7");
    ASSERT_TRUE(animation);
    // Adding a file again succeeds and leaves the animation object in place.
    EXPECT_TRUE(cache.addFile("7_AniConfig.plist"));
    EXPECT_EQ(cache.animation("7"), animation);

    auto* sprite = Sprite::create();
    sprite->setFlippedX(true);
    scene->addChild(sprite);
    step(1);
    bool ended = false;
    sprite->runAction(sequence({animate(animation, Blend::additive()), call([&] { ended = true; })}));
    FrameCache::get().removeAll();  // a purge while it runs
    TextureCache::get().removeAll();
    const Size house{24, 30}, tree{8, 9};
    // Looks after 2, 5, 8 and 13 steps, in the middle of the first three frames and past the end.
    step(2);
    EXPECT_EQ(sprite->contentSize(), house);
    EXPECT_EQ(sprite->blend(), Blend::additive());
    step(3);
    EXPECT_EQ(sprite->contentSize(), tree);
    EXPECT_EQ(sprite->blend(), Blend::additive());
    step(3);
    EXPECT_EQ(sprite->contentSize(), house);
    EXPECT_FALSE(ended);
    step(5);
    EXPECT_TRUE(ended);
    EXPECT_EQ(sprite->contentSize(), tree);  // the last one stays
    EXPECT_TRUE(sprite->flippedX());

    animation->setRestores(true);
    animation->setLoops(forEver);
    animation->setDelayPerFrame(0.033f);
    // The sprite shows the tree when this run begins. A loop without end has to be stopped from
    // outside, and then the house must be showing, with the normal blend.
    sprite->runAction(animate(animation));
    step(50);
    sprite->stopAllActions();
    EXPECT_EQ(sprite->contentSize(), house);
    EXPECT_EQ(sprite->blend(), Blend::normal());

    EXPECT_TRUE(cache.addFile("7_AniConfig.plist"));
    EXPECT_TRUE(FrameCache::get().frame("house"));  // its sheets came again
    Files::get().setSubDirectories({});
}
