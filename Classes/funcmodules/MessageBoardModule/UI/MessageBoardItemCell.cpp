/*
 * Fills one row of a board from a message and handles the row's buttons. setData keeps a copy of
 * the message, settles which side of the layout is used, and lets showInfo and showVoice fill it.
 * They reach the nodes through side(), which depends on isByOwner_, so that is set first. Button
 * presses and timer steps read the copy later on. The speaker's timer asks VoiceMgr at each step
 * whether the voice still plays, and so ends by itself.
 */
#include "Classes/funcmodules/MessageBoardModule/UI/MessageBoardItemCell.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Format.h"
#include "protocol/Letters.h"

const LayoutBinding MessageBoardItemCell::layout{
    "panelPlayerInfo_commentsItemLayer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfo_commentsItem.ccbi",
    {member<&MessageBoardItemCell::self>("self"),
     member<&MessageBoardItemCell::tfComments_self>("tfComments_self"),
     member<&MessageBoardItemCell::tfName_self>("tfName_self"),
     member<&MessageBoardItemCell::tfTime_self>("tfTime_self"),
     member<&MessageBoardItemCell::avatarHolder_self>("avatarHolder_self"),
     member<&MessageBoardItemCell::vipShellHolder>("vipShellHolder"),
     member<&MessageBoardItemCell::btnDel_self>("btnDel_self"),
     member<&MessageBoardItemCell::other>("other"),
     member<&MessageBoardItemCell::tfComments_other>("tfComments_other"),
     member<&MessageBoardItemCell::avatarHolder_other>("avatarHolder_other"),
     member<&MessageBoardItemCell::vipShellHolderOther>("vipShellHolderOther"),
     member<&MessageBoardItemCell::btnDel_other>("btnDel_other"),
     member<&MessageBoardItemCell::btnReply>("btnReply"),
     member<&MessageBoardItemCell::normalInfo>("normalInfo"),
     member<&MessageBoardItemCell::tfName_normal>("tfName_normal"),
     member<&MessageBoardItemCell::tfTime_normal>("tfTime_normal"),
     member<&MessageBoardItemCell::privateInfo>("privateInfo"),
     member<&MessageBoardItemCell::tfName_private>("tfName_private"),
     member<&MessageBoardItemCell::iconLock>("iconLock"),
     member<&MessageBoardItemCell::tfTime_private>("tfTime_private"),
     member<&MessageBoardItemCell::infoSecret>("infoSecret"),
     member<&MessageBoardItemCell::voiceSelfGroup>("voiceSelfGroup"),
     member<&MessageBoardItemCell::voiceOtherGroup>("voiceOtherGroup"),
     member<&MessageBoardItemCell::voiceSelfBar>("voiceSelfBar"),
     member<&MessageBoardItemCell::voiceOtherBar>("voiceOtherBar"),
     member<&MessageBoardItemCell::voiceSelfNewIcon>("voiceSelfNewIcon"),
     member<&MessageBoardItemCell::voiceOtherNewIcon>("voiceOtherNewIcon"),
     member<&MessageBoardItemCell::tfVoiceSelfTime>("tfVoiceSelfTime"),
     member<&MessageBoardItemCell::tfVoiceOtherTime>("tfVoiceOtherTime"),
     member<&MessageBoardItemCell::btnVoiceSelfPlay>("btnVoiceSelfPlay"),
     member<&MessageBoardItemCell::btnVoiceOtherPlay>("btnVoiceOtherPlay"),
     member<&MessageBoardItemCell::iconVoice1_self>("iconVoice1_self"),
     member<&MessageBoardItemCell::iconVoice2_self>("iconVoice2_self"),
     member<&MessageBoardItemCell::iconVoice3_self>("iconVoice3_self"),
     member<&MessageBoardItemCell::iconVoice1_other>("iconVoice1_other"),
     member<&MessageBoardItemCell::iconVoice2_other>("iconVoice2_other"),
     member<&MessageBoardItemCell::iconVoice3_other>("iconVoice3_other")},
    {button<&MessageBoardItemCell::pressDel>("pressDel"), button<&MessageBoardItemCell::pressIcon>("pressIcon"),
     button<&MessageBoardItemCell::pressReply>("pressReply"),
     button<&MessageBoardItemCell::pressVoicePlay>("pressVoicePlay")}};

