/*
 * Runs the chat panel, where one text field serves three channels. channel_ decides which page is
 * visible, what is asked of the server and where a typed line goes. Each change of channel passes
 * through setChanel(), which clears marks, sends the request and redraws with what is known by
 * then. Sending checks the text here and hands it to the chat or guild manager; the lists are only
 * redrawn, never written to. The panel leaves either by sliding out or at once when the scene
 * changes, and isLeaving_ keeps the two ways apart.
 */
#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatLists.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/UI/GuildChatTableView.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ChatConfigData.h"
#include "engine/core/Events.h"
#include "engine/device/Settings.h"
#include "engine/ui/TextField.h"

namespace {

enum Text { chooseFriend = 1284, sayHello = 1285 };
constexpr engine::Colour white{255, 255, 255};

// Whether the player has agreed, on this device, to buy a speaker with each line.
std::string speakerSetting() {
    // The key begins with the account's openId, so accounts that share a device each keep their
    // own answer.
    return DataManager::getInstance()->openId + "chat_buy_speaker";
}

}  // namespace

// The strings are the names used in the .ccbi file, so renaming a member here must not change its
// string.
const LayoutBinding ChatDialog::layout{
    "panelChatLayer",
    "UI/Panel/panelChat/panelChat.ccbi",
    {member<&ChatDialog::spPaoPao>("spPaoPao"),
     member<&ChatDialog::tfPaoPaoNum>("tfPaoPaoNum"),
     member<&ChatDialog::btnChanelPrivate>("btnChanelPrivate"),
     member<&ChatDialog::btnChanelGuild>("btnChanelGuild"),
     member<&ChatDialog::btnChanelWorld>("btnChanelWorld"),
     member<&ChatDialog::iconPrivateNew>("iconPrivateNew"),
     member<&ChatDialog::iconGuildNew>("iconGuildNew"),
     member<&ChatDialog::iconWorldNew>("iconWorldNew"),
     member<&ChatDialog::lyTextField>("lyTextField"),
     member<&ChatDialog::lyDown>("lyDown"),
     member<&ChatDialog::ndPaoPao>("ndPaoPao"),
     member<&ChatDialog::lyGuildDefaultGroup>("lyGuildDefaultGroup"),
     member<&ChatDialog::lyChanelPrivate>("lyChanelPrivate"),
     member<&ChatDialog::lyChanelGuild>("lyChanelGuild"),
     member<&ChatDialog::lyChanelWorld>("lyChanelWorld"),
     member<&ChatDialog::lyChanelPrivateFriend>("lyChanelPrivateFriend"),
     member<&ChatDialog::btnVoice>("btnVoice"),
     member<&ChatDialog::btnFriend>("btnFriend"),
     member<&ChatDialog::btnPrivatePaoPao>("btnPrivatePaoPao"),
     member<&ChatDialog::btnClose>("btnClose"),
     member<&ChatDialog::btnCheck0>("btnCheck0"),
     member<&ChatDialog::btnCheck1>("btnCheck1"),
     unusedNode("lyInput"),
     extraMember<&ChatDialog::panel>("panel")},
    {button<&ChatDialog::pressSend>("pressSend"), button<&ChatDialog::pressTextField>("pressTextField"),
     button<&ChatDialog::pressPaoPao>("pressPaoPao"),
     button<&ChatDialog::pressPrivatePaoPao>("pressPrivatePaoPao"),
     button<&ChatDialog::pressEmotion>("pressEmotion"), button<&ChatDialog::pressVoice>("pressVoice"),
     button<&ChatDialog::pressFriend>("pressFriend"),
     button<&ChatDialog::pressChanelPrivate>("pressChanelPrivate"),
     button<&ChatDialog::pressChanelGuild>("pressChanelGuild"),
     button<&ChatDialog::pressChanelWorld>("pressChanelWorld"),
     button<&ChatDialog::pressOpenGuild>("pressOpenGuild"), button<&ChatDialog::pressCheck>("pressCheck"),
     button<&ChatDialog::pressClose>("pressClose"), callFunction<&ChatDialog::quitAniEnd>("quitAniEnd")}};

