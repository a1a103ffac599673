#pragma once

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
// to it reaches the town. What was typed stays until it is sent.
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
    int channel_ = ChatData::worldChat;
    bool isLeaving_ = false;  // while it slides out
};