namespace {

constexpr const char* speakerTimer = "speaker";
// The pictures are numbered from 0: at rest the last of the three shows, while 3 matches none and
// gives the blank between two rounds.
constexpr int idleStep = 2, silentStep = 3;

// A message cut to the two lines that the cell has room for.
std::string shortened(std::string_view text) {
    constexpr int most = 92;
    // Line breaks become spaces first, or a short text with many breaks would need more lines than
    // a long one.
    return PelkoUtil::restrictStr(PelkoUtil::replace_all(text, "\n", " "), most, most - 3);
}

}  // namespace

// Gathers the nodes afresh at each call, since the same cell can change sides when it is filled
// again. The pointers are plain ones that keep nothing alive, so use them at once and don't store
// them.
MessageBoardItemCell::Side MessageBoardItemCell::side() const {
    if (isByOwner_)
        return {avatarHolder_self, vipShellHolder,
                btnDel_self,       voiceSelfGroup,
                voiceSelfNewIcon,  tfComments_self,
                voiceSelfBar,      tfVoiceSelfTime,
                btnVoiceSelfPlay,  {iconVoice1_self, iconVoice2_self, iconVoice3_self}};
    return {avatarHolder_other, vipShellHolderOther,
            btnDel_other,       voiceOtherGroup,
            voiceOtherNewIcon,  tfComments_other,
            voiceOtherBar,      tfVoiceOtherTime,
            btnVoiceOtherPlay,  {iconVoice1_other, iconVoice2_other, iconVoice3_other}};
}

void MessageBoardItemCell::setData(const PelkoProtocol::MessageBoard& message) {
    message_ = message;
    // For a blocked sender only the copy is changed: the text is masked and a voice becomes a
    // text, so showVoice hides the player. Content is therefore read from message_ below, never
    // from message.
    if (friends()->IsBlackByMe(message.ullSender)) {
        put(message_.szContent, "*****");
        message_.bIsMedia = 0;
    }
    // The side depends on whose town is on the screen, not on who is playing: on a friend's board,
    // the friend's messages stand on the owner's side. The player himself is g_UserId.
    isByOwner_ = message.ullSender == DataManager::getInstance()->getCurrentUid();
    self->setVisible(isByOwner_);
    other->setVisible(!isByOwner_);
    // No reply to oneself, nor to a message whose sender is 0, that is, not given.
    btnReply->setVisible(message.ullSender && message.ullSender != UserData::g_UserId);

    const Side parts = side();
    // showInfo is called for its effect too: it shows the right group and time, then returns the
    // label where the name goes.
    const FacePlaces places{
        .head = parts.avatar, .vipFrame = parts.vipShell, .name = showInfo(), .shortensName = true};
    // One face for each side: 0 for others, 1 for the owner.
    PlayerFace& face = faces_[isByOwner_];
    message.ullSender ? face.show(message.ullSender, places, true)
                      : face.showPicture(HeadIcon::defaultPicture, places);
    parts.comments->setText(message_.bIsMedia ? "" : shortened(message_.szContent));
    // A message can be deleted by its writer and by the owner of the board.
    parts.btnDel->setVisible(message.ullSender == UserData::g_UserId || message.ullOwnerUid == UserData::g_UserId);
    showVoice();
}

engine::Label* MessageBoardItemCell::showInfo() {
    // Only messages on the other side can look private. With bWhisper 2 and a sender, the name,
    // lock and time show; with sender 0, infoSecret takes their place.
    const bool isPrivate = !isByOwner_ && message_.bWhisper == MessageBoardMgr::privateMessage,
               isSecret = isPrivate && !message_.ullSender;
    normalInfo->setVisible(!isPrivate);
    privateInfo->setVisible(isPrivate);
    infoSecret->setVisible(isSecret);
    // The list's type is written out because labels and plain nodes give the compiler no common
    // type to deduce.
    for (engine::Node* known : std::initializer_list<engine::Node*>{tfName_private, iconLock, tfTime_private})
        known->setVisible(!isSecret);
    engine::Label* const time = isByOwner_ ? tfTime_self : isPrivate ? tfTime_private : tfTime_normal;
    time->setText(PelkoUtil::GetTimeStr(message_.dwTimeStamp));
    return isByOwner_ ? tfName_self : isPrivate ? tfName_private : tfName_normal;
}

// --- Voices.

