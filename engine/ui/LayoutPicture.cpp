#include "engine/ui/LayoutPicture.h"

#include "engine/draw/Sprite.h"

namespace engine {

LayoutPicture::LayoutPicture(std::string_view name) : file(name) {
    constexpr std::string_view mark = ".plist#";
    const size_t at = name.find(mark);
    if (at == name.npos) return;
    file = name.substr(0, at + mark.size() - 1);
    frame = name.substr(at + mark.size());
}

bool setLayoutPicture(Node* node, std::string_view name) {
    const LayoutPicture picture(name);
    auto* sprite = dynamic_cast<Sprite*>(node);
    auto* slice = dynamic_cast<NineSlice*>(node);
    if (picture.frame.empty()) {
        return sprite ? sprite->setPicture(picture.file) : slice && slice->setPicture(picture.file);
    }
    // A sheet is dropped when nobody uses it any more, so it may have to be loaded again.
    auto& frames = FrameCache::get();
    frames.addSheet(picture.file);
    SpriteFrame* frame = frames.frame(picture.frame);
    return sprite ? sprite->setFrame(frame) : slice && slice->setFrame(frame);
}

}  // namespace engine
