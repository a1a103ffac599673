#include "engine/draw/Texture.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <cmath>
#include <cstring>
#include <deque>
#include <filesystem>
#include <unordered_map>
#include <unordered_set>

#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/device/View.h"
#include "engine/device/Workers.h"
#include "engine/draw/ComingPictures.h"
#include "engine/draw/Gl.h"
#include "engine/draw/NamedObjects.h"
#include "engine/draw/PackedImage.h"
#include "engine/draw/Pages.h"
#include "engine/draw/Renderer.h"

namespace engine {
namespace {

constexpr unsigned aSecond = 30, tenSeconds = 300;  // frames
// So many pixels of the screen may one of a picture fill: up to there the GPU would take the smaller copy, too. A
// large picture costs megabytes, and may be a little softer.
constexpr float mostForSmall = 2, mostForLarge = 2.25f;

std::unordered_set<Texture*>& allTextures() {
    static auto& textures = *new std::unordered_set<Texture*>;
    return textures;
}

// Nothing, and one log line, for a missing or broken picture.
std::optional<Image> readImage(std::string_view path) {
    const auto bytes = Files::get().read(path);
    auto image = bytes ? Image::decode(*bytes) : std::nullopt;
    if (!bytes) {
        logMissing("picture", nameForLog(path));
    } else if (!image) {
        log("Broken picture: %s", nameForLog(path).c_str());
    }
    return image;
}

// The same without the pixels, which would only lie about where nothing draws. Each picture is decoded once to see
// that it is sound; a test that logs in many times needn't wait for that again.
std::optional<Image> measureImage(std::string_view path) {
    static auto& sound = *new std::unordered_map<size_t, Image>;  // by their files' content
    const size_t content = std::hash<std::string_view>()(Files::get().read(path).value_or(""));
    if (const auto known = sound.find(content); known != sound.end()) return known->second;
    auto image = readImage(path);
    if (!image) return {};
    std::vector<uint8_t>().swap(image->pixels);  // an assignment would keep their room
    return sound[content] = std::move(*image);
}

// Whether the file ends as a PNG or JPEG does.
bool isWhole(int file) {
    char end[8];
    if (lseek(file, -8, SEEK_END) < 0 || read(file, end, sizeof end) != sizeof end) return false;
    return !std::memcmp(end, "IEND\xAE\x42\x60\x82", 8) || !std::memcmp(end + 6, "\xFF\xD9", 2);
}

// From the file's beginning. Nothing where only the whole file tells: what was downloaded may have been cut short.
std::optional<Image> measureQuickly(const std::string& path) {
    const int file = path.empty() ? -1 : open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return {};
    char start[4096];
    const std::string_view bytes(start,
                                 static_cast<size_t>(std::max<ssize_t>(read(file, start, sizeof start), 0)));
    const bool isSure = isPackedImage(bytes) || !path.starts_with(Files::get().writablePath()) || isWhole(file);
    close(file);
    return isSure ? Image::measure(bytes) : std::nullopt;
}

Size sizeOf(const Image& image) {
    return Size{static_cast<float>(image.width), static_cast<float>(image.height)} * (1 / image.density);
}

// GL ES 2 leaves it to the driver whether pictures of any size can have smaller copies.
bool canHaveSmallerCopies(const Gl& gl) {
    const auto says = [&gl](GLenum what, std::string_view word) {
        const auto* text = reinterpret_cast<const char*>(gl.getString(what));
        return text && std::string_view(text).find(word) != std::string_view::npos;
    };
    return says(GL_EXTENSIONS, "GL_OES_texture_npot") || says(GL_VERSION, "OpenGL ES 3");
}

// A picture in its file, which a worker decodes. Who needs it before that is done does it himself: the worker may
// have lost its core to others.
struct ComingPicture {
    ComingPicture(const std::string& file, bool isHalf, bool isForPage)
        : path(std::filesystem::absolute(file)), isHalf(isHalf), isForPage(isForPage) {}

    const std::string path;  // a whole one: any thread can read that
    const bool isHalf, isForPage;
    std::atomic<bool> isBegun = false, isThere = false;
    std::optional<Image> image;
    std::optional<PagePicture> forPage;

