/*
 * Plays a talk between two figures, line by line. The state is line_, the figure standing on each
 * side, the side that speaks and the side that moves. _playNextChat compares this state with the
 * current line and makes one change, either moving a figure or setting the text. The end of a move
 * calls it again, and so does a tap, until the lines run out and _endTalk sends the figures away.
 * setQuestID has to supply the lines before the window shows.
 */
#include "Classes/funcmodules/QuestModule/UI/QuestConversationDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/CommUI/widgets/UINpc.h"
#include "Classes/funcmodules/QuestModule/QuestConversationMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/QuestConversationConfigData.h"
#include "engine/core/Format.h"
#include "engine/device/Clock.h"

// The figures and their bubbles come and go by themselves, so each has a layout file of its own. The window's file
// also has what every dialog has.
const LayoutBinding QuestConversationDialog::window{"questConversationDialog",
                                                    "UI/Panel/panelQuest/questConversationDialog.ccbi",
                                                    {},
                                                    {},
                                                    &AbstractDialog::layout};
// Each binding from here on names the one before it as its base. The chain runs from layout
// through both figures and both bubbles to the window, so layout reaches the members of every
// file.
const LayoutBinding QuestConversationDialog::rightChat{
    "questConversationRightChat",
    "UI/Panel/panelQuest/questConversationRightChat.ccbi",
    {member<&QuestConversationDialog::rightContent>("rightContent")},
    {},
    &window,
    LayoutBinding::Also::otherFile};
const LayoutBinding QuestConversationDialog::leftChat{
    "questConversationLeftChat",
    "UI/Panel/panelQuest/questConversationLeftChat.ccbi",
    {member<&QuestConversationDialog::leftContent>("leftContent")},
    {},
    &rightChat,
    LayoutBinding::Also::otherFile};
// Entering and leaving report to the same function, since the talk just needs to know that this
// side has come to rest.
const LayoutBinding QuestConversationDialog::rightNpc{
    "questConversationRightNpc",
    "UI/Panel/panelQuest/questConversationRightNpc.ccbi",
    {member<&QuestConversationDialog::rightNpcLayer>("rightNpcLayer"),
     member<&QuestConversationDialog::rightNpcNameHolder>("rightNpcNameHolder")},
    {callFunction<&QuestConversationDialog::moved<right>>("rightNpcEnterEnd"),
     callFunction<&QuestConversationDialog::moved<right>>("rightNpcQuitEnd")},
    &leftChat,
    LayoutBinding::Also::otherFile};
const LayoutBinding QuestConversationDialog::leftNpc{
    "questConversationLeftNpc",
    "UI/Panel/panelQuest/questConversationLeftNpc.ccbi",
    {member<&QuestConversationDialog::leftNpcLayer>("leftNpcLayer"),
     member<&QuestConversationDialog::leftNpcNameHolder>("leftNpcNameHolder")},
    {callFunction<&QuestConversationDialog::moved<left>>("leftNpcEnterEnd"),
     callFunction<&QuestConversationDialog::moved<left>>("leftNpcQuitEnd")},
    &rightNpc,
    LayoutBinding::Also::otherFile};
const LayoutBinding QuestConversationDialog::layout{
    "questConversationDialog",
    "UI/Panel/panelQuest/questConversationDialog.ccbi",
    {member<&QuestConversationDialog::npcHolder>("npcHolder"),
     member<&QuestConversationDialog::leftChatHolder>("leftChatHolder"),
     member<&QuestConversationDialog::rightChatHolder>("rightChatHolder")},
    {button<&QuestConversationDialog::_onPress>("press"), button<&QuestConversationDialog::_onSkip>("pressSkip"),
     callFunction<&QuestConversationDialog::begin>("enterAniEnd")},
    &leftNpc,
    LayoutBinding::Also::otherFile};

// --- Opening and closing.

