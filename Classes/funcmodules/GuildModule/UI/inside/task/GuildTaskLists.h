/*
 * Provides the parts that the guild's task window is put together from: two lists with their
 * cells, and the mark that is placed on the player's bar. Each list owns a vector that its setters
 * replace, and cellCount and fillCell read it by row. The cells and the mark are plain views: they
 * get their values through setData and may be filled again with others.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/GuildModule/GuildTasks.records.h"
#include "data/tables/Guilds.records.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"
#include "protocol/Items.records.h"

// A task in the column beside the one that is shown.
class GuildTaskItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildTaskItemCell() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::GuildTaskOneInfo& task, bool isShown);

private:
    void pressTask();

    // An id and no pointer, since the guild's list of tasks may change while the cell is on show.
    int taskId_ = 0;
    engine::Weak<engine::Node> menuIconHolder;
    engine::Weak<engine::Button> btnMenu;
    ItemIcon icon_;
};

class GuildTaskTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(std::vector<PelkoProtocol::GuildTaskOneInfo> tasks);

private:
    int cellCount() override { return static_cast<int>(tasks_.size()); }
    engine::TableCell* createCell() override { return engine::make<GuildTaskItemCell>(); }
    // row must be below cellCount(), as the vector is indexed without a check.
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<PelkoProtocol::GuildTaskOneInfo> tasks_;
};

// What a stage brings, a picture and a number each.
class GuildAwardItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildAwardItem() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::Item& award);

private:
    engine::Weak<engine::Node> iconHolder;
    engine::Weak<engine::Label> tfNumber;
    ItemIcon icon_;
};

class GuildAwardTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {182, 64}, .grid = false}); }
    // This and setPersonAwardData each replace all rows, so one table shows either the guild's
    // awards or a player's, not both together.
    void setAllAwardData(const tagGuildTaskAllAward_Client& stage);
    void setPersonAwardData(const tagGuildTaskPersonAward_Client& stage);

private:
    int cellCount() override { return static_cast<int>(awards_.size()); }
    engine::TableCell* createCell() override { return engine::make<GuildAwardItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // Items as well as gains of the guild, which travel under ids of their own.
    std::vector<PelkoProtocol::Item> awards_;
};

// The mark of a stage on the player's bar: a tap tells what it takes and brings.
class GuildBarPointItem : public engine::Node, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    // Must have succeeded before setData, which uses the buttons of the layout.
    bool init();
    void setData(bool isClaimed, int taskId, int stage);

private:
    void pressPoint(engine::Node* sender, unsigned event);

    // Together the key to the stage's row in the config table, read at the tap. Stages count from
    // 1.
    int taskId_ = 0, stage_ = 0;
    engine::Weak<engine::Button> btnPointOn, btnPointOff;
};
