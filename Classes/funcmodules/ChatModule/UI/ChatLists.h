#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/ChatModule/UI/ChatPaoPao.h"
#include "Classes/middle/headMgr/PeopleList.h"

// Lines as bubbles, the newest at the bottom. Whoever reads an older one goes on reading it while others come.
class ChatBubbleList : public PeopleList {
public:
    bool init(engine::Size size, ChatPaoPao::Style style);
    void showNewest() { goesToNewest_ = true; }  // with the next update

protected:
    void update(int rowsBefore);
    virtual ChatLine lineAt(int row) = 0;

private:
    uint64_t playerAt(int row) override { return lineAt(row).from; }
    engine::Size tableCellSizeForIndex(engine::TableView*, int row) override;
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;

    ChatPaoPao::Style style_ = ChatPaoPao::speaker;
    bool goesToNewest_ = true;
};

class ChatWorldTableView : public ChatBubbleList {
public:
    bool init(engine::Size size) { return ChatBubbleList::init(size, ChatPaoPao::speaker); }
    void update();

private:
    int cellCount() override;
    ChatLine lineAt(int row) override;

    int dropped_ = 0;  // what `ChatLines::dropped` said at the last update
};

// What was said with the partner who is chosen.
class ChatPrivateTableView : public ChatBubbleList {
public:
    bool init(engine::Size size) { return ChatBubbleList::init(size, ChatPaoPao::privateBubble); }
    void update();

private:
    int cellCount() override;
    ChatLine lineAt(int row) override;

    uint64_t partner_ = 0;
    int dropped_ = 0;
};

// With whom the player talks in private: a tab for each.
class ChatPrivateFriendItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ChatPrivateFriendItem() : LayoutCell(layout) {}
    void setData(uint64_t partner);

private:
    void pressSelect();
    void pressDel();

    engine::Weak<engine::Node> spSelectD, spSelectP;  // for a tab at rest, and for the chosen one
    engine::Weak<engine::Label> tfName;
    uint64_t partner_ = 0;
    PlayerFace face_;
};

class ChatPrivateFriendTableView : public PeopleList {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {120, 60}, .grid = false}); }
    void update();

private:
    uint64_t playerAt(int row) override;
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<ChatPrivateFriendItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
};
