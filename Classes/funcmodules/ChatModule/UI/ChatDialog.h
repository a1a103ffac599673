#pragma once

#include <map>

#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "Classes/funcmodules/ChatModule/ChatData.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

namespace engine {
class TextField;
}

class ChatPrivateFriendTableView;
class ChatPrivateTableView;
class ChatWorldTableView;
class GuildChatTableView;

// The chat: private, guild and world behind three tabs. It lies beside the HUD, below all windows, and a tap next
// to it reaches the town. What was typed stays in its talk until it is sent.
class ChatDialog : public AbstractPanel {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    ChatDialog();

    static engine::Node* hudOfScene();  // null where there is none
    void showDialog(int channel);       // ChatData::Channel; does nothing where there is no HUD
    bool isShowing() override;
    void forget();  // before another player's login
    void fetch() override;

    void setChanel(int channel);
    int getChanel() const { return channel_; }
    void updateDialog();
    void updateNew();
    void updatePaoPao();
    void GuildUpdateChatList(bool keepOffset);
    void appendTextField(std::string_view text);
    void lineLeft();  // the server has accepted the line: takes it out of the field
    void speakersCame();

    // For the guide, on the screen.
    engine::Point getChanelBtnPos(int channel);
    engine::Point getBtnFriendPos() { return middleOf(btnFriend); }
    engine::Point getBtnPrivatePaoPaoPos() { return middleOf(btnPrivatePaoPao); }
    engine::Point getNdPaoPaoPos() { return middleOf(ndPaoPao); }
    engine::Point getBtnClosePos() { return middleOf(btnClose); }

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;
    void _aniIn() override;
    void _aniOut() override;
    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch* touch) override;  // what lies behind the panel hears no finger there

private:
    static engine::Point middleOf(const engine::Node* node);
    void closeAtOnce(engine::Object* = nullptr);
    void inEnd();
    void quitAniEnd();
    void openChanel(int channel, const char* event);
    void showNoticeSwitch();
    void changeTalk();

    // The line stays in the field until the server has accepted it, so that a refused one isn't lost.
    void sendToWorld(const std::string& text);
    void sendToPartner(const std::string& text);
    void buySpeaker(int speaker, const std::string& text);
    void speak(const std::string& text);

    void pressSend();
    void pressTextField();
    void pressPaoPao();
    void pressPrivatePaoPao();
    void pressEmotion();
    void pressVoice();
    void pressFriend();
    void pressChanelPrivate();
    void pressChanelGuild();
    void pressChanelWorld();
    void pressOpenGuild();
    void pressCheck();
    void pressClose() { show(false); }

    engine::Weak<engine::Sprite> spPaoPao;
    engine::Weak<engine::Label> tfPaoPaoNum;
    engine::Weak<engine::Button> btnChanelPrivate, btnChanelGuild, btnChanelWorld;
    engine::Weak<engine::Node> iconPrivateNew, iconGuildNew, iconWorldNew;
    engine::Weak<engine::Node> lyTextField, lyDown, ndPaoPao, lyGuildDefaultGroup;
    engine::Weak<engine::Node> lyChanelPrivate, lyChanelGuild, lyChanelWorld, lyChanelPrivateFriend;
    engine::Weak<engine::Node> btnVoice, btnFriend, btnPrivatePaoPao, btnClose, btnCheck0, btnCheck1, panel;

    engine::Weak<ChatPrivateTableView> private_;
    engine::Weak<ChatWorldTableView> world_;
    engine::Weak<ChatPrivateFriendTableView> partners_;
    engine::Weak<GuildChatTableView> guild_;
    engine::Weak<engine::TextField> field_;
    struct {
        std::string text;
        PelkoProtocol::SpeakerInfo speaker;  // as it was before; without an id for a line that isn't to the world
    } sent_;                                 // the line that is on its way to the server
    int channel_ = ChatData::worldChat;
    using Talk = std::pair<int, uint64_t>;  // a channel, and the partner in private
    Talk talk_;
    std::map<Talk, std::string> halfLines_;
    bool isLeaving_ = false;  // while it slides out
};
