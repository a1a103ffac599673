/*
 * Runs the server's notices through the HUD's banner, one at a time and each for a set number of
 * passes. The front of notices_ is the one that is running, and it stays there until its last pass
 * is over. pushNotice starts the banner when nothing runs, and from then on onFrame moves things
 * along. An empty queue takes the layer off the screen, while ChatMgr keeps the object for the
 * next notice.
 */
#include "Classes/funcmodules/ChatModule/banner/ChatSystemNotice.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/funcmodules/ChatModule/banner/RunningText.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "data/Texts.h"
#include "engine/core/Events.h"

namespace {

enum { speed = 337, passes = 338 };  // numbers of parameters

}  // namespace

const LayoutBinding ChatSystemNotice::layout{"panelChatSystemNoticeLayer",
                                             "UI/Panel/panelChat/panelChatSystemNotice.ccbi",
                                             {member<&ChatSystemNotice::lyHolder>("lyHolder")},
                                             {}};

bool ChatSystemNotice::init() {
    if (!Layer::init()) return false;
    addChild(LayoutUiUtil::CreateLayoutSkin(layout, this));
    line_ = RunningText::createIn(lyHolder);
    return true;
}

// Listens only while on the screen. Names that come in between are picked up by fillNames, which
// doNotice and resumeNotice call themselves.
void ChatSystemNotice::onEnter() {
    Layer::onEnter();
    EventDispacher::getInstance()->addEvent(this, &ChatSystemNotice::fillNames, "hasfetchsnapinfo");
}
void ChatSystemNotice::onExit() {
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    Layer::onExit();
}

void ChatSystemNotice::pushNotice(Notice notice) {
    notices_.push_back(std::move(notice));
    // More than one means that another notice is running; onFrame will get to this one.
    if (notices_.size() > 1) return;
    passesLeft_ = gameParameter(passes);
    doNotice();
}

void ChatSystemNotice::doNotice() {
    if (notices_.empty()) return removeFromParent();
    fillNames(nullptr);
    updateUIChatText();
    line_->start();
    addLayer();
}

void ChatSystemNotice::addLayer() {
    // Taken out first because a node can have one parent only. The main UI must exist when this is
    // called.
    removeFromParent(false);
    MainUIMgr::getInstance()->getUI()->getChatSystemNoticeHolder()->addChild(this);
    scheduleUpdate();
}

void ChatSystemNotice::onFrame(float seconds) {
    if (line_->run(seconds * static_cast<float>(gameParameter(speed)))) return;
    // Counted down after a pass, so a parameter of 3 gives three passes, and 0 still gives one.
    if (--passesLeft_ < 1) {
        notices_.pop_front();
        passesLeft_ = gameParameter(passes);
    }
    doNotice();
}

// Fills in the names that weren't known yet when their notices came.
void ChatSystemNotice::fillNames(engine::Object*) {
    for (Notice& notice : notices_) {
        for (ChatSystemDataItem& piece : notice) {
            // GetPlayerName requests a player it doesn't know and returns an empty text. The piece
            // then stays empty and is tried again with the next event.
            if (piece.kind == ChatSystemDataItem::player && piece.text.empty())
                piece.text = ChatMgr::GetPlayerName(piece.uid);
        }
    }
    // The text is built from the front notice, so there must be one.
    if (!notices_.empty()) updateUIChatText();
}

void ChatSystemNotice::updateUIChatText() {
    const auto& looks = config<SysParaConfigData>();
    std::vector<stUIChatTextItem> items;
    for (const ChatSystemDataItem& piece : notices_.front()) {
        // A name still missing is left out together with its space, so no gap shows.
        if (piece.text.empty()) continue;
        stUIChatTextItem item{.string = items.empty() ? piece.text : " " + piece.text};
        const tagTextType_Client* look = looks.getTextTypeConfigByID(piece.kind);
        // A kind without a look of its own takes the plain one; if that is missing too, the item's
        // defaults hold.
        if (!look) look = looks.getTextTypeConfigByID(ChatSystemDataItem::plain);
        if (look) {
            item.fontSize = look->bFontSize;
            item.colour = {look->bRed, look->bGreen, look->bBlue};
        }
        items.push_back(std::move(item));
    }
    line_->text()->setItemList(items);
}

void ChatSystemNotice::resumeNotice() {
    if (notices_.empty()) return;
    // The line isn't started again, which would send the text back to its beginning.
    fillNames(nullptr);
    addLayer();
}

void ChatSystemNotice::reset() {
    notices_.clear();
    removeFromParent();
}
