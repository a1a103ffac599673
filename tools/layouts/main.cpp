#include <cstdio>
#include <cstring>
#include <filesystem>

#include "engine/core/Director.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Journey.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"
#include "engine/ui/LayoutReader.h"

using namespace engine;

namespace {

constexpr auto usage = R"(Usage: layout FILE PICTURE [TIMELINE]
Draws a layout as it stands at the end of that timeline ("in"), and names what is wrong in the file.
Empty nodes with a name, where the game puts something, show as pale boxes.
)";

// Where the game would put a list or a picture, and where it writes a text, the layout alone shows nothing.
void showEmptyPlaces(Node& node) {
    for (auto& child : std::vector(node.children())) showEmptyPlaces(*child);
    if (node.name().empty()) return;
    auto* label = dynamic_cast<Label*>(&node);
    if (label && label->text().empty()) label->setText(dynamic_cast<FontLabel*>(label) ? "123" : node.name());
    const Size size = node.contentSize();
    if (!dynamic_cast<Layer*>(&node) || node.childCount() > 0 || size.width > 1000) return;
    node.addChild(ColourLayer::create({60, 90, 200}, 60, size), -2);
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
    const Size window = Director::get().winSize();
    if (root->contentSize().width < window.width) root->setPosition({window.width / 2, window.height / 2});
    showEmptyPlaces(*root);

    Scene* scene = Scene::create();
    scene->addChild(ColourLayer::create({156, 199, 107}, 255));
    scene->addChild(root);
    Director::get().replaceScene(scene);
    root->timelines()->run(argc > 3 ? argv[3] : "in");
    stepFrames(60);
    return shot(argv[2]) && contents.errors.empty() ? 0 : 1;
}
