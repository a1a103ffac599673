/*
 * Declares the two log windows, which differ in their layout, their dialog type and the flag they
 * give to a common base. The base draws and fetches for both; which log that is depends on the
 * town shown, not on the flag.
 */
#pragma once

#include "Classes/funcmodules/WishlistModule/ui/WishPage.h"

class WishRecordTableView;

// Who has fulfilled which wish of a pool.
class WishPoolRecordBaseDialog : public WishPage {
public:
    static const LayoutBinding layout;  // what both have
    void refresh() override;

protected:
    // Marks the log's tab as the current one. The flag is kept a second time because WishPage's
    // own is private, and the table needs it.
    explicit WishPoolRecordBaseDialog(bool isVisit) : WishPage(Tab::log, isVisit), isVisit_(isVisit) {}
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    engine::Weak<engine::Node> contentHolder, noWishes;
    // Made in _initUI, so refresh mustn't be called before that.
    engine::Weak<WishRecordTableView> list_;
    const bool isVisit_;
};

class WishPoolRecordOfMineDialog : public WishPoolRecordBaseDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::WishPoolRecordOfMineDialog; }
    WishPoolRecordOfMineDialog() : WishPoolRecordBaseDialog(false) {}
};

// The log of the friend whose town is shown.
class WishPoolRecordOfFriendDialog : public WishPoolRecordBaseDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::WishPoolRecordOfFriendDialog; }
    WishPoolRecordOfFriendDialog() : WishPoolRecordBaseDialog(true) {}
};
