/*
 * Declares the list that shows notes as lines of text, one cell for a note. The list tells
 * PeopleList which player stands in a row, and the cell looks that same player up by uid when it
 * is filled.
 */
#pragma once

#include <vector>

#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/GuildModule/GuildPackets.h"
#include "Classes/middle/headMgr/PeopleList.h"

class GuildTreeNotesItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildTreeNotesItem() : LayoutCell(layout) {}
    void setData(const notesInfo& note);

private:
    engine::Weak<engine::Label> tf;
};

// The log of the money tree, or of red packets: a line each.
class GuildTreeNotesTableView : public DataList<GuildTreeNotesItem, notesInfo, PeopleList> {
public:
    bool init(engine::Size size);
    // Takes the notes by value and moves them in, so the list owns its copy. They must be stored
    // before refresh(), which draws from data_.
    void setData(std::vector<notesInfo> notes) {
        data_ = std::move(notes);
        refresh();
    }

private:
    // The row must be within data_, as the index is not checked.
    uint64_t playerAt(int row) override { return data_[static_cast<size_t>(row)].uid; }
};
