/*
 * Fills the window in which the player picks a speaker. updateDialog() sorts the ids from the
 * config table and hands them to the list, whose cells look up their own row and the player's
 * count, purchases and current choice. A press on a cell asks first and then sends a change
 * request. Nothing is marked as chosen here by the press itself: cells and title read
 * GetSpeakerUsed() whenever they are filled.
 */
#include "Classes/funcmodules/ChatModule/choice/ChatSettingDialog.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ChatConfigData.h"
#include "engine/device/Settings.h"

namespace {

const tagBubble_Client* rowOf(int speakerId) {
    return config<ChatConfigData>().getBubbleCfgByID(static_cast<uint32_t>(speakerId));
}

std::vector<uint32_t> speakersInOrder() {
    std::vector<const tagBubble_Client*> rows;
    for (const tagBubble_Client& row : config<ChatConfigData>().speakers()) rows.push_back(&row);
    // The id breaks ties, since this sort isn't stable and speakers with the same dwSort could
    // otherwise change places.
    std::ranges::sort(rows, {}, [](const auto* row) { return std::pair(row->dwSort, row->dwID); });
    std::vector<uint32_t> ids;
    for (const tagBubble_Client* row : rows) ids.push_back(row->dwID);
    return ids;
}

}  // namespace

// --- A speaker.

const LayoutBinding ChatSettingItem::layout{
    "panelChatSettingItemLayer",
    "UI/Panel/panelChat/panelChatSettingItem.ccbi",
    {member<&ChatSettingItem::spSelected>("spSelected"), member<&ChatSettingItem::spIcon>("spIcon"),
     member<&ChatSettingItem::spGold>("spGold"), member<&ChatSettingItem::spDiamond>("spDiamond"),
     member<&ChatSettingItem::tfName>("tfName"), member<&ChatSettingItem::tfBuyTimes>("tfBuyTimes"),
     member<&ChatSettingItem::tfInfo>("tfInfo"), member<&ChatSettingItem::tfMoney>("tfMoney"),
     member<&ChatSettingItem::tfNum>("tfNum"), member<&ChatSettingItem::tfVip>("tfVip"),
     member<&ChatSettingItem::ndVip>("ndVip"), member<&ChatSettingItem::ndEffect>("ndEffect")},
    {button<&ChatSettingItem::pressSelect>("pressSelect")}};

void ChatSettingItem::setData(uint32_t speakerId) {
    const tagBubble_Client* const row = config<ChatConfigData>().getBubbleCfgByID(speakerId);
    // An id without a row leaves the cell as it was, speakerId_ included.
    if (!row) return;
    speakerId_ = static_cast<int>(speakerId);
    spSelected->setVisible(speakerId_ == chats()->GetSpeakerUsed());
    spIcon->setPicture(PelkoUtil::getBubbleIconPath(speakerId_));
    tfName->setFont(tfName->fontName(), row->bFontSize);
    tfName->setColour({row->bRed, row->bGreen, row->bBlue});
    tfName->setText(row->szName);
    tfNum->setText(std::to_string(chats()->GetSpeakerCount(speakerId_)));
    tfInfo->setVisible(speakerId_ == firstSpeaker);
    // Tests the first character, so an empty effect name hides the node.
    ndEffect->setVisible(*row->szEffect);
    ndVip->setVisible(row->dwNeedVIP >= 1);
    tfVip->setText(engine::formatText("V%d", {row->dwNeedVIP}));

    const PelkoProtocol::SpeakerInfo* const owned = chats()->GetSpeakerInfo(speakerId_);
    // Without an entry for this speaker the number bought counts as 0: a limit of 5 gives "0/5". A
    // limit of 0 means that no label is shown.
    tfBuyTimes->setText(row->dwLimit > 0 ? engine::formatText("%d/%d", {owned ? owned->dwBuyNum : 0, row->dwLimit})
                                         : "");

    // A price of 0 hides both currency icons and the amount, whatever bMoneyType says.
    const bool isSold = row->dwPrice > 0;
    spGold->setVisible(isSold && row->bMoneyType == BASEINFO_TYPE_GOLD);
    spDiamond->setVisible(isSold && row->bMoneyType == BASEINFO_TYPE_DIAMOND);
    tfMoney->setVisible(isSold);
    tfMoney->setText(std::to_string(row->dwPrice));
}

// The player may have agreed to buy speakers without being asked. That was for the old kind, so it ends here.
void ChatSettingItem::pressSelect() {
    if (speakerId_ == chats()->GetSpeakerUsed()) return;
    // The id is copied into the callback, so the answer applies to the speaker that was pressed
    // even if the cell has been given another one by then.
    askThen(gameText(texts::askToUse), [id = speakerId_] {
        engine::Settings::get().setInteger(DataManager::getInstance()->openId + "chat_buy_speaker", 0);
        chat()->sendSpeakerChangeReq(id);
    });
}

// --- The window with all speakers.

const LayoutBinding ChatSettingDialog::layout{
    "panelChatSettingLayer",
    "UI/Panel/panelChat/panelChatSetting.ccbi",
    {member<&ChatSettingDialog::lyHolder>("lyHolder"), member<&ChatSettingDialog::tfName>("tfName")},
    {},
    &AbstractDialog::layout};

void ChatSettingDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<ChatChoiceTableView<ChatSettingItem>>(lyHolder);
    // The form must be read before the first updateDialog(), which overwrites the label with the
    // finished text.
    nameForm_ = tfName->text();
}

void ChatSettingDialog::_beforeShow() {
    updateDialog();
}

void ChatSettingDialog::fetch() {
    chat()->sendSpeakerFetchReq();
}

void ChatSettingDialog::updateDialog() {
    list_->setData(speakersInOrder());
    // If the speaker in use has no row, the title is left empty rather than showing the bare form.
    const tagBubble_Client* const used = rowOf(chats()->GetSpeakerUsed());
    tfName->setText(used ? engine::formatText(nameForm_, {used->szName}) : "");
}
