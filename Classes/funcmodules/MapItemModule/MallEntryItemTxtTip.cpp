/*
 * Titles a tip with the mall's name from its table row, or with a general name when there is no
 * row, and places the one shared tip above a node.
 */
#include "Classes/funcmodules/MapItemModule/MallEntryItemTxtTip.h"

#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Singleton.h"

MallEntryItemTxtTip* MallEntryItemTxtTip::getInstance() {
    return singleton<MallEntryItemTxtTip>(&MallEntryItemTxtTip::init);
}

void MallEntryItemTxtTip::show(int mallId, std::string_view text) {
    const auto* row = config<MallConfigData>().GetMallCfgByID(mallId);
    show(row ? row->szName : gameText(texts::mallName), text);
}

void MallEntryItemTxtTip::setPositionByReferNode(engine::Node* node) {
    if (!node || !node->parent() || !parent()) return;
    // The node and the tip may have different parents, so the position goes through world space
    // before the offset is added.
    const engine::Point above{0, node->contentSize().height / 2};
    setPosition(parent()->fromWorld(node->parent()->toWorld(node->position())) + above);
}