void QuestConversationDialog::setQuestID(int questId) {
    const auto lines = config<QuestConversationConfigData>().getQuestConversationConfigByQuest(questId);
    lines_.assign(lines.begin(), lines.end());
}

void QuestConversationDialog::_initUI() {
    AbstractDialog::_initUI();
    const auto load = [this](const LayoutBinding& file, engine::Node* holder) {
        LayoutUI* const root = LayoutUiUtil::CreateLayoutSkin(file, this);
        holder->addChild(root);
        return root;
    };
    // Loading a file with this dialog as owner binds its members, so the four files must be loaded
    // before the figures and names are added to layers such as leftNpcLayer.
    sides_[left].figure = load(leftNpc, npcHolder);
    sides_[right].figure = load(rightNpc, npcHolder);
    sides_[left].bubble = load(leftChat, leftChatHolder);
    sides_[right].bubble = load(rightChat, rightChatHolder);
    for (int side : {left, right}) {
        sides_[side].npc = UINpc::create();
        (side == left ? leftNpcLayer : rightNpcLayer)->addChild(sides_[side].npc);
        sides_[side].name = engine::Sprite::create();
        (side == left ? leftNpcNameHolder : rightNpcNameHolder)->addChild(sides_[side].name);
    }
}

void QuestConversationDialog::_beforeShow() {
    line_ = 0;
    speaker_ = moving_ = nobody;
    hasBegun_ = false;
    // The start can be reported twice, by the end of the timeline and by the layout's enterAniEnd.
    // hasBegun_ lets the first report through and drops the second.
    getLayoutRoot()->timelines()->setCompleted({this, &QuestConversationDialog::begin});
    for (Side& side : sides_) {
        side.figure->setVisible(false);
        side.bubble->setVisible(false);
        // 0 means that nobody stands on this side, so the first line brings its figures in anew.
        side.shownId = 0;
    }
    // Taps during the first second are ignored.
    block(1000);
}

void QuestConversationDialog::_afterClose() {
    AbstractDialog::_afterClose();
    QuestConversationMgr::getInstance()->endConversation();
}

void QuestConversationDialog::forgetAnswer() {
    QuestConversationMgr::getInstance()->forgetConversation();
}

// --- Talking.

void QuestConversationDialog::begin() {
    if (!std::exchange(hasBegun_, true)) _playNextChat();
}

void QuestConversationDialog::_playNextChat() {
    if (isOver()) {
        _endTalk();
    } else {
        _checkIfCanTalk();
    }
}

// Makes the next change of the talk. The end of its animation calls this again.
void QuestConversationDialog::_checkIfCanTalk() {
    // If a line wants figure 5 on the left and 8 on the right and both sides are empty, the first
    // pass brings in 5, the second brings in 8, and the third finds both in place and sets the
    // text.
    if (!isOver() && !_npcMoveIfNecessary()) _setChatContent();
}

bool QuestConversationDialog::_npcMoveIfNecessary() {
    for (int side : {left, right}) {
        const int wanted = side == left ? lines_[line_].iFirstNpcID : lines_[line_].iSecondNpcID;
        if (wanted == sides_[side].shownId) continue;
        // A side changes in two passes. To replace 5 by 6, the first sends 5 out and sets shownId
        // to 0; the next finds the side empty and brings 6 in. If the line wants 0, the side
        // already matches after the first.
        if (sides_[side].shownId) {
            _npcOutAni(side);
        } else {
            _npcInAni(wanted, side);
        }
        return true;
    }
    return false;
}

