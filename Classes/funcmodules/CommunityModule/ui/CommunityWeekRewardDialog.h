/*
 * Declares the window of weekly rewards, its list and the card for one range of places. The window
 * creates the list in its holder, and the list hands each card one award from the configuration.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"

// A declaration is enough here, since the card takes the award by reference and only the source
// file reads its fields.
struct tagCommunityAward_Client;

class CommunityWeekRewardItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    CommunityWeekRewardItem() : LayoutCell(layout) {}
    void UpdateItem(const tagCommunityAward_Client& award);

private:
    engine::Weak<engine::Node> group1, group2, group3, icon1, icon2;
    engine::Weak<engine::Label> tf1, tf2, tfTitle;
    // Icons of the first and second reward, drawn into icon1 and icon2.
    ItemIcon first_, second_;
};

class CommunityWeekRewardTableView : public ListLayer {
public:
    bool init(engine::Size size);

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<CommunityWeekRewardItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
};

// What each place of the contest brings at the end of the week.
class CommunityWeekRewardDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CommunityWeekRewardDialog; }

protected:
    void _initUI() override;

private:
    engine::Weak<engine::Node> listHolder;
};
