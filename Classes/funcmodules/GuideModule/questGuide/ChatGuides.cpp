// Guides through the chat.
#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"
#include "Classes/funcmodules/CommUI/widgets/ChatGuideMessage.h"
#include "Classes/funcmodules/GuideModule/questGuide/BaseQuestGuide.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "data/Texts.h"

namespace {

// Arrows and bubbles lie over the scene here, and would stay when the player leaves.
constexpr const char* sceneGoes = "EVENT_SWICTH_SCENE";

ChatDialog* chatDialog() {
    return ChatMgr::getInstance()->getChatDialog();
}

// A tour of the chat's channels. Whoever sees it to its end has done the quest.
class QuestChatWorldGuide : public BaseQuestGuide {
    using Self = QuestChatWorldGuide;
    // The chat dialog counts its channels with these numbers: getChanel is compared with them, and
    // getChanelBtnPos takes one.
    enum Channel { privately = 0, guild = 1, world = 2 };
    static constexpr Point overButton{0, 84};

    void StartGuide() override {
        constexpr int overWindows = 100;
        layers()->getDialogLayer()->addChild(messages_, overWindows);
        for (auto& bubble : bubbles_) {
            bubble = cQuestChatWorldGuideMsg::create();
            if (bubble) messages_->addChild(bubble);
        }
        _hideAllMsg();
        BaseQuestGuide::StartGuide();
        // The base class waits for the quest's window alone. This listener replaces that one and
        // hears each closing with its number, so that _onGoTo2 can end the tour when another
        // window closes.
        forget("closeDialog");
        hear("closeDialog", &Self::_onGoTo2);
    }
    void StopGuide() override {
        messages_->removeFromParent();
        BaseQuestGuide::StopGuide();
    }
    // The base class demands it, but StartGuide has dropped the listener that would lead here.
    void afterWindow() override {}
    // The bubbles explain what the arrow points at, so they vanish with it and come back with it.
    void arrowShows(bool shows) override { messages_->setVisible(shows); }

    void _onGoTo2(int dialog) {
        if (dialog != of(DialogType::QuestDialog)) return StopGuide();
        forget("closeDialog");
        // Without a HUD the place is (0, 0). The call for the arrow below then ends the tour, and
        // the listeners after it aren't set any more.
        const Point button = MainUIMgr::getUI() ? MainUIMgr::getUI()->getChatBtnPos() : Point{};
        constexpr int openTheChat = 621;
        say(openTheChat, button + Point{100, 50});
        ShowArrowOnChatBtn(placeOf(MainUIMgr::getUI(), &MainUI::getChatBtnPos), left);
        next("EVENT_CHAT_BTN_CLICK", &Self::_onGoTo3);
        // This listener and the next stay set during the later steps, so a window that opens or a
        // change of scene still ends the tour there.
        next("openDialog", &Self::StopGuide);
        next(sceneGoes, &Self::StopGuide);
    }
    void _onGoTo3() {
        // Until _onGoTo7 replaces this, closing the chat means leaving early, and the quest isn't
        // done.
        next("EVENT_CLOSE_CHAT_DIALOG", &Self::StopGuide);
        // This tab is open already and can't be pressed.
        if (chatDialog()->getChanel() == privately) return _onGoTo4();
        constexpr int friendsTalkHere = 622;
        showChannel(privately, friendsTalkHere);
        next("EVENT_CHAT_PRIVATE_BTN_CLICK", &Self::_onGoTo4);
    }
    void _onGoTo4() {
        constexpr int whomToTalkTo = 623, ownBubble = 624, guildMeetsHere = 625;
        // Has to come before the other two bubbles, because it hides all of them and then fills
        // the first.
        showChannel(guild, guildMeetsHere);
        constexpr Point overNext{0, 184};
        _showMsg(gameText(whomToTalkTo), chatDialog()->getBtnFriendPos() + overNext, 1);
        _showMsg(gameText(ownBubble), chatDialog()->getBtnPrivatePaoPaoPos() + overButton, 2);
        next("EVENT_CHAT_GUILD_BTN_CLICK", &Self::_onGoTo6);
    }
    void _onGoTo6() {
        constexpr int everybodyHearsYou = 629;
        showChannel(world, everybodyHearsYou);
        next("EVENT_CHAT_WORLD_BTN_CLICK", &Self::_onGoTo7);
    }
    void _onGoTo7() {
        constexpr int chooseBubble = 630;
        _hideAllMsg();
        _showMsg(gameText(chooseBubble), chatDialog()->getNdPaoPaoPos() + overButton, 1);
        ShowArrowOnChatBtn([] { return chatDialog()->getBtnClosePos(); }, left);
        // The listener that breaks off the tour must go before the one that completes it is set,
        // or closing the chat would also count as leaving early.
        forget("EVENT_CLOSE_CHAT_DIALOG");
        forget(sceneGoes);  // it closes the chat, which ends the tour well
        next("EVENT_CLOSE_CHAT_DIALOG", &Self::_onGoTo8);
    }
    void _onGoTo8() {
        constexpr int chatTour = 124;
        // The guide is over and its listeners are gone before the quest is reported as done.
        StopGuide();
        quests()->SendFinishCondRequest(chatTour);
        quests()->SetQuestNodeComplete(chatTour);
    }