// --- Opening and closing.

engine::Node* ChatDialog::hudOfScene() {
    // A scene that isn't listed yields null, and showDialog() then does nothing. A new scene with
    // a HUD needs its own case here before the chat can open in it.
    switch (SceneMgr::GetInstance()->getCurrentType()) {
        case SCENE_TOWN:
            return layers()->getMainUILayer();
        case SCENE_GUILD:
            return layers()->getGuildMainUILayer();
        case SCENE_MALL:
            return layers()->getMallMainUILayer();
        case SCENE_DISPLAY_STAND:
            return layers()->getDisplayStandMainUILayer();
        default:
            return nullptr;
    }
}

ChatDialog::ChatDialog() {
    setTouchEnabled(true);
}

void ChatDialog::registerWithTouchDispatcher() {
    engine::TouchDispatcher::get().add(this, this, 1, true);
}

bool ChatDialog::touchBegan(engine::Touch* touch) {
    // The touch is converted to the panel's own coordinates, so the test follows the panel while
    // it slides.
    return engine::Rect({}, panel->contentSize()).contains(touch->locationIn(*panel));
}

void ChatDialog::_initUI() {
    AbstractPanel::_initUI();
    private_ = ListLayer::createIn<ChatPrivateTableView>(lyChanelPrivate);
    world_ = ListLayer::createIn<ChatWorldTableView>(lyChanelWorld);
    guild_ = ListLayer::createIn<GuildChatTableView>(lyChanelGuild);
    // The private list gets its text for the empty state in updateDialog() instead, because that
    // depends on whether a partner is chosen.
    world_->sayWhenEmpty(gameText(sayHello), white);
    guild_->sayWhenEmpty(gameText(sayHello), white);
    partners_ = ListLayer::createIn<ChatPrivateFriendTableView>(lyChanelPrivateFriend);
    field_ = engine::TextField::create("", "Helvetica", 24, lyTextField->contentSize());
    field_->setTextColour({255, 255, 255});
    field_->setAnchor({0, 0});
    // Enter takes the same path as the send button, so the same checks apply.
    field_->setEnter({this, &ChatDialog::pressSend});
    lyTextField->addChild(field_);
}

// During the slide out the panel is still attached but already counts as closed.
bool ChatDialog::isShowing() {
    return AbstractPanel::isShowing() && !isLeaving_;
}

// setChanel() runs even if the channel is the one shown before, so each opening scrolls to the
// newest line and sends a new request. An invalid channel leaves the earlier one in place.
void ChatDialog::showDialog(int channel) {
    constexpr int aboveHud = 100;
    engine::Node* const hud = hudOfScene();
    if (!hud) return;
    setHolder(hud);
    show(true);
    setZ(aboveHud);
    showNoticeSwitch();
    setChanel(channel);
}

void ChatDialog::_aniIn() {
    // Reset before the slide starts, so a panel that is opened again while sliding out counts as
    // showing at once.
    isLeaving_ = false;
    AbstractPanel::_aniIn();
    getLayoutRoot()->run("in", {this, &ChatDialog::inEnd});
}
void ChatDialog::_aniOut() {
    isLeaving_ = true;
    getLayoutRoot()->run("out", {this, &ChatDialog::quitAniEnd});
}
void ChatDialog::inEnd() {
    // Fired only when the slide is over, so the button positions given to the guide are then the
    // final ones.
    fire("EVENT_CHAT_BTN_CLICK");
}
void ChatDialog::quitAniEnd() {
    isLeaving_ = false;
    removeFromParent(false);
}

void ChatDialog::_beforeShow() {
    EventDispacher::getInstance()->addEvent(this, &ChatDialog::closeAtOnce, "EVENT_SWICTH_SCENE");
}

