/*
 * Fills the window in which the player picks a bubble for private chats. The list holds just the
 * bubbles in the server's list, and each cell shows its remaining time, refreshed every second by
 * its own timer. Two tables are involved: the order comes from the speakers' table, while names,
 * fonts and colours come from the friend bubbles' table. A press asks first and then sends a
 * change request.
 */
#include "Classes/funcmodules/ChatModule/choice/ChatSettingPrivateDialog.h"

#include <algorithm>
#include <limits>
#include <span>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/ChatConfigData.h"

namespace {

// The player's bubbles, sorted as the speakers' table says. Those that it lacks come last, in the server's order.
std::vector<uint32_t> bubblesInOrder() {
    const PelkoProtocol::BubbleList& owned = chats()->bubbles();
    std::vector<uint32_t> ids;
    for (const PelkoProtocol::BubbleInfo& bubble : std::span(owned.astBubbleInfo, owned.dwNum))
        ids.push_back(static_cast<uint32_t>(bubble.iBubbleID));
    // The sort has to be stable to keep the server's order among equal keys. If ids 7, 3, 9 have
    // dwSort 20, no row and 10, the result is 9, 7, 3.
    std::ranges::stable_sort(ids, {}, [](uint32_t id) {
        const tagBubble_Client* const row = config<ChatConfigData>().getBubbleCfgByID(id);
        return row ? row->dwSort : std::numeric_limits<int>::max();
    });
    return ids;
}

}  // namespace

// --- A bubble.

const LayoutBinding ChatSettingPrivateItem::layout{
    "panelChatSettingPrivateItemLayer",
    "UI/Panel/panelChat/panelChatSettingPrivateItem.ccbi",
    {member<&ChatSettingPrivateItem::spSelected>("spSelected"), member<&ChatSettingPrivateItem::spIcon>("spIcon"),
     member<&ChatSettingPrivateItem::tfName>("tfName"), member<&ChatSettingPrivateItem::tfTime>("tfTime")},
    {button<&ChatSettingPrivateItem::pressSelect>("pressSelect")}};

void ChatSettingPrivateItem::setData(uint32_t bubbleId) {
    const auto* const row = config<ChatConfigData>().getFriendBubbleCfgByID(bubbleId);
    // A bubble without a row leaves the cell's old contents, id and timer in place.
    if (!row) return;
    bubbleId_ = static_cast<int>(bubbleId);
    spSelected->setVisible(bubbleId_ == chats()->GetBubbleUsed());
    spIcon->setPicture(PelkoUtil::getFriendChatBubbleIconPath(bubbleId_));
    tfName->setFont(tfName->fontName(), row->bFontSize);
    tfName->setColour({row->bRed, row->bGreen, row->bBlue});
    tfName->setText(row->szName);
    showTime();
    // A cell can be filled again, so the earlier timer goes before the new one starts. The
    // callback reads bubbleId_ at each tick and so follows the cell to its current bubble.
    unschedule("time");
    schedule(
        "time", [this](float) { showTime(); }, 1);
}

// A bubble that hasn't been used yet keeps all its time.
void ChatSettingPrivateItem::showTime() {
    const PelkoProtocol::BubbleInfo* const bubble = chats()->GetBubble(bubbleId_);
    // The first bubble shows no time, nor does one that the player's list doesn't contain.
    if (!bubble || bubbleId_ == firstBubble) return tfTime->setText("");
    tfTime->setText(PelkoUtil::toHHMMSS(bubble->dwUseTime ? chat()->GetBubbleListLeftTime(bubbleId_)
                                                          : static_cast<int64_t>(bubble->dwEffectiveTime)));
}

void ChatSettingPrivateItem::pressSelect() {
    if (bubbleId_ == chats()->GetBubbleUsed()) return;
    // Captures the id by value, so that refilling the cell can't change which bubble is requested.
    askThen(gameText(texts::askToUse), [id = bubbleId_] { chat()->sendBubbleChangeReq(id); });
}

// --- The window with all bubbles.

const LayoutBinding ChatSettingPrivateDialog::layout{
    "panelChatSettingPrivateLayer",
    "UI/Panel/panelChat/panelChatSettingPrivate.ccbi",
    {member<&ChatSettingPrivateDialog::lyHolder>("lyHolder"), member<&ChatSettingPrivateDialog::tfName>("tfName")},
    {},
    &AbstractDialog::layout};

void ChatSettingPrivateDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<ChatChoiceTableView<ChatSettingPrivateItem>>(lyHolder);
    // Kept from the untouched layout, because updateDialog() replaces the label's text.
    nameForm_ = tfName->text();
}

void ChatSettingPrivateDialog::_beforeShow() {
    updateDialog();
}

void ChatSettingPrivateDialog::fetch() {
    chat()->sendBubbleFetchReq();
}

void ChatSettingPrivateDialog::updateDialog() {
    list_->setData(bubblesInOrder());
    // An id that the friend bubbles' table lacks empties the title.
    const auto* const used =
        config<ChatConfigData>().getFriendBubbleCfgByID(static_cast<uint32_t>(chats()->GetBubbleUsed()));
    tfName->setText(used ? engine::formatText(nameForm_, {used->szName}) : "");
}