void QuestConversationDialog::_npcInAni(int id, int index) {
    constexpr float nameWidth = 200, nameHeight = 35;
    Side& side = sides_[index];
    side.npc->setNpcId(id);
    side.npc->startBlink();
    side.npc->setAnchor({0, 0});
    side.npc->setPosition({});
    side.npc->setGray(false);
    side.name->setPicture(engine::formatText("Npc/%d_name.png", {id}));
    side.name->setAnchor({0, 0});
    const engine::Size size = side.name->contentSize();
    // The smaller factor keeps the name's proportions within 200 by 35: a picture of 400 by 50
    // gives 0.5 and 0.7, so it is drawn at 200 by 25. A size of 0 must not be divided by.
    if (size.width > 0) side.name->setScale(std::min(nameWidth / size.width, nameHeight / size.height));
    side.shownId = id;
    side.figure->setVisible(true);
    move(index, "in");
    for (Side& each : sides_) each.bubble->setVisible(false);
    // With no speaker noted, _setChatContent slides the bubble in again even if the same side goes
    // on talking.
    speaker_ = nobody;
}

// The layout tells when the figure has moved; if not, the timeline's end does.
void QuestConversationDialog::move(int side, std::string_view timeline) {
    // Noted before the animation starts, because moved ignores a side that isn't noted here.
    moving_ = side;
    sides_[side].figure->run(timeline, {this, side == left ? &QuestConversationDialog::moved<left>
                                                           : &QuestConversationDialog::moved<right>});
}

template <int side>
void QuestConversationDialog::moved() {
    // Just the side that is moving may carry the talk on.
    if (moving_ != side) return;
    moving_ = nobody;
    _playNextChat();
}

void QuestConversationDialog::_npcOutAni(int side) {
    sides_[side].shownId = 0;
    move(side, "out");
    hideBubble();
}

void QuestConversationDialog::hideBubble() {
    if (speaker_ != nobody) {
        LayoutUI* const bubble = sides_[speaker_].bubble;
        // The bubble itself is captured, since speaker_ no longer names it when the animation
        // ends.
        bubble->run("out", [bubble] { bubble->setVisible(false); });
    }
    speaker_ = nobody;
}

void QuestConversationDialog::_setChatContent() {
    const tagQuestDialog_Client& line = lines_[line_];
    // Any value other than left counts as right.
    const int speaker = line.bSide == left ? left : right;
    (speaker == left ? leftContent : rightContent)->setText(line.szText);
    // The text is already set, so a further line by the same speaker changes the words and leaves
    // the bubble and figures as they are.
    if (speaker == speaker_) return;
    hideBubble();
    speaker_ = speaker;
    Side &speaks = sides_[speaker], &listens = sides_[speaker == left ? right : left];
    // The listener turns grey and stops talking, if there is one.
    if (listens.shownId) {
        listens.npc->stopTalk();
        listens.npc->setGray(true);
    }
    speaks.bubble->setVisible(true);
    speaks.bubble->run("in");
    speaks.npc->startTalk();
    speaks.npc->setGray(false);
}

// The townspeople leave one after the other, and then the window closes.
void QuestConversationDialog::_endTalk() {
    // A skip may come in the middle of the talk. With line_ past the last line, the end of each
    // figure's way out leads _playNextChat back here and not on to another line.
    line_ = lines_.size();
    hideBubble();
    for (int side : {left, right}) {
        // Leaves after starting one figure's way out. With two figures this runs three times: left
        // goes, right goes, then the window closes.
        if (sides_[side].shownId) return _npcOutAni(side);
    }
    show(false);
}

// --- Taps.

void QuestConversationDialog::block(int milliseconds) {
    // A new block replaces the former one and doesn't add to it.
    blockedUntil_ = engine::Clock::steady() + milliseconds;
}

void QuestConversationDialog::_onPress() {
    // Half a second must pass between two taps that count, so a quick double tap doesn't jump over
    // a line.
    if (engine::Clock::steady() < blockedUntil_ || isOver()) return;
    block(500);
    ++line_;
    _playNextChat();
}

void QuestConversationDialog::_onSkip() {
    playSelect();
    // Skipping ignores the block. Once the figures are leaving, a further press makes just the
    // sound.
    if (!isOver()) _endTalk();
}
