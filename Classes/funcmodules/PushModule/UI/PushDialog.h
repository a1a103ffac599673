/*
 * Declares the window of sendable messages and the list inside it. The window chooses the rows and
 * passes them to setData; the list then makes a cell for a row and fills it from the same vector.
 * Numbers that change while it is open aren't kept here, but are read from PushMgr on each
 * refresh.
 */
#pragma once

#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"

struct tagPush_Client;

// The messages that the player can send to friends, side by side.
class PushTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {246, 296}, .grid = false}); }
    void setData(std::vector<const tagPush_Client*> kinds);

private:
    int cellCount() override { return static_cast<int>(kinds_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;

    // Points at rows of the push table without owning them, so that table must outlive the list's
    // use of them.
    std::vector<const tagPush_Client*> kinds_;
};

class PushDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PushDialog; }

    void RefreshDialog();  // called when the numbers have changed

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void _beforeClose() override;

private:
    void pressManage();

    engine::Weak<engine::Label> tfLeftNumber;
    engine::Weak<engine::Node> holder;
    engine::Weak<PushTableView> list_;
};
