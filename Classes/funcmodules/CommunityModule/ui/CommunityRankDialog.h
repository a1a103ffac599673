/*
 * Declares the ranking window, its list and the list's row. The window passes a kind to the list,
 * the list fetches the matching rows from the manager, and each row gets one player's record and
 * place.
 */
#pragma once

#include <span>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/funcmodules/CommunityModule/Community.records.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/RankRow.h"

class CommunityRankItem : public RankRow {
public:
    static const LayoutBinding layout;
    CommunityRankItem() : RankRow(layout) {}
    void setData(const PelkoProtocol::CommunityRankInfo& player, int place);

private:
    void pressVisit() override;
};

class CommunityRankTableView : public PeopleList {
public:
    bool init(engine::Size size);
    void setData(int kind);  // COMMUNITY_RANK_TYPE

private:
    // Asked from the manager again at each call, so the count, the player's ID and the cell
    // contents all follow kind_.
    std::span<const PelkoProtocol::CommunityRankInfo> rows() const;
    uint64_t playerAt(int row) override { return rows()[static_cast<size_t>(row)].ullUid; }
    int cellCount() override { return static_cast<int>(rows().size()); }
    engine::TableCell* createCell() override { return engine::make<CommunityRankItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    int kind_ = 0;
};

// Who has most votes, among women and among men.
class CommunityRankDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CommunityRankDialog; }

    void rankDataCame(int kind);  // shows it, unless the other tab is open by now
    // Shows the given kind without checking which tab is open; an answer should go through
    // rankDataCame.
    void UpdateRankData(int kind);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    int openKind() const;
    void pressMenu(engine::Node* sender);

    engine::Weak<engine::MenuItem> menuFemale, menuMale;
    engine::Weak<engine::Node> listRect, barFemale, barMale, defaultIcon, infoBg;
    engine::Weak<CommunityRankTableView> list_;
    Tabs tabs_;
    // True from each showing until the first press on the men's tab, which then sends a request
    // instead of showing rows.
    bool firstMaleOpen_ = true;
};
