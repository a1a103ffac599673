#pragma once

#include <vector>

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/GuildModule/GuildPackets.h"
#include "Classes/middle/headMgr/PeopleList.h"

class GuildTreeNotesItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildTreeNotesItem() : LayoutCell(layout) {}
    void setData(const notesInfo& note);

private:
    engine::Weak<engine::TextLabel> tf;
};

// The log of the money tree, or of red packets: a line each.
class GuildTreeNotesTableView : public PeopleList {
public:
    bool init(engine::Size size);
    void setData(std::vector<notesInfo> notes);

private:
    uint64_t playerAt(int row) override { return notes_[static_cast<size_t>(row)].uid; }
    int cellCount() override { return static_cast<int>(notes_.size()); }
    engine::TableCell* createCell() override { return engine::make<GuildTreeNotesItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<notesInfo> notes_;
};