// Stops playback and recording and puts the keyboard away, but leaves the typed text alone. Only
// forget() and a line that was sent empty the field.
void ChatDialog::_beforeClose() {
    fire("EVENT_CLOSE_CHAT_DIALOG");
    fire("EVENT_STOP_VOICE");
    VoiceMgr::getInstance()->stopRecording();
    field_->closeKeyboard();
    board()->ClearMsg();
}

// Closes without sliding out, because the scene that it belongs to is about to go.
void ChatDialog::closeAtOnce(engine::Object*) {
    EventDispacher::getInstance()->removeEvent(this, "EVENT_SWICTH_SCENE");
    // Must be read before quitAniEnd(), which takes the panel out of the scene. If the panel was
    // already sliding out this is false, and _beforeClose() isn't called from here.
    const bool wasOpen = isShowing();
    quitAniEnd();
    if (wasOpen) _beforeClose();
}

void ChatDialog::forget() {
    closeAtOnce();
    // The field is missing if the panel was never built, hence the test.
    if (field_) field_->setText("");
    channel_ = ChatData::worldChat;
}

// --- Channels.

void ChatDialog::setChanel(int channel) {
    // Relies on privateChat being the lowest channel and worldChat the highest. Anything outside
    // is ignored and changes nothing.
    if (channel < ChatData::privateChat || channel > ChatData::worldChat) return;
    channel_ = channel;
    if (channel == ChatData::privateChat) {
        // The marks are cleared before updateDialog(), whose last step reads them again. The
        // guild's mark for new lines isn't cleared here but in GuildUpdateChatList().
        chat()->SetPrivateNew(false);
        private_->showNewest();
    } else if (channel == ChatData::guildChat) {
        chat()->SetGuildBoardReward(false);
        guild_->showNewest();
    } else {
        world_->showNewest();
    }
    // The answer comes later, so updateDialog() below first draws what is already known.
    fetch();
    fire("EVENT_STOP_VOICE");
    VoiceMgr::getInstance()->stopRecording();
    updateDialog();
}

// Only the guild channel asks for its lines here. The other two ask for what their setting buttons
// show: bubbles for private chat, speakers for the world.
void ChatDialog::fetch() {
    if (channel_ == ChatData::privateChat) {
        chat()->sendBubbleFetchReq();
    } else if (channel_ == ChatData::guildChat) {
        guilds()->SendSceneChatListGuildCSReq();
    } else {
        chat()->sendSpeakerFetchReq();
    }
}

void ChatDialog::openChanel(int channel, const char* event) {
    // The switch comes before the event, so listeners find the new channel in place.
    setChanel(channel);
    fire(event);
}
void ChatDialog::pressChanelPrivate() {
    openChanel(ChatData::privateChat, "EVENT_CHAT_PRIVATE_BTN_CLICK");
}
void ChatDialog::pressChanelGuild() {
    openChanel(ChatData::guildChat, "EVENT_CHAT_GUILD_BTN_CLICK");
}
void ChatDialog::pressChanelWorld() {
    openChanel(ChatData::worldChat, "EVENT_CHAT_WORLD_BTN_CLICK");
}

