/*
 * Declares the ranking window, its list and the cell for one guild. The window hands the list a
 * whole vector of rows, and the list passes each cell its row together with the index, from which
 * the cell derives its place.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/GuildModule/UI/out/GuildCard.h"

class GuildRankItemCell : public GuildCard {
public:
    static const LayoutBinding layout;
    GuildRankItemCell() : GuildCard(layout) {}
    // `index` counts from 0 for the best guild and must match the row's position in the ranking.
    void setData(const GuildRankData& row, int index);

private:
    engine::Weak<engine::Label> tfWeekAct, tfMemNum, number;
    engine::Weak<engine::Node> number1, number2, number3;
};

class GuildRankTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(std::vector<GuildRankData> rows);

private:
    int cellCount() override { return static_cast<int>(rows_.size()); }
    engine::TableCell* createCell() override { return engine::make<GuildRankItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // The list's own rows: cellCount and fillCell both read them, so they must change together
    // with a refresh, as in setData.
    std::vector<GuildRankData> rows_;
};

// The most active guilds, of the world and of the player's city.
class GuildRankDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildRankDialog; }

    // Redraws the list from guildData if `type` is the tab on show, and does nothing otherwise.
    void UpdateRankData(PelkoProtocol::GUILD_RANK_TYPE type);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void onBtnClose(engine::Node* sender) override;

private:
    void choose(PelkoProtocol::GUILD_RANK_TYPE type);
    void pressWorld() { choose(PelkoProtocol::GUILD_RANK_ALL); }
    void pressCity();
    void pressSearch();
    void pressMine();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> holder, bgWorldGroup, bgCityGroup;
    engine::Weak<engine::Button> btnMenuRank, btnLabelWorld, btnLabelCity, btnHelp;
    engine::Weak<GuildRankTableView> list_;
    // The tab on show. It is set through choose, which also switches the tabs and backgrounds to
    // match.
    PelkoProtocol::GUILD_RANK_TYPE type_ = PelkoProtocol::GUILD_RANK_ALL;
    bool asksForCity_ = true;  // the city's ranking is fetched when its tab is first chosen
};
