#include "engine/draw/Texture.h"

#include "engine/core/Frame.h"
#include "engine/device/Workers.h"
#include "engine/draw/AllTextures.h"
#include "engine/draw/ComingPictures.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Pages.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Renderer.h"

namespace engine {
namespace {

constexpr unsigned aSecond = 30, tenSeconds = 300;  // frames

// GL ES 2 leaves it to the driver whether pictures of any size can have smaller copies.
bool canHaveSmallerCopies(const Gl& gl) {
    const auto says = [&gl](GLenum what, std::string_view word) {
        const auto* text = reinterpret_cast<const char*>(gl.getString(what));
        return text && std::string_view(text).find(word) != std::string_view::npos;
    };
    return says(GL_EXTENSIONS, "GL_OES_texture_npot") || says(GL_VERSION, "OpenGL ES 3");
}

// In pixels. A picture below `large` that was decoded but not drawn loses its pixels after a second: decoding it
// again is quick. One from `largest` on leaves the memory when it wasn't seen for ten seconds. The pictures of
// windows are smaller, so they stay: windows come again often.
constexpr float large = 500'000, largest = 900'000;

float pixelsOf(const Texture& texture) {
    const Size size = texture.sizeInPixels();
    return size.width * size.height;
}

}  // namespace

std::unordered_set<Texture*>& allTextures() {
    static auto& textures = *new std::unordered_set<Texture*>;
    return textures;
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
        // It was decoded, but nothing has drawn it. Should it be needed, it is soon decoded again.
        if (unseen > aSecond && pixelsOf(*texture) < large) texture->coming_ = nullptr;
        const bool isShownSmall = currentFrame() - texture->neededWhole_ >= tenSeconds;
        if (isShownSmall && !texture->isSmall()) texture->wantsHalf_ = texture->hasHalf();
        if (texture->path_.empty() || pixelsOf(*texture) < largest || unseen < tenSeconds) continue;
        texture->rest();
    }
    PagePlace::tidy();
    TextureCache::get().makeRoom();
}

void Texture::rest() {
    leaveGpu();
    image_ = {};
    // A worker frees the pixels, because it takes time to give back much memory.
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

// --- The texture's pixels.

// Until a worker has decoded the other size, the old one is shown. Only a frame that must have every picture at
// once, such as one that is drawn into a texture, waits for it.
void Texture::changeSize(bool isInUse) {
    if (!coming_) prepare();
    if (!frameWaitsForAll() && (!coming_->isThere || !frameMayCopy())) return;
    if (isInUse) Renderer::get().flush();
    leaveGpu();
    upload();
}

unsigned Texture::glName() {
    const unsigned frame = currentFrame();
    const bool isInUse = std::exchange(lastSeen_, frame) == frame;
    if (!glName_ && Renderer::get().ready()) upload();
    if (isHalf_ != wantsHalf_ && glName_) changeSize(isInUse);
    return glName_;
}

void Texture::prepare() {
    coming_ = std::make_shared<Coming>(path_, wantsHalf_, isSmall());
    askWorkersFor(coming_);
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
    if (hasToCome && !frameMayDecode(pixelsOf(*this))) {
        if (!coming_) prepare();
        if (!coming_->isThere || !frameMayCopy()) return;
    }
    const auto coming = coming_;
    const bool isReady = hasToCome && coming && coming->isThere && coming->forPage;
    Image image = hasToCome ? arrived() : std::exchange(image_, {});
    if (hasToCome) frameTook(pixelsOf(*this));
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
    // A picture for sharp screens would flicker where it is shown at half its size or less, so it gets smaller
    // copies. Where half the size would be enough, a whole picture needs none: it is whole because it is shown
    // large.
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

}  // namespace engine
