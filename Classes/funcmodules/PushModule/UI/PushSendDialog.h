/*
 * Declares the window that picks the receivers of a message, and its list of friends. The list
 * keeps its own copies of the friends' records, while the ticks are in PushMgr. The window only
 * remembers which kind is being sent.
 */
#pragma once

#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/FriendsModule/friendInfo.h"
#include "Classes/middle/headMgr/PeopleList.h"

// Friends to tick.
class PushSendTableView : public PeopleList {
public:
    bool init(engine::Size size) { return PeopleList::init(size, {.cell = {140, 162}}); }
    void setData(std::vector<friendInfo> friends);

protected:
    // Tells the base class whose row this is; the row must be below cellCount, as there is no
    // check.
    uint64_t playerAt(int row) override { return friends_[static_cast<size_t>(row)].uid; }

private:
    int cellCount() override { return static_cast<int>(friends_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    std::vector<friendInfo> friends_;
};

// To whom a message goes.
class PushSendDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PushSendDialog; }

    // Call it before the window is shown: _beforeShow reads the kind once, and a later change
    // wouldn't renew the description or the ticks.
    void SetPushID(int pushId) { pushId_ = pushId; }
    void RefreshDialog();  // called when the ticks have changed

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    void pressRepick();
    void pressSend();

    engine::Weak<engine::Node> listRect, tip, labelAll, labelMan, labelWoman, menuMore, btnFilter;
    engine::Weak<engine::Label> tfInfo, selectNumber;
    engine::Weak<PushSendTableView> list_;
    int pushId_ = 0;
};