void ChatDialog::updateDialog() {
    engine::Button* const tabs[] = {btnChanelPrivate, btnChanelGuild, btnChanelWorld};
    engine::Node* const pages[] = {lyChanelPrivate, lyChanelGuild, lyChanelWorld};
    // The index is the channel's number, so both arrays must keep the order private 0, guild 1,
    // world 2. With channel_ 1 the guild tab is disabled, which stops a second press, and only the
    // guild page is visible.
    for (int channel = 0; channel < 3; channel++) {
        tabs[channel]->setEnabled(channel != channel_);
        pages[channel]->setVisible(channel == channel_);
    }
    const bool isPrivate = channel_ == ChatData::privateChat, isWorld = channel_ == ChatData::worldChat;
    for (engine::Node* part : {lyChanelPrivateFriend.get(), btnFriend.get(), btnPrivatePaoPao.get()})
        part->setVisible(isPrivate);
    ndPaoPao->setVisible(isWorld);
    btnVoice->setVisible(!isWorld);
    // Undoes what GuildUpdateChatList() may have hidden. Without this, a player in no guild who
    // goes from the guild tab to the world would have no input row there.
    lyDown->setVisible(true);
    lyGuildDefaultGroup->setVisible(false);
    if (isPrivate) {
        private_->sayWhenEmpty(gameText(chats()->GetCurPrivateUid() ? sayHello : chooseFriend), white);
        private_->update();
        partners_->update();
    } else if (isWorld) {
        world_->update();
    } else {
        GuildUpdateChatList(false);
    }
    // Both come after the lists, because GuildUpdateChatList() has just cleared the guild's mark.
    updatePaoPao();
    updateNew();
}

void ChatDialog::GuildUpdateChatList(bool keepOffset) {
    // While another channel is shown nothing is cleared, so the guild's mark stays until its tab
    // is opened.
    if (channel_ != ChatData::guildChat) return;
    guilds()->SetGuildBoardNew(false);
    const bool isMember = guilds()->IsInGuild();
    // Without a guild, the list and the input row give way to the default group.
    lyGuildDefaultGroup->setVisible(!isMember);
    lyChanelGuild->setVisible(isMember);
    lyDown->setVisible(isMember);
    if (isMember) guild_->update(keepOffset);
}

void ChatDialog::updatePaoPao() {
    const int speaker = chats()->GetSpeakerUsed();
    spPaoPao->setPicture(PelkoUtil::getBubbleIconPath(speaker));
    tfPaoPaoNum->setText(std::to_string(chats()->GetSpeakerCount(speaker)));
}

void ChatDialog::updateNew() {
    iconPrivateNew->setVisible(chats()->GetChatNewMsg(ChatData::privateChat));
    iconGuildNew->setVisible(chats()->GetChatNewMsg(ChatData::guildChat));
    iconWorldNew->setVisible(chats()->GetChatNewMsg(ChatData::worldChat));
}

// --- Writing.

void ChatDialog::appendTextField(std::string_view text) {
    if (field_) field_->appendText(text);
}

void ChatDialog::pressTextField() {
    field_->openKeyboard();
}

void ChatDialog::pressSend() {
    // Counts bytes, not characters: 120 plain letters pass and 121 don't, while of characters that
    // take three bytes in UTF-8 only 40 fit. An emotion such as {12} takes four. A line that is
    // too long stays in the field to be shortened.
    constexpr size_t mostBytes = 120;
    field_->closeKeyboard();
    const std::string text = PelkoUtil::Trim(field_->text());
    if (text.empty()) return;
    if (text.size() > mostBytes) return tell(texts::tooLong);
    if (channel_ == ChatData::worldChat) return sendToWorld(text);
    if (channel_ == ChatData::privateChat) return sendToPartner(text);
    // The guild is what remains after the two tests above.
    guilds()->SendSceneChatGuildCSReq(PelkoProtocol::GUILD_LINE_TEXT, text);
    field_->setText("");
}

void ChatDialog::sendToPartner(const std::string& text) {
    const uint64_t partner = chats()->GetCurPrivateUid();
    // Returns without emptying the field, so the line can be sent once a friend is chosen.
    if (!partner) return chat()->askForPartner();
    chat()->sendPrivateLine(partner, text, false);
    field_->setText("");
}

