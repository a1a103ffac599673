/*
 * Shows the emotions in a scrolling grid and adds the code of a tapped one to the chat panel's
 * text field. Nothing is sent from here: the code becomes part of the typed line and leaves with
 * it.
 */
#include "Classes/funcmodules/ChatModule/UI/ChatEmotionDialog.h"

#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"
#include "Classes/funcmodules/CommUI/widgets/UIChatText.h"
#include "engine/core/Format.h"

namespace {

class ChatEmotionItem : public engine::TableCell {
public:
    bool init() {
        // Anchored at its corner, so the picture starts at the cell's origin.
        picture->setAnchor({0, 0});
        addChild(picture);
        return TableCell::init();
    }
    const engine::Ref<engine::Sprite> picture = engine::Sprite::create();
};

// All emotions in a grid. They are numbered from 1 without a gap.
class ChatEmotionTableView : public ListLayer {
public:
    bool init(engine::Size size) {
        return ListLayer::init(size, {.cell = {56, 56}, .direction = engine::Direction::vertical});
    }

private:
    int cellCount() override { return static_cast<int>(UIChatText::mapEmotion().size()); }
    engine::TableCell* createCell() override { return engine::make<ChatEmotionItem>(); }
    void fillCell(engine::TableCell* cell, int row) override {
        // Rows count from 0, so row 0 shows emotion 1. Only the frame changes when a cell is
        // filled; the sprite stays.
        static_cast<ChatEmotionItem*>(cell)->picture->setFrame(UIChatText::GetEmotionFrame(row + 1));
    }
    void cellTouched(engine::TableCell*, int row) override {
        // The fifth cell, row 4, appends {5}. The window stays open, so several can be picked in
        // turn.
        chat()->getChatDialog()->appendTextField(engine::formatText("{%d}", {row + 1}));
    }
};

}  // namespace

const LayoutBinding ChatEmotionDialog::layout{"panelChatEmotionLayer",
                                              "UI/Panel/panelChat/panelChatEmotion.ccbi",
                                              {member<&ChatEmotionDialog::lyHolder>("lyHolder")},
                                              {button<&ChatEmotionDialog::pressBg>("pressBg")},
                                              &AbstractDialog::layout};

void ChatEmotionDialog::_initUI() {
    AbstractDialog::_initUI();
    ListLayer::createIn<ChatEmotionTableView>(lyHolder)->reload();
}
