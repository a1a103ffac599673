/*
 * Declares the window for choosing a guild's set of titles, the list inside it and the cell for
 * one set. The window fills the list before it is shown, the list hands a TitleSet to each cell,
 * and the cells report presses through a callback. Id 0 stands for the guild's own set throughout,
 * so it is a valid choice and not a sign of none.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"

struct tagGuildTitle_Client;

constexpr int guildTitles = 6;  // from the master to the newest

// Names for all members: a ready set, or the guild's own.
struct TitleSet {
    int id = 0;  // 0: its own
    std::vector<std::string> names;

    // A ready set can be chosen by its id alone; the own set needs at least one name.
    bool canBeChosen() const { return id || !names.empty(); }
};

class GuildTitleItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildTitleItem() : LayoutCell(layout) {}
    void setData(const TitleSet& set, bool isChosen);
    // Called for the set whose button is pressed.
    void whenSelected(std::function<void()> selected) { selected_ = std::move(selected); }

private:
    void _onSelect();
    void _onCustom();
    void showPicture(int set);

    engine::Weak<engine::Node> customLayer, settingBg, iconSelect, iconHolder;
    engine::Weak<engine::Button> btnSelect;
    engine::Weak<engine::Label> tfName1, tfName2, tfName3, tfName4, tfName5, tfName6;
    // Empty until whenSelected() is called, and _onSelect() calls it without a check, so
    // fillCell() has to set it before a press can come.
    std::function<void()> selected_;
};

class GuildTitleTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData();  // as the guild has them
    // The marked set, which may differ from the guild's present one until the server is asked.
    int getChooseItemId() const { return chosen_; }

private:
    int cellCount() override { return static_cast<int>(sets_.size()); }
    engine::TableCell* createCell() override { return engine::make<GuildTitleItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell*, int row) override { choose(row); }
    void choose(int row);

    std::vector<TitleSet> sets_;
    // -1 before setData() has run, since 0 already means the own set.
    int chosen_ = -1;
};

// What the members are called. Their master chooses it.
class GuildTitleDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildTitleDialog; }

    // Needs list_, which _initUI() creates.
    void setData() { list_->setData(); }

protected:
    void _initUI() override;
    // Reads the sets and the guild's present id again, so a mark that was moved but not confirmed
    // is dropped.
    void _beforeShow() override { setData(); }

private:
    void _onOK();
    void _pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> itemHolder, btnHelp;
    engine::Weak<GuildTitleTableView> list_;
};