void MessageBoardItemCell::showVoice() {
    constexpr int pointsASecond = 20, shortest = 100, longest = 300;
    const Side parts = side();
    // A voice without a known sender gets no player.
    parts.voiceGroup->setVisible(message_.bIsMedia && message_.ullSender);
    // The cell may have been animating another message before; its timer must not go on for this
    // one.
    unschedule(speakerTimer);
    showStep(idleStep);
    int seconds = 0;
    std::string key, fileId;
    unsigned long size = 0;
    if (!parts.voiceGroup->visible() ||
        !VoiceMgr::getInstance()->getVoiceFileData(message_.szContent, seconds, key, size, fileId) ||
        seconds <= 0 || !size)
        return;
    // The bar grows by 20 points a second from 100 up to 300: 5 seconds give 200, 10 give 300, and
    // longer voices stay there. The inner limit keeps a huge number of seconds from overflowing
    // the multiplication.
    const int width = std::min(std::min(seconds, longest) * pointsASecond + shortest, longest);
    const engine::Size bar{static_cast<float>(width), parts.bar->contentSize().height};
    parts.bar->setContentSize(bar);
    parts.btnPlay->setPreferredSize(bar);
    parts.duration->setText(engine::formatText("%d\"", {seconds}));
    parts.newIcon->setVisible(!isByOwner_ && message_.bIsNew && profiles()->isPersonalInfoDialogShowing());
    // Placed 5 points behind the bar's end, so it must follow the new width: a bar at x 10 that is
    // 200 wide puts it at 215.
    parts.newIcon->setPosition({parts.bar->position().x + bar.width + 5, parts.newIcon->position().y});
    // A refresh can fill the cell again while its voice plays; the animation then goes on.
    if (isPlaying()) animate();
}

bool MessageBoardItemCell::isPlaying() const {
    return VoiceMgr::getInstance()->isPlaying(message_.szContent);
}

void MessageBoardItemCell::pressVoicePlay() {
    auto* const voice = VoiceMgr::getInstance();
    // A second press stops the voice. The timer notices at its next step and restores the resting
    // picture.
    if (isPlaying()) return voice->stopRecordingByKey(message_.szContent);
    voice->playRecording(message_.szContent, VOICE_FILE_MESSAGE);
    animate();
    if (!message_.bIsNew) return;
    // Copied, so that both calls name the same message even if the first leads to this cell being
    // filled again.
    const int index = message_.iIndex;
    board()->SendVoiceNewFlag(index);
    profiles()->updateMsgBoardVoiceMsgNewFlag(index, false);
}

void MessageBoardItemCell::animate() {
    constexpr float interval = 0.15f;
    schedule(
        speakerTimer, [this](float) { nextStep(); }, interval);
}

void MessageBoardItemCell::nextStep() {
    // From rest at 2 the steps run 3, 0, 1, 2 and round again, which takes 0.6 seconds.
    if (isPlaying()) return showStep((step_ + 1) % (silentStep + 1));
    unschedule(speakerTimer);
    showStep(idleStep);
}

void MessageBoardItemCell::showStep(int step) {
    step_ = step;
    const Side parts = side();
    // Step 3 equals no i, so all three pictures are hidden.
    for (int i = 0; i < 3; i++) parts.speaker[static_cast<size_t>(i)]->setVisible(i == step);
}

// --- Buttons.

void MessageBoardItemCell::pressDel() {
    constexpr int question = 63;
    // Index and owner are copied, because the cell may show another message when the player
    // answers. The request carries no owner, so it is sent only if the same town is still on the
    // screen; otherwise the index would refer to another board.
    askThen(gameText(question), [index = message_.iIndex, owner = message_.ullOwnerUid] {
        if (owner == DataManager::getInstance()->getCurrentUid()) board()->SendDelMsbRequest(index);
    });
}

void MessageBoardItemCell::pressReply() {
    constexpr int noneLeft = 144;
    const int kind = message_.bWhisper;
    const bool isPrivate = kind == MessageBoardMgr::privateMessage;
    // Guild messages have no reply here.
    if (!isPrivate && kind != MessageBoardMgr::publicMessage) return;
    // Both refusals come before the window opens, so that nobody writes a reply in vain.
    if (isPrivate && player()->getPrivateMsgTimes() <= 0) return tell(noneLeft);
    if (friends()->IsBlack(message_.ullSender, UserData::g_UserId)) return tell(texts::blocked);
    // The reply goes to the writer's board, not to the one being read. A sender of 0 would mean
    // the town's owner to the window, but setData hides the button then.
    board()->ShowMsbAddDialog(true, kind, message_.ullSender, true, false);
}

void MessageBoardItemCell::pressIcon() {
    profiles()->ShowStrangerInfoDialog(true, message_.ullSender);
}
