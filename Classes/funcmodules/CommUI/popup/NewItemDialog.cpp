/*
 * Presents one gained item with its page, name and a text about it, and can share the news.
 * showDialog stores the item and then shows the dialog; the sound, the page and the texts are all
 * worked out from those stored values. The name and text depend on the item's class, with a table
 * deciding whether a fixed text or the caller's is used. Sharing itself is left to ShareDialog,
 * which this class only restricts by the guide.
 */
#include "Classes/funcmodules/CommUI/popup/NewItemDialog.h"

#include <algorithm>

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/CommUI/itempage/NewItemPage.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"

using namespace PelkoProtocol;

namespace {

constexpr int attributeWithoutCount = 19;  // the mayor's time, of which no number is shown
constexpr int textGained = 85;             // for attributes that the player has gained

// The text about the items of a class. It stands in place of the caller's, or only when the caller has none.
struct ClassText {
    ITEM_CLASSIFY_TYPE itemClass;
    int text;
    bool always;
};
// Searched by class from the top, so a second row for the same class would never be reached.
constexpr ClassText classTexts[] = {
    {ITEM_MATERIAL, 59, true},     {ITEM_BUILDING, 56, true},    {ITEM_NPC, 57, false},
    {ITEM_CAR, 60, false},         {ITEM_CAR_PART, 60, false},   {ITEM_AVATAR, 180, false},
    {ITEM_BACKGROUND, 228, false}, {ITEM_SHIP, 308, false},      {ITEM_SHIP_PART, 312, false},
    {ITEM_MEDAL, 378, true},       {ITEM_MALL_GOODS, 435, true}, {ITEM_PLANE, 530, false},
    {ITEM_PLANE_PART, 530, false},
};

}  // namespace

const LayoutBinding NewItemDialog::layout{
    "panelNewObjectLayer",
    "UI/Panel/panelNewObject/panelNewObject.ccbi",
    {member<&NewItemDialog::name>("name"), member<&NewItemDialog::info>("info"),
     member<&NewItemDialog::btnOk>("btnOk"), member<&NewItemDialog::contentHolder>("contentHolder")},
    {},
    &ShareDialog::layout};

void NewItemDialog::showDialog(int itemId, int count, std::string_view text) {
    // The fields come before show(true), because everything shown is read from them.
    itemId_ = itemId;
    count_ = count;
    text_ = text;
    show(true);
}

void NewItemDialog::playOpenSound() {
    // The limit itself counts as rare: with a limit of 4, an item of rarity 4 gets the special
    // sound.
    const bool rare = PelkoUtil::getItemRareByItemID(itemId_) >= gameParameter(parameters::rareFrom);
    SoundManager::GetInstance()->PlayEffect(rare ? "sound/GetSomethingGoodTip.mp3" : "sound/SelectItem.mp3");
}

void NewItemDialog::_initUI() {
    AbstractDialog::_initUI();
    page_ = NewItemPage::create();
    contentHolder->addChild(page_);
}

void NewItemDialog::_beforeShow() {
    // Calls the parent's version, which decides whether the share buttons are visible.
    ShareDialog::_beforeShow();
    DeafSpot::underNews(this);
    page_->SetData(itemId_, count_);
    // The dialog has its own labels for name and text, so the page's group is hidden.
    page_->SetInfoGroupVisible(false);
    name->setText(nameText());
    info->setText(infoText());
}

std::string NewItemDialog::nameText() const {
    const std::string itemName = PelkoUtil::getNameByItemID(itemId_, count_);
    switch (PelkoUtil::GetItemTypeByID(itemId_)) {
        case ITEM_ATTRIBUTE:
            // Attributes are amounts, so the count is put into the name, except for the one
            // without a number.
            return itemId_ == attributeWithoutCount ? itemName : countedName(count_, itemName);
        case ITEM_NPC:
            return "";
        default:
            return itemName;
    }
}

std::string NewItemDialog::infoText() const {
    const ITEM_CLASSIFY_TYPE itemClass = PelkoUtil::GetItemTypeByID(itemId_);
    // An attribute with a caller's text goes on to the lookup, finds no row and so keeps that
    // text.
    if (itemClass == ITEM_ATTRIBUTE && text_.empty())
        return gameText(textGained, {PelkoUtil::getNameByItemID(itemId_, count_)});
    const auto* line = std::ranges::find(classTexts, itemClass, &ClassText::itemClass);
    // A person with the text "Hello" shows "Hello", and without one text 57. A material shows text
    // 59 either way. The test for the end comes first, as there is no row to read then.
    const bool isOwn = line == std::end(classTexts) || (!line->always && !text_.empty());
    return isOwn ? text_ : gameText(line->text);
}

bool NewItemDialog::canShare() const {
    return gameParameter(parameters::sharing) == 1 && guideAllows();
}

void NewItemDialog::pressShare() {
    // The guide is asked again here, since canShare gave its answer when the dialog was being
    // shown.
    if (guideAllows()) ShareDialog::pressShare();
}

std::string NewItemDialog::sharedText() const {
    return PelkoUtil::getNameByItemID(itemId_);
}
