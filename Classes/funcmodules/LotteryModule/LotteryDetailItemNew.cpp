/*
 * Fills a card with the page of an item and a caption made from its name, class and number.
 * setData() may be called again when the card gets another item.
 */
#include "Classes/funcmodules/LotteryModule/LotteryDetailItemNew.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/CommUI/itempage/NewItemPage.h"

using namespace PelkoProtocol;

namespace {

// Attributes whose values are times and the like, not counts.
constexpr int attributesWithoutCount[] = {19, 21, 27, 28, 29, 30};

// An NPC has no caption. An attribute's caption includes its number unless its id is in the list
// above: attribute 19 gets the bare name. Other items get the bare name too.
std::string caption(const Item& item) {
    const std::string itemName = PelkoUtil::getNameByItemID(item.iItemID, item.iItemNumber);
    const ITEM_CLASSIFY_TYPE itemClass = PelkoUtil::GetItemTypeByID(item.iItemID);
    if (itemClass == ITEM_NPC) return "";
    const bool counts = itemClass == ITEM_ATTRIBUTE && !std::ranges::count(attributesWithoutCount, item.iItemID);
    return counts ? countedName(item.iItemNumber, itemName) : itemName;
}

}  // namespace

const LayoutBinding LotteryDetailItemNew::layout{
    "panelNewObjectMultiItemLayer",
    "UI/Panel/panelNewObject/panelNewObjectMultiItem.ccbi",
    {member<&LotteryDetailItemNew::contentHolder>("contentHolder"), member<&LotteryDetailItemNew::name>("name")},
    {}};

void LotteryDetailItemNew::setData(const Item& item) {
    // The page is made once and then only gets new data, so a reused card doesn't pile up
    // children.
    if (!page_) {
        page_ = NewItemPage::create();
        contentHolder->addChild(page_);
    }
    page_->SetData(item.iItemID, item.iItemNumber);
    name->setText(caption(item));
}