    void decode() {
        if (isBegun.exchange(true)) return;
        if (const auto bytes = Files::get().read(path)) image = Image::decode(*bytes);
        if (image && isHalf) image = image->halved();
        if (image && isForPage) forPage.emplace(*image);
        isThere = true;
    }
};

// Those that workers have yet to bring, by the order of asking.
struct Expected {
    std::deque<std::shared_ptr<ComingPicture>> pictures;
    unsigned asked = 0;

    void add(std::shared_ptr<ComingPicture> picture) {
        come();
        pictures.push_back(std::move(picture));
        ++asked;
    }
    unsigned come() {
        while (!pictures.empty() && pictures.front()->isThere) pictures.pop_front();
        return asked - static_cast<unsigned>(pictures.size());
    }
};

Expected& expected() {
    static auto& pictures = *new Expected;
    return pictures;
}

int patience = 0, haste = 0;

// In pixels: what no frame waits for, and what leaves the memory when it isn't seen. The pictures of windows are
// smaller: they come again often.
constexpr float large = 500'000, largest = 900'000;

bool hasMoreThan(float pixels, const Texture& texture) {
    const Size size = texture.sizeInPixels();
    return size.width * size.height >= pixels;
}

// What a frame may take from files, in pixels, before the next one goes on.
constexpr float muchToDecode = 500'000, muchToCopy = 2'000'000;

// What the frame has taken from files so far, in pixels. The driver copies each, and makes its smaller copies.
struct Taken {
    unsigned frame = 0;
    float pixels = 0;

