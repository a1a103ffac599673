/*
 * Checks the layout files by themselves and against the classes that use them. The first test
 * reads the files under resources and looks for their pictures, fonts and letters. The others go
 * through the registered bindings, load each file with a probe as its owner and compare the
 * resulting tree with what the class asks for, or measure it for clipped controls, wide titles and
 * misplaced frames. The helpers that measure return a text of complaints, so an empty string means
 * success and a failure prints its own explanation.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <set>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandNotes.h"
#include "Folders.h"
#include "engine/device/View.h"
#include "engine/draw/BitmapFont.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Button.h"
#include "engine/ui/Menu.h"
#include "tests/layout/LayoutFixture.h"

using namespace engine;

namespace {

std::vector<std::string> allLayouts() {
    namespace fs = std::filesystem;
    // The paths are returned relative to this folder, the form in which the loader and the
    // bindings name files.
    const fs::path resources = SOURCE_DIR "/resources";
    std::vector<std::string> files;
    for (auto& entry : fs::recursive_directory_iterator(resources)) {
        if (entry.path().extension() == ".ccbi") files.push_back(fs::relative(entry.path(), resources));
    }
    return files;
}

// Letters that a bitmap font lacks would vanish without a trace.
std::string missingLetters(const std::string& text, const std::string& fontFile) {
    const auto font = BitmapFont::load(fontFile);
    // Without its font, none of the text can be drawn, so all of it is reported.
    if (!font) return text;
    std::string missing;
    for (char32_t letter : charactersOf(text)) {
        // Line breaks need no glyph. Missing letters are listed as code point numbers, since they
        // may be unprintable in a terminal as well.
        if (letter != '\n' && !font->glyphs.contains(letter)) missing += std::to_string(letter) + " ";
    }
    return missing;
}

using Kind = LayoutSelector::Kind;

// An empty kind accepts an entry of any kind.
bool offers(const std::vector<LayoutReader::Named>& all, std::string_view name, std::string_view kind = {}) {
    return std::any_of(all.begin(), all.end(),
                       [&](auto& one) { return one.name == name && (kind.empty() || one.kind == kind); });
}

}  // namespace

TEST(LayoutFiles, AreRightAndFindTheirPictures) {
    const auto files = allLayouts();
    // Without files the loop below would pass without having checked anything.
    EXPECT_FALSE(files.empty());
    for (auto& file : files) {
        const auto contents = LayoutReader::inspect(file);
        for (auto& error : contents.errors) ADD_FAILURE() << error;
        for (auto* names : {&contents.pictures, &contents.fonts}) {
            for (auto& name : *names) EXPECT_TRUE(Files::get().exists(name)) << file << " shows " << name;
        }
        for (auto& [text, font] : contents.letters) {
            EXPECT_EQ(missingLetters(text, font), "") << file << ": " << text << " in " << font;
        }
    }
}

// What the classes want from their layouts, against what the files offer.
class LayoutBindings : public HeadlessGame {
protected:
    // The table states the wishes; the other binding names the file that has to meet them. They
    // differ when the wishes come from a base class or a widget. The file must have been loaded
    // into owners first.
    void checkMembers(const LayoutBinding& table, const LayoutBinding& of) {
        for (auto& member : table.members) {
            const Ref<LayoutOwnerProbe>& owner = owners[of.file];
            if (!owner->member(member.name)) {
                EXPECT_EQ(member.need, LayoutMember::Need::optional) << of.file << " lacks " << member.name;
            }
            // A name can be bound to several nodes, and member() returns only the first, so each
            // of them is checked for its kind.
            for (auto& [name, node] : owner->members) {
                if (name != member.name) continue;
                EXPECT_TRUE(member.accepts(node)) << of.file << ": wrong kind of " << name;
            }
        }
    }
    // A base class without a file serves many layouts; not each has all that it answers.
    void checkSelectors(const LayoutBinding& table, const LayoutBinding& of) {
        const auto& contents = offered[of.file];
        for (auto& selector : table.selectors) {
            // Calls from timelines are required even of a table without a file; the exemption for
            // such base classes covers buttons only.
            if (selector.kind == Kind::call) {
                EXPECT_TRUE(offers(contents.calls, selector.name))
                    << of.file << ": no timeline calls " << selector.name;
            } else if (!table.file.empty() && selector.need != LayoutMember::Need::optional) {
                EXPECT_TRUE(
                    offers(contents.selectors, selector.name, selector.kind == Kind::menu ? "menu" : "control"))
                    << of.file << ": nothing calls " << selector.name;
            }
            // Recorded whether or not the file offers it, for the later search for buttons that
            // nobody answers.
            answered[of.file].insert({selector.kind, selector.name});
        }
    }

    // These maps are keyed by file, so classes that share a file share an entry. The keys are
    // views into the bindings' own names and don't copy them.
    std::map<std::string_view, Ref<LayoutOwnerProbe>> owners;
    std::map<std::string_view, LayoutReader::Contents> offered;
    std::map<std::string_view, std::set<std::pair<Kind, std::string_view>>> answered;
};

TEST_F(LayoutBindings, FitTheirFiles) {
    for (const LayoutBinding* binding : LayoutBinding::all()) {
        if (binding->file.empty()) continue;
        Ref<LayoutOwnerProbe>& owner = owners[binding->file];
        // A fresh probe for each binding keeps the nodes of an earlier load of the same file out
        // of the check.
        owner = new LayoutOwnerProbe;
        // The probe holds its nodes weakly, so the root has to live until the members have been
        // checked.
        const Ref<LayoutRoot> root =
            LayoutReader::load(binding->rootClass, binding->file, owner, [] { return make<LayoutRoot>(); });
        ASSERT_TRUE(root) << binding->file;
        offered[binding->file] = LayoutReader::inspect(binding->file);
        EXPECT_EQ(offered[binding->file].rootClass, binding->rootClass) << binding->file;
        for (const LayoutBinding* table : tablesOf(*binding)) {
            checkMembers(*table, *binding);
            checkSelectors(*table, *binding);
            // The dialog's base table among the tables marks the class as a dialog, which needs at
            // least one button or control.
            if (table == &AbstractDialog::layout &&
                binding != &DisplayStandLikeTip::layout) {  // any touch closes that
                EXPECT_FALSE(offered[binding->file].selectors.empty())
                    << binding->file << ": nothing in it can be pressed, so the player can't leave it";
            }
        }
    }
    // Several classes may share a file; a button that none of them answers is dead.
    for (auto& [file, contents] : offered) {
        // This has to wait until all bindings have added their answers, or a button served by a
        // later class would count as dead.
        for (auto& [name, kind] : contents.selectors) {
            EXPECT_TRUE(answered[file].contains({kind == "menu" ? Kind::menu : Kind::control, name}))
                << file << ": nobody answers " << kind << " " << name;
        }
    }
}

namespace {

// Builds a new tree for each binding with a file and drops it after the check, so the check
// mustn't keep the root. A file with two bindings is visited twice.
template <class Check>
void forEachTree(Check&& check) {
    for (const LayoutBinding* binding : LayoutBinding::all()) {
        if (binding->file.empty()) continue;
        const Ref<LayoutOwnerProbe> owner = new LayoutOwnerProbe;
        const Ref<LayoutRoot> root =
            LayoutReader::load(binding->rootClass, binding->file, owner, [] { return make<LayoutRoot>(); });
        check(*root, binding->file);
    }
}

// What is drawn to be seen whole, but leaves the window.
std::string cutOff(const Node& node, Size window) {
    std::string names;
    // Only frames, controls and menu items are reported. Other nodes, such as backgrounds, may
    // reach beyond the window, but their children are still visited.
    const bool counts = dynamic_cast<const NineSlice*>(&node) || dynamic_cast<const Control*>(&node) ||
                        dynamic_cast<const MenuItem*>(&node);
    const Size size = node.contentSize();
    const Point low = node.toWorld(Point{}), high = node.toWorld({size.width, size.height});
    if (counts && (low.x < 0 || low.y < 0 || high.x > window.width || high.y > window.height)) {
        names = std::string(node.name()) + " at " + std::to_string(std::lround(low.x)) + " to " +
                std::to_string(std::lround(high.x)) + "\n";
    }
    for (auto& child : node.children()) names += cutOff(*child, window);
    return names;
}

// Titles that leave their buttons.
std::string tooWide(const Node& node) {
    constexpr int margins = 10;
    std::string names;
    const auto* button = dynamic_cast<const Button*>(&node);
    const Label* title = button ? button->titleLabel() : nullptr;
    // The title's scaled width must leave 10 units free: a button 100 wide takes a title of up to
    // 90. The number in the message is the unscaled width plus those margins.
    if (title && !title->text().empty() &&
        title->contentSize().width * title->scaleX() > button->contentSize().width - margins) {
        names =
            title->text() + " needs " + std::to_string(std::lround(title->contentSize().width) + margins) + "\n";
    }
    for (auto& child : node.children()) names += tooWide(*child);
    return names;
}

}  // namespace

TEST_F(LayoutBindings, FitTheNarrowestWindow) {
    constexpr Size window{960, 640};
    // Set before any tree is built, since the comparison below takes roots of exactly this size to
    // be whole windows.
    View::get().setDesignSize(window, Fit::showAll);
    forEachTree([window](const LayoutRoot& root, std::string_view file) {
        EXPECT_EQ(tooWide(root), "") << file;
        // Cells and tips have sizes of their own.
        if (root.contentSize() != window) return;
        EXPECT_EQ(cutOff(root, window), "") << file;
    });
}

namespace {

Point middleOf(const Node& node) {
    // Middles are compared in world coordinates, so different anchors, sizes and parents don't
    // matter.
    return node.toWorld(Rect({}, node.contentSize()).middle());
}

// Frames of VIPs that lie beside the faces that they belong to.
std::string misplacedFrames(const Node& node) {
    constexpr std::string_view frame = "vipShellHolder";
    constexpr float tolerance = 4;
    std::string names;
    for (auto& child : node.children()) {
        names += misplacedFrames(*child);
        if (!child->name().starts_with(frame)) continue;
        // Frame and face are paired by the rest of their names, so vipShellHolder2 belongs to
        // avatarHolder2. Only siblings are compared, and a frame without such a sibling is passed
        // over.
        const std::string face = "avatarHolder" + std::string(child->name().substr(frame.size()));
        for (auto& other : node.children()) {
            const Point distance = middleOf(*child) - middleOf(*other);
            if (other->name() == face && std::hypot(distance.x, distance.y) > tolerance)
                names += face + " by " + std::to_string(std::lround(distance.x)) + ", " +
                         std::to_string(std::lround(distance.y)) + "\n";
        }
    }
    return names;
}

}  // namespace

TEST_F(LayoutBindings, FrameTheFacesOfVips) {
    forEachTree(
        [](const LayoutRoot& root, std::string_view file) { EXPECT_EQ(misplacedFrames(root), "") << file; });
}
