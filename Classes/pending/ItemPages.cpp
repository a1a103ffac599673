#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/itempage/NewItemPage.h"
#include "Classes/funcmodules/CommUI/widgets/UINpc.h"
#include "data/ConfigMgr.h"
#include "data/tables/MaterialConfigData.h"

std::string PelkoUtil::getNameByItemID(int id) {
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(id);
    return material ? material->szName : "";
}
int PelkoUtil::getItemRareByItemID(int) {
    return 0;
}

void NewItemPage::SetData(int itemId, int) {
    setContentSize({260, 200});
    icon_.show(this, itemId);
}
void NewItemPage::SetInfoGroupVisible(bool) {}

void UINpc::setNpcId(int id) {
    setPicture("Npc/" + std::to_string(id) + ".png");
}
void UINpc::startTalk() {}
void UINpc::startBlink() {}
