/*
 * Declares the medal list of a profile and its cell. The list can be filled and filtered in either
 * order, since both calls rebuild the rows from what is stored.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/MedalModule/Medals.h"
#include "engine/draw/Sprite.h"

// A short form of the medal's dialog: its look, a shortened description and a sign when the reward
// waits.
class MedalItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    MedalItem() : LayoutCell(layout) {}
    void setData(const Medal_Info& medal);

private:
    engine::Weak<engine::Sprite> bg0, bg1, bg2, bg3, mask0, mask1, mask2, mask3, iconEnabled;
    engine::Weak<engine::Node> iconHolder;
    engine::Weak<engine::Label> tfTitle, tfInfo;
};

// A profile's medals: complete ones first, since their reward waits; then claimed ones, then those under way.
class MedalTable : public ListLayer {
public:
    bool init(engine::Size size);

    void setData(const AllMedals& medals);
    void setShowTag(bool inProgress, bool completed, bool claimed);
    // Null past the end. The pointer leads into shown_, so it must not be kept over a call of
    // setData or setShowTag.
    const Medal_Info* getMedalByIndex(unsigned index) const;
    unsigned getAllShowMedalsSize() const { return static_cast<unsigned>(shown_.size()); }

    // How far it is scrolled, counted from its top.
    float getOffsetY() const;
    // Takes a value from getOffsetY, for example to restore the place after a reload.
    void setOffsetY(float offset);

private:
    void fill();
    int cellCount() override { return static_cast<int>(shown_.size()); }
    engine::TableCell* createCell() override { return engine::make<MedalItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    // The full lists, kept so that a tag can be switched back on without a new fetch.
    AllMedals medals_;
    std::vector<Medal_Info> shown_;
    bool showsRunning_ = true, showsCompleted_ = true, showsClaimed_ = true;
};
