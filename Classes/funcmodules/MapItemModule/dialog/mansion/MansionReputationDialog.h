/*
 * Declares the prestige page, its two lists and their cells. Each list keeps its own copy of the
 * data, and fillCell passes one row of it to a cell, so a cell can be filled anew for another row
 * at any time. The dialog owns the counts and the chosen level and pushes both into the lists; the
 * lists never change them by themselves. The cells hold their widgets weakly, as these belong to
 * the layout's tree.
 */
#pragma once

#include <map>

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/CommUI/itempage/NewItemPage.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionPage.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Sprite.h"
#include "protocol/town/Building.records.h"

// --- The levels, one below the other.

struct tagMansionSubMenuData {
    // The level's id in the config table, which also picks the icon and comes back when the row is
    // touched.
    int level = 0;
    bool isSelected = false;
};

class MansionReputationSubMenuItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    MansionReputationSubMenuItem() : LayoutCell(layout) {}
    void setData(const tagMansionSubMenuData& data);

private:
    void _pressIcon() {}  // the list takes the touch

    engine::Weak<engine::Button> subMenu;
    engine::Weak<engine::Node> subMenuIconHolder;
    engine::Weak<engine::Sprite> iconMessageNew;
};

// The list of levels. A touch isn't handled in the cell but here, by row, and then goes to the
// dialog, which sends back a new set of rows with the selection moved.
class MansionReputationSubMenu : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(std::vector<tagMansionSubMenuData> levels, bool keepScroll);

private:
    int cellCount() override { return static_cast<int>(levels_.size()); }
    engine::TableCell* createCell() override { return engine::make<MansionReputationSubMenuItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    std::vector<tagMansionSubMenuData> levels_;
};

// --- What a level's prestige points buy.

class MansionReputationItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    MansionReputationItem() : LayoutCell(layout) {}
    bool init();
    // buyEnabled is the list's answer for the whole level. The card may still disable its button
    // when the exchange's own limit is used up.
    void setData(uint32_t exchangeId, int count, bool buyEnabled);  // `count`: how often he has bought it

private:
    void showTimeLeft();
    void _pressBuy();

    engine::Weak<engine::Label> tfName, tfLeftTime, tfNeeds;
    engine::Weak<engine::Node> contentHolder;
    engine::Weak<engine::Button> btnBuy;
    engine::Weak<engine::Label> tfCosume, tfCount;
    engine::Weak<NewItemPage> page_;
    // Stays 0 until the first setData. The timer and the buy button look the row up by it each
    // time, so it must always name the exchange on show.
    uint32_t exchangeId_ = 0;
};

class MansionReputationTable : public ListLayer {
public:
    // Pairs an exchange with its count at the time of filling. A later change in the dialog's
    // counts_ reaches the list only through setData.
    struct Entry {
        uint32_t exchangeId = 0;
        int count = 0;
    };
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {310, 465}, .grid = false}); }
    void setData(std::vector<Entry> entries, bool buyEnabled);
    void setBuyEnabled(bool buyEnabled);  // the list stays where it was scrolled to

private:
    int cellCount() override { return static_cast<int>(entries_.size()); }
    engine::TableCell* createCell() override { return engine::make<MansionReputationItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<Entry> entries_;
    // One value for all rows, because a list shows the items of a single level.
    bool buyEnabled_ = true;
};

// The mansion's prestige: its level, and what its points buy on each.
class MansionReputationDialog : public MansionPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MansionReputationDialog; }
    MansionReputationDialog() : MansionPage(Tab::reputation) {}

    // With resetPage the lists go back to level 1; without it only the prestige display changes.
    void updateDialog(bool resetPage);
    void updataSecondMenuShow(int level);
    // Stores one count, and redraws only when refresh is true.
    void UpdateOneItemCount(uint32_t exchangeId, int count, bool refresh);
    void freshData(const PelkoProtocol::PrestigeExchangeTimeRsp& answer);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void refresh(bool) override;

private:
    // Worked out from the player's prestige at each call and not kept, so it can't fall behind a
    // change.
    static int currentLevel();
    void _freshSetData(int page, bool keepScroll);
    void _pressHelp();
    void updateGuide();

    engine::Weak<engine::ColourLayer> subMenuHolder;
    engine::Weak<engine::Sprite> leveSpr, progress_bg, progress_fill;
    engine::Weak<engine::Label> bmfPercent, bmfPoint;
    engine::Weak<engine::Node> contentHolder;
    engine::Weak<MansionReputationSubMenu> menu_;
    engine::Weak<MansionReputationTable> table_;
    std::map<uint32_t, int> counts_;  // how often he has bought each exchange
    // The level whose items are on show, which needn't be one the player has reached.
    int page_ = 1;
};