    bool isMoreThan(float much) const { return frame == currentFrame() && pixels > much; }
    void add(const Texture& texture) {
        if (std::exchange(frame, currentFrame()) != currentFrame()) pixels = 0;
        const Size size = texture.sizeInPixels();
        pixels += size.width * size.height;
    }
} taken;

void forEachFolder(auto visit) {
    for (auto& folder : Files::get().searchPaths()) visit(folder);
    visit(Files::get().writablePath());
    visit(std::string());  // for a name that is absolute
}

}  // namespace

unsigned picturesAskedFor() {
    return expected().asked;
}

bool havePicturesCome(unsigned askedFor) {
    return patience || expected().come() >= askedFor;
}

void beginPatience() {
    ++patience;
}

void endPatience() {
    --patience;
}

void beginHaste() {
    ++haste;
}

void endHaste() {
    --haste;
}

struct Texture::Coming : ComingPicture {
    using ComingPicture::ComingPicture;
};

Texture::Texture() : lastSeen_(currentFrame()) {
    allTextures().insert(this);
}

Texture::~Texture() {
    allTextures().erase(this);
    leaveGpu();
}

void Texture::leaveGpu() {
    if (std::exchange(place_, nullptr)) glName_ = 0;
    if (!glName_) return;
    Renderer::get().textureIsGone(glName_);
    Renderer::get().gl().deleteTextures(1, &glName_);
    glName_ = 0;
}

void Texture::restUnseen() {
    int moves = 30;
    for (Texture* texture : allTextures()) {
        const unsigned unseen = currentFrame() - texture->lastSeen_;
        if (unseen <= aSecond && texture->place_ && texture->place_->hasToMove() && moves-- > 0) {
            if (!texture->coming_) texture->prepare();
            if (texture->coming_->isThere) texture->leaveGpu();
        }
        // What came and wasn't needed after all is soon decoded again.
        if (unseen > aSecond && !hasMoreThan(large, *texture)) texture->coming_ = nullptr;
        const bool isShownSmall = currentFrame() - texture->neededWhole_ >= tenSeconds;
        if (isShownSmall && !texture->isSmall()) texture->wantsHalf_ = texture->hasHalf();
        if (texture->path_.empty() || !hasMoreThan(largest, *texture) || unseen < tenSeconds) continue;
        texture->rest();
    }
    PagePlace::tidy();
    TextureCache::get().makeRoom();
}

void Texture::rest() {
    leaveGpu();
    image_ = {};
    // To give much memory back takes time.
    if (coming_) workAside([unseen = std::exchange(coming_, nullptr)] {});
    if (isSmall()) chooseSize();
}

Texture* Texture::create(Image image) {
    const Size size = sizeOf(image);
    return make<Texture>(std::move(image), size, image.density, std::string());
}

Texture* Texture::createEmpty(Size size, float density) {
    return make<Texture>(Image(), size, density, std::string());
}

Texture* Texture::createForLetters(int side) {
    auto* texture = createEmpty(Size{1, 1} * static_cast<float>(side), 1);
    texture->hasLetters_ = true;
    return texture;
}

bool Texture::init(Image image, Size size, float density, std::string path) {
    image_ = std::move(image);
    size_ = size;
    density_ = density;
    path_ = std::move(path);
    chooseSize();
    return size.width > 0 && size.height > 0;
}

Size Texture::sizeInPixels() const {
    return {std::round(size_.width * density_), std::round(size_.height * density_)};
}

float Texture::bytes() const {
    if (!glName_ && !coming_ && image_.pixels.empty()) return 0;
    constexpr float withSmallerCopies = 4.f / 3;
    const Size size = sizeInPixels();
    const bool isHalf = glName_ ? isHalf_ : wantsHalf_;
    return size.width * size.height * (isHalf ? 1 : 4) * (density_ > 1 ? withSmallerCopies : 1);
}

// --- Its size.

bool Texture::halfIsEnough() {
    return View::get().scale() * View::get().scale() <= mostForSmall;
}

bool Texture::hasHalf() const {
    const Size pixels = sizeInPixels();
    return !path_.empty() && density_ == 2 && std::fmod(pixels.width, 2) == 0 && std::fmod(pixels.height, 2) == 0;
}

bool Texture::isSmall() const {
    constexpr float longest = 500, largest = 400 * 400;  // points
    return density_ > 1 && std::max(size_.width, size_.height) <= longest && size_.width * size_.height <= largest;
}

void Texture::chooseSize() {
    neededWhole_ = currentFrame();
    wantsHalf_ = hasHalf() && halfIsEnough();
    const bool mayChange = hasHalf() && (halfIsEnough() || !isSmall());
    mostForHalf_ = !mayChange ? std::numeric_limits<float>::infinity() : isSmall() ? mostForSmall : mostForLarge;
}

void Texture::needWhole() {
    neededWhole_ = currentFrame();
    wantsHalf_ = false;
}

// The old size does until a worker has brought the other; but what is drawn into a picture stays as it is.
void Texture::changeSize(bool isInUse) {
    if (!coming_) prepare();
    if (!patience && (!coming_->isThere || taken.isMoreThan(muchToCopy))) return;
    if (isInUse) Renderer::get().flush();
    leaveGpu();
    upload();
}

// --- Its pixels.

unsigned Texture::glName() {
    const unsigned frame = currentFrame();
    const bool isInUse = std::exchange(lastSeen_, frame) == frame;
    if (!glName_ && Renderer::get().ready()) upload();
    if (isHalf_ != wantsHalf_ && glName_) changeSize(isInUse);
    return glName_;
}

void Texture::prepare() {
    coming_ = std::make_shared<Coming>(path_, wantsHalf_, isSmall());
    expected().add(coming_);
    workAside([coming = coming_] { coming->decode(); });
}

Image Texture::arrived() {
    const auto coming = std::exchange(coming_, nullptr);
    const bool hasCome = coming && coming->isThere && coming->image;
    isHalf_ = hasCome && coming->isHalf;
    if (hasCome) return std::move(*coming->image);
    if (coming) coming->isBegun = coming->isThere = true;
    return readImage(path_).value_or(Image::blank(1, 1));
}

void Texture::upload() {
    if (path_.empty()) return uploadAlone(image_);
    const bool hasToCome = image_.pixels.empty();
    if (hasToCome && !patience) {
        const bool isFree = haste || hasMoreThan(large, *this);
        if (isFree || (!coming_ && taken.isMoreThan(muchToDecode))) {
            if (!coming_) prepare();
            if (!coming_->isThere || taken.isMoreThan(muchToCopy)) return;
        }
    }
    const auto coming = coming_;
    const bool isReady = hasToCome && coming && coming->isThere && coming->forPage;
    Image image = hasToCome ? arrived() : std::exchange(image_, {});
    if (hasToCome) taken.add(*this);
    if (wantsHalf_ && !isHalf_ && !isReady) {
        image = image.halved();
        isHalf_ = true;
    }
    if (isSmall()) {
        place_ = std::make_unique<PagePlace>(*this, isReady ? std::move(*coming->forPage) : PagePicture(image));
        glName_ = place_->texture();
        part_ = place_->part();
    } else {
        uploadAlone(image);
    }
    if (image.pixels.size() > 1 << 20) workAside([seen = std::move(image)] {});
}

void Texture::uploadAlone(const Image& image) {
    const Gl& gl = Renderer::get().gl();
    gl.genTextures(1, &glName_);
    Renderer::get().bindTexture(glName_);
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) {
        gl.texParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    }
    for (GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) {
        gl.texParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
    }
    const bool drawnOn = image.pixels.empty();
    const int width = drawnOn ? static_cast<int>(sizeInPixels().width) : image.width;
    const int height = drawnOn ? static_cast<int>(sizeInPixels().height) : image.height;
    const GLenum format = hasLetters_ ? GL_LUMINANCE_ALPHA : GL_RGBA;
    gl.texImage2D(GL_TEXTURE_2D, 0, static_cast<GLint>(format), width, height, 0, format, GL_UNSIGNED_BYTE,
                  drawnOn ? nullptr : image.pixels.data());
    // A picture for sharp screens would glitter where it is shown at half or less. Whole on a small screen, it is
    // shown large.
    const bool maySeemSmall = density_ > 1 && (isHalf_ || !halfIsEnough());
    if (maySeemSmall && !drawnOn && canHaveSmallerCopies(gl)) {
        gl.generateMipmap(GL_TEXTURE_2D);
        gl.texParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    }
}

