/*
 * Loads one layout without a visible window, changes it as the arguments say and saves a picture
 * of it. The device has to open first; then the layout is inspected, loaded, put in a scene and
 * run through its "in". The arguments follow in their order, and last of all the places still
 * empty are marked. Errors found in the layout are printed and make the exit code 1, but don't by
 * themselves stop the drawing.
 */
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "engine/core/Director.h"
#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/LayoutReader.h"

using namespace engine;

namespace {

constexpr auto usage =
    R"(Usage: layout FILE PICTURE [NODE=TEXT | NODE=PICTURE.png | NODE=yes | NODE=no | TIMELINE | TIMELINE@SECONDS]...
Draws a layout as it stands after its "in", and names what is wrong in the file. The rest does what the game would do,
one after the other: fill labels and holders, show and hide, run a timeline to its end or for some seconds. Holders
that stay empty show as pale boxes.
)";

// Searches depth first and returns the first match, or null. The node it starts from is not
// compared.
Node* find(Node& in, std::string_view name) {
    for (auto& child : in.children()) {
        if (child->name() == name) return child;
        if (Node* inner = find(*child, name)) return inner;
    }
    return nullptr;
}

void fill(Node& root, const std::string& name, const std::string& with) {
    Node* node = find(root, name);
    if (!node) return static_cast<void>(std::printf("no node %s in the layout\n", name.c_str()));
    // Comes before the label, so these two words are never put in as text.
    if (with == "yes" || with == "no") return node->setVisible(with == "yes");
    if (auto* label = dynamic_cast<Label*>(node)) return label->setText(with);
    Sprite* sprite = Sprite::create(with);
    if (!sprite) return;
    const Size holder = node->contentSize(), size = sprite->contentSize();
    // The smaller ratio keeps the whole picture inside: 200 by 100 in a holder of 100 by 100 gets
    // 0.5, not 1.
    sprite->setScale(std::min(holder.width / size.width, holder.height / size.height));
    sprite->setPosition({holder.width / 2, holder.height / 2});
    node->addChild(sprite);
}

void run(LayoutRoot& root, const std::string& timeline) {
    const size_t at = timeline.find('@');
    root.timelines()->run(timeline.substr(0, at));
    // Without an @, substr() above takes the whole name and ten seconds pass, which is 301 frames
    // at 30 a second; "in@2" runs 61. The one added gives a frame even for @0.
    const float seconds = at == timeline.npos ? 10 : std::strtof(timeline.c_str() + at + 1, nullptr);
    stepFrames(1 + static_cast<int>(seconds * 30));
}

// Fills empty labels and layers with their names, because the layout alone doesn't have what the game puts there.
void showEmptyPlaces(Node& node) {
    // Children first, so the box and the name added below aren't visited themselves.
    for (auto& child : std::vector(node.children())) showEmptyPlaces(*child);
    if (node.name().empty() || !node.visible()) return;
    auto* label = dynamic_cast<Label*>(&node);
    if (label && label->text().empty()) label->setText(dynamic_cast<FontLabel*>(label) ? "123" : node.name());
    const Size size = node.contentSize();
    if (!dynamic_cast<Layer*>(&node) || size.width * size.height == 0) return;
    // A child with z below 0 counts as background and doesn't make the place full.
    for (auto& child : node.children()) {
        if (child->z() >= 0) return;
    }
    node.addChild(ColourLayer::create({60, 90, 200}, 50, size), -1);
    auto* name = TextLabel::create(node.name(), "Helvetica", 16);
    name->setPosition({size.width / 2, size.height / 2});
    node.addChild(name);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc < 3) return std::fputs(usage, stderr), 2;
    namespace fs = std::filesystem;
    const fs::path build = fs::canonical("/proc/self/exe").parent_path();
    DeviceOptions options;
    options.headless = true;
    options.writableFolder = fs::temp_directory_path() / "layout";
    options.resourceFolders = {build / "resources", build / "../../resources"};
    if (!openDevice(options)) return 1;

    const auto contents = LayoutReader::inspect(argv[1]);
    for (auto& error : contents.errors) std::printf("%s\n", error.c_str());
    LayoutRoot* root = LayoutReader::load(contents.rootClass, argv[1], nullptr, [] { return make<LayoutRoot>(); });
    if (!root) return 1;
    // Tips, cells and the like are smaller than the window.
    const Size window = Director::get().winSize(), size = root->contentSize();
    if (size.width < window.width) {
        root->setPosition({(window.width - size.width) / 2, (window.height - size.height) / 2});
    }
    Scene* scene = Scene::create();
    scene->addChild(ColourLayer::create({156, 199, 107}, 255));
    scene->addChild(root);
    Director::get().replaceScene(scene);
    run(*root, "in@2");
    for (int i = 3; i < argc; ++i) {
        const std::string argument = argv[i];
        // Only the first = splits, so the text may have more of them.
        if (const size_t equals = argument.find('='); equals != argument.npos) {
            fill(*root, argument.substr(0, equals), argument.substr(equals + 1));
        } else {
            run(*root, argument);
        }
    }
    showEmptyPlaces(*root);
    // shot() comes first, so the picture is written even if the layout has errors.
    return shot(argv[2]) && contents.errors.empty() ? 0 : 1;
}
