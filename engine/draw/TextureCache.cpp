/*
 * Keeps one texture for each full path, so that a picture asked for again needs no second texture.
 * `add` has Files turn the name into a path, looks that up and otherwise makes a texture, whose
 * pixels a worker may bring later. Removing only lets go of the cache's own hold.
 * `Texture::restUnseen` calls `makeRoom` to keep the total down.
 */
#include "engine/device/Files.h"
#include "engine/device/View.h"
#include "engine/draw/AllTextures.h"
#include "engine/draw/NamedObjects.h"
#include "engine/draw/Pages.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"

namespace engine {
namespace {

// Names are joined to a folder with no slash between, so the folders must end in one.
void forEachFolder(auto visit) {
    for (auto& folder : Files::get().searchPaths()) visit(folder);
    visit(Files::get().writablePath());
    visit(std::string());  // for a name that is absolute
}

}  // namespace

// `a/b.plist` and `c.png` give `a/c.png`. Without a slash, `npos + 1` is 0 and only the name is
// left.
std::string besideFile(const std::string& path, std::string_view name) {
    return path.substr(0, path.rfind('/') + 1).append(name);
}

struct TextureCache::State {
    NamedObjects<Texture> textures;
};

TextureCache::TextureCache() : state_(*new State) {}

// It is never destroyed, since textures freed at exit would still call the Renderer.
TextureCache& TextureCache::get() {
    static auto& cache = *new TextureCache;
    return cache;
}

Texture* TextureCache::add(std::string_view name) {
    std::string path = Files::get().fullPath(name);
    if (Texture* known = state_.textures.find(path)) {
        if (Renderer::get().ready() && known->bytes() == 0) known->prepare();  // it had left the memory
        return known;
    }
    const std::string_view file = path.empty() ? name : path;
    const bool willBeDrawn = Renderer::get().ready();
    auto image = willBeDrawn ? measureQuickly(path) : measureImage(file);
    // With a renderer, a worker decodes what could be measured quickly; if that fails, the file is
    // read here and now.
    const bool comes = willBeDrawn && image;
    if (willBeDrawn && !image) image = readImage(file);
    if (!image) return nullptr;
    const Size size = sizeOf(*image);
    const float density = image->density;
    auto* texture = make<Texture>(std::move(*image), size, density, path);
    if (comes) texture->prepare();
    state_.textures.put(std::move(path), texture);
    return texture;
}

Texture* TextureCache::find(std::string_view name) const {
    return state_.textures.find(Files::get().fullPath(name));
}

void TextureCache::remove(std::string_view name) {
    state_.textures.remove(Files::get().fullPath(name));
    // The file may be gone, and later come again with another picture: so its name is dropped for every folder.
    forEachFolder([&](const std::string& folder) { state_.textures.remove(folder + std::string(name)); });
}

void TextureCache::removeByPrefix(std::string_view prefix) {
    forEachFolder(
        [&](const std::string& folder) { state_.textures.removeByPrefix(folder + std::string(prefix)); });
}

void TextureCache::removeUnused() {
    state_.textures.removeUnused();
}

void TextureCache::makeRoom() {
    // As much as a town takes after a login.
    const float room = Texture::halfIsEnough() ? 64 << 20 : 144 << 20;
    float taken = 0;
    state_.textures.forEach([&taken](const std::string&, const Texture* texture) { taken += texture->bytes(); });
    if (taken <= room) return;
    std::vector<std::pair<unsigned, std::string>> unused;
    state_.textures.forEach([&unused](const std::string& name, const Texture* texture) {
        // A count of 1 is the cache's own hold. Names are gathered first, so nothing is removed
        // while `forEach` walks the table.
        if (texture->refCount() == 1) unused.emplace_back(texture->lastSeen(), name);
    });
    std::ranges::sort(unused);
    for (const auto& [seen, name] : unused) {
        // Sixteen whole pictures of 1024x1024 at density 1 take 4 MB each and just fill 64 MB;
        // with a seventeenth, the longest unseen goes.
        if (taken <= room) return;
        taken -= state_.textures.find(name)->bytes();
        state_.textures.remove(name);
    }
}

void TextureCache::removeAll() {
    state_.textures.removeAll();
}

void TextureCache::reloadAll() {
    PagePlace::forgetPages();
    for (Texture* texture : allTextures()) texture->reload();
}

}  // namespace engine
