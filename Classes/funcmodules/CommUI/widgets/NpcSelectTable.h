#pragma once

#include <vector>

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// A resident who may join a crew. Locked ones can't, since all places are taken.
struct NpcItemData {
    int npcId = 0;
    bool isChosen = false, isLocked = false;
};

// Who goes along on a ship or plane, out of those who are free.
class Crew {
public:
    Crew() = default;
    Crew(int places, const std::vector<int>& free, const std::vector<int>& chosen = {});

    const std::vector<NpcItemData>& candidates() const { return candidates_; }
    const std::vector<int>& chosen() const { return chosen_; }  // in the order of choosing
    std::vector<int> chosenInListOrder() const;
    int count() const { return static_cast<int>(chosen_.size()); }
    int places() const { return places_; }
    // Takes a resident into the crew or out of it; false when that isn't possible.
    bool toggle(int npcId);

private:
    void update();

    std::vector<NpcItemData> candidates_;
    std::vector<int> chosen_;
    int places_ = 0;
};

// A resident in the grid in which a crew is picked.
class NpcSelectItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    NpcSelectItem() : LayoutCell(layout) {}
    void setData(const NpcItemData& npc);

private:
    engine::Weak<engine::Node> holder;  // the resident's picture stands in the middle of it
    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Node> iconShow, iconNew, iconSearch, mcLockBg;
    engine::Weak<engine::Sprite> picture_;
};

// The grid in which a crew is picked.
//     table_ = NpcSelectTable::createIn<NpcSelectTable>(holder, engine::Callback<>(this, &Dialog::update));
//     table_->setCrew(Crew(places, free, port.crew()));
//     ...
//     sendCrew(table_->crew().chosenInListOrder());
class NpcSelectTable : public ListLayer {
public:
    bool init(engine::Size size, engine::Callback<> changed);
    void setCrew(Crew crew);
    const Crew& crew() const { return crew_; }

private:
    int cellCount() override { return static_cast<int>(crew_.candidates().size()); }
    engine::TableCell* createCell() override { return engine::make<NpcSelectItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    Crew crew_;
    engine::Callback<> changed_;
};
