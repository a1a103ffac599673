#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/core/Format.h"

#include <algorithm>

#include "data/ConfigMgr.h"
#include "data/tables/ItemTypeConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/core/Format.h"

namespace {

// By the first byte. Texts come cut to fixed fields, so that a letter may end early; none reaches beyond the text.
size_t letterLength(std::string_view text) {
    const auto lead = static_cast<unsigned char>(text.front());
    size_t length = 1;
    if (lead >= 0xc0 && lead < 0xfe)
        length = lead < 0xe0 ? 2 : lead < 0xf0 ? 3 : lead < 0xf8 ? 4 : lead < 0xfc ? 5 : 6;
    return std::min(length, text.size());
}

// The bytes of the letters that fit into a width.
size_t lengthWithin(std::string_view text, int width) {
    size_t length = 0;
    while (length < text.size()) {
        const size_t letter = letterLength(text.substr(length));
        width -= letter > 2 ? 2 : 1;
        if (width < 0) break;
        length += letter;
    }
    return length;
}

}  // namespace

PelkoProtocol::ITEM_CLASSIFY_TYPE PelkoUtil::GetItemTypeByID(int id) {
    return static_cast<PelkoProtocol::ITEM_CLASSIFY_TYPE>(config<ItemTypeConfigData>().getItemTypeByValue(id));
}

std::string PelkoUtil::restrictStr(std::string_view text, int maximumWidth, int cutWidth) {
    const size_t cut = lengthWithin(text, cutWidth);
    const bool isShort = lengthWithin(text, maximumWidth) == text.size();
    if (isShort || !cut) return std::string(text);
    return std::string(text.substr(0, cut)) + "...";
}

std::string_view PelkoUtil::firstBytes(std::string_view text, size_t most) {
    size_t length = 0;
    while (length < text.size()) {
        const size_t letter = letterLength(text.substr(length));
        if (length + letter > most) break;
        length += letter;
    }
    return text.substr(0, length);
}

void PelkoUtil::fitInto(engine::Node* picture, engine::Size room) {
    const engine::Size size = picture->contentSize();
    if (size.width <= 0 || size.height <= 0) return;
    picture->setPosition({room.width / 2, room.height / 2});
    picture->setScale(std::min(room.width / size.width, room.height / size.height));
}

std::string PelkoUtil::GetIconPathByID(int id) {
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(id);
    return material ? engine::formatText("icon/%s", {material->szIcon}) : "icon/defaultImg.png";
}
