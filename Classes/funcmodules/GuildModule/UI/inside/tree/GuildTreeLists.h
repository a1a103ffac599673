/*
 * Declares the log of the guild's tree and the window listing its levels, each a dialog around a
 * list. The log can change while the game runs, so its dialog keeps a reference to its list and
 * has a method to fill it again. The list of levels is filled at creation and needs neither.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/GuildModule/UI/inside/tree/GuildTreeNotesTableView.h"
#include "data/tables/Guilds.records.h"
#include "engine/draw/Label.h"

// Who has watered the tree today, and who has taken what from it.
class GuildTreeNotesDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildTreeNotesDialog; }
    // Public so that it can also be called from outside when notes arrive, besides the call before
    // showing. It needs _initUI() to have made notes_.
    void showNotes();

private:
    void _initUI() override;
    void _beforeShow() override;
    void fetchAnew() override;

    engine::Weak<engine::Node> holder, defaultGroup;
    // Weak, so it does not keep the list alive; the list is created inside holder.
    engine::Weak<GuildTreeNotesTableView> notes_;
};

// What the tree bears at a level.
class GuildHongBaoItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildHongBaoItem() : LayoutCell(layout) {}
    void setData(const tagGuildTreeExp_Client& level);

private:
    engine::Weak<engine::Label> tfName, tfGrownValue, tfNumber, tfDiamond, tfGold;
};

// Keeps no data of its own: both the count and the rows are read from the config table when asked
// for.
class GuildHongBaoTableView : public ListLayer {
public:
    bool init(engine::Size size);

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<GuildHongBaoItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
};

class GuildHongBaoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildHongBaoDialog; }

private:
    void _initUI() override;

    // Used once, in _initUI(), as the place where the list is created.
    engine::Weak<engine::Node> listHolder;
};