// Each line uses up a speaker. When none is left the player can buy one, except of the first kind, which everybody
// gets for free but can use only from a certain level on.
void ChatDialog::sendToWorld(const std::string& text) {
    // 346 and 347 are keys for gameParameter(), not levels; 633 and 617 are numbers of texts.
    constexpr int levelForAll = 346, levelForVip = 347, tooLow = 633, usedUp = 617;
    const int speaker = chats()->GetSpeakerUsed();
    const int neededLevel = gameParameter(player()->getCurVipLevel() > 0 ? levelForVip : levelForAll);
    const bool isFirst = speaker == firstSpeaker;
    // Comes before the count, so a player below the level is told about the level even when no
    // speaker is left. Other speakers skip this test.
    if (isFirst && player()->getCurLevel() < neededLevel)
        return tell(gameText(tooLow, {gameParameter(levelForAll), gameParameter(levelForVip)}));
    if (chats()->GetSpeakerCount(speaker) <= 0) return isFirst ? tell(usedUp) : buySpeaker(speaker, text);
    speak(text);
}

void ChatDialog::speak(const std::string& text) {
    chat()->sendWorldLine(text, false);
    field_->setText("");
}

// Asks before a line is sent with no speaker left, unless the player has agreed for good. Nothing
// but the line itself is sent from here. If the speaker has no row in the table, nothing happens
// and the text stays.
void ChatDialog::buySpeaker(int speaker, const std::string& text) {
    constexpr int question = 615, dontAskAgain = 616;
    const auto* row = config<ChatConfigData>().getBubbleCfgByID(static_cast<uint32_t>(speaker));
    if (!row) return;
    const Price price{row->bMoneyType, row->dwPrice};
    // Holds its own copy of the text, because the box is answered after this method has returned.
    const auto send = [this, text] { speak(text); };
    if (engine::Settings::get().getInteger(speakerSetting())) return send();
    const auto answer = [speaker, send](int result, bool isChecked, engine::Object*) {
        // The player may have switched speakers while the box was open. The price he agreed to
        // belongs to the old one, so the line isn't sent then. A ticked box counts only together
        // with OK.
        if (result != MESSAGE_BOX_OK || chats()->GetSpeakerUsed() != speaker) return;
        if (isChecked) engine::Settings::get().setInteger(speakerSetting(), 1);
        send();
    };
    MessageBoxMgr::GetInstance()->ShowMessageBoxCheckDialog(
        gameText(question, {price.amount, inSentence(PelkoUtil::payTypeStr(price.payType, price.amount)), 1,
                            inSentence(row->szName)}),
        gameText(dontAskAgain), false, answer);
}

// --- Other buttons.

void ChatDialog::pressPaoPao() {
    chat()->showChatSettingDialog();
}
void ChatDialog::pressPrivatePaoPao() {
    chat()->showChatSettingPrivateDialog();
}
void ChatDialog::pressEmotion() {
    chat()->showChatEmotionDialog();
}
void ChatDialog::pressFriend() {
    chat()->showChatFriendDialog();
}
void ChatDialog::pressVoice() {
    chat()->showChatVoiceSendDialog();
}
void ChatDialog::pressOpenGuild() {
    guilds()->showGuildDialog(true, true);
    show(false);
}

void ChatDialog::pressCheck() {
    chat()->SetCloseNotice(!chat()->IsCloseNotice());
    showNoticeSwitch();
}
// Reads the stored setting instead of flipping the buttons, so exactly one of the two is visible:
// btnCheck0 while other players' lines are let through, btnCheck1 while they are off.
void ChatDialog::showNoticeSwitch() {
    btnCheck0->setVisible(!chat()->IsCloseNotice());
    btnCheck1->setVisible(chat()->IsCloseNotice());
}

// --- For the guide.

engine::Point ChatDialog::middleOf(const engine::Node* node) {
    if (!node) return {};
    const engine::Size size = node->contentSize();
    // Half the size is the middle in the node's own coordinates, (40, 20) for a node of 80 by 40,
    // and toWorld() turns it into a place on the screen.
    return node->toWorld(engine::Point{size.width / 2, size.height / 2});
}

engine::Point ChatDialog::getChanelBtnPos(int channel) {
    const engine::Node* const tabs[] = {btnChanelPrivate, btnChanelGuild, btnChanelWorld};
    return channel >= 0 && channel < 3 ? middleOf(tabs[channel]) : engine::Point{};
}