    // The bubble's place is worked out once, while the arrow keeps asking for the button's: a
    // button at (200, 300) puts the bubble at (300, 300).
    void showChannel(Channel channel, int text) {
        const Point button = chatDialog()->getChanelBtnPos(channel);
        say(text, button + Point{100, 0});
        ShowArrowOnChatBtn([channel] { return chatDialog()->getChanelBtnPos(channel); }, left);
    }
    void say(int text, Point place) {
        _hideAllMsg();
        _showMsg(gameText(text), place, 0);
    }
    // The index runs from 0 to 2. Bubble 0 belongs to `say`, and steps with more to tell add 1 and
    // 2 after it.
    void _showMsg(std::string_view text, Point place, size_t index) {
        cQuestChatWorldGuideMsg* const bubble = bubbles_[index];
        if (!bubble) return;
        bubble->setPosition(place);
        bubble->setData(text);
        bubble->setVisible(true);
    }
    void _hideAllMsg() {
        for (auto& bubble : bubbles_) {
            if (bubble) bubble->setVisible(false);
        }
    }

    const engine::Ref<engine::Node> messages_ = engine::Node::create();
    // The bubbles are children of messages_, which keeps them alive. These pointers are weak and
    // may be null, so each use checks them.
    engine::Weak<cQuestChatWorldGuideMsg> bubbles_[3];
};

// Leads to the first chat bubble in the shop.
class QuestChatBuyBubbleGuide : public BaseQuestGuide {
    using Self = QuestChatBuyBubbleGuide;

    void StartGuide() override {
        BaseQuestGuide::StartGuide();
        // As in the tour, each closing is heard with its number instead of the quest window's
        // alone.
        forget("closeDialog");
        hear("closeDialog", &Self::_onGoTo2);
    }
    void afterWindow() override {}

    void _onGoTo2(int dialog) {
        if (dialog != of(DialogType::QuestDialog)) return StopGuide();
        forget("closeDialog");
        ShowArrowOnChatBtn(placeOf(MainUIMgr::getUI(), &MainUI::getShopPos), downRight);
        next("clickBtnOk", &Self::_onGoTo3);
        next(sceneGoes, &Self::StopGuide);
        // Heard each time and not just once, because the shop itself may open and must be let
        // through, while any other window ends the guide.
        hear("openDialog", &Self::_onGoToOpenDlg);
    }
    void _onGoToOpenDlg(int dialog) {
        if (dialog != of(DialogType::ShopDialog)) StopGuide();
    }
    void _onGoTo3() {
        // From here on windows may open freely.
        forget("openDialog");
        constexpr int otherThanSpecials = 1;
        ShopMgr::GetInstance()->ShowDialogToggle(true, otherThanSpecials, 0, 0);
        constexpr Point besideCaption{-15, 0};
        // The offset is added only to a real place: (300, 200) becomes (285, 200), but (0, 0)
        // stays and still means that there is nothing to point at.
        ShowArrowOnChatBtn(placeOf(shop(), &ShopDialog::getMenuItem8Pos, besideCaption), left);
        next("EVENT_CHAT_SHOP_LIMITTIME_BTN_CLICK", &Self::_onGoTo4);
        // No number is given, so the closing of any window ends the guide, not just the shop's.
        next("closeDialog", &Self::StopGuide);
    }
    void _onGoTo4() {
        ShowArrowOnChatBtn(placeOf(shop(), &ShopDialog::getSubClassBubbleItem), left);
        next("EVENT_CHAT_SHOP_BUBBLE_BTN_CLICK", &Self::_onGoTo5);
    }
    void _onGoTo5() {
        ShowArrowOnChatBtn(placeOf(shop(), &ShopDialog::getBubble681001Item), up);
        // Pressing the bubble is the last step; the guide doesn't wait for a purchase.
        next("EVENT_CHAT_SHOP_BUBBLE_681001_BTN_CLICK", &Self::StopGuide);
    }

    static ShopDialog* shop() { return ShopMgr::GetInstance()->getShopDialog(); }
};

// Constructing this object enters both guides in the registry. A quest with arrow 21 in its table
// gets the tour, and one with 22 the way to the bubble.
const FactoryQuestGuide chatGuides{{21, guide<QuestChatWorldGuide>}, {22, guide<QuestChatBuyBubbleGuide>}};

}  // namespace