void Texture::paste(const std::vector<uint8_t>& pixels, int width, int x, int y) {
    if (!glName()) return;
    Renderer::get().bindTexture(glName_);
    Renderer::get().gl().texSubImage2D(GL_TEXTURE_2D, 0, x, y, width, static_cast<int>(pixels.size()) / 2 / width,
                                       GL_LUMINANCE_ALPHA, GL_UNSIGNED_BYTE, pixels.data());
}

void Texture::reload() {
    place_ = nullptr;
    const bool isShown = std::exchange(glName_, 0) && currentFrame() - lastSeen_ < aSecond;
    if (isShown && !path_.empty()) prepare();
}

// --- The cache.

std::string besideFile(const std::string& path, std::string_view name) {
    return path.substr(0, path.rfind('/') + 1).append(name);
}

struct TextureCache::State {
    NamedObjects<Texture> textures;
};

TextureCache::TextureCache() : state_(*new State) {}

TextureCache& TextureCache::get() {
    static auto& cache = *new TextureCache;
    return cache;
}

Texture* TextureCache::add(std::string_view name) {
    std::string path = Files::get().fullPath(name);
    if (Texture* known = state_.textures.find(path)) {
        if (Renderer::get().ready() && known->bytes() == 0) known->prepare();  // it had rested
        return known;
    }
    const std::string_view file = path.empty() ? name : path;
    const bool willBeDrawn = Renderer::get().ready();
    auto image = willBeDrawn ? measureQuickly(path) : measureImage(file);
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
    // The file may be gone already, and come again with another picture.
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
    // A town after a login takes as much.
    const float room = Texture::halfIsEnough() ? 64 << 20 : 144 << 20;
    float taken = 0;
    state_.textures.forEach([&taken](const std::string&, const Texture* texture) { taken += texture->bytes(); });
    if (taken <= room) return;
    std::vector<std::pair<unsigned, std::string>> unused;
    state_.textures.forEach([&unused](const std::string& name, const Texture* texture) {
        if (texture->refCount() == 1) unused.emplace_back(texture->lastSeen(), name);
    });
    std::ranges::sort(unused);
    for (const auto& [seen, name] : unused) {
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
