/*
 * Declares the hangar page, whose contents are redrawn whole or in part from the shared hangar
 * data. A caller that already has fresh data says so before opening.
 */
#pragma once

#include "Classes/funcmodules/CommUI/widgets/GradeFilter.h"
#include "Classes/funcmodules/PlaneModule/UI/AirportPage.h"
#include "Classes/funcmodules/PlaneModule/UI/Hangar/HangarTable.h"

// The player's planes and plane parts.
class HangarDialog : public AirportPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::HangarDialog; }
    HangarDialog();

    void setFresh(bool isFresh) { isFresh_ = isFresh; }  // for the next opening: nothing is fetched

    // Show anew what has changed.
    void updateDialog();
    // Redraws the number of planes, the room and the price of more room, leaving the list alone.
    void updateCapacity();
    void updateParkingTimes();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;

private:
    // Lists what the chosen grade lets through; also called by the filter.
    void showEntries();
    void pressAddTimes();
    void pressAddCapacity();

    engine::Weak<engine::Node> holder, defaultGroup;
    engine::Weak<engine::Label> tfTimes, tfTimesAddMoney, tfSize, tfSizeAddMoney;
    engine::Weak<engine::Button> btnAdd, btnAddCapacity;
    engine::Weak<HangarTableView> list_;
    // Made together with the page, since the layout places it as a widget. A Ref keeps it alive,
    // unlike the Weak members around it.
    engine::Ref<GradeFilter> filter_ = new GradeFilter;
    bool isFresh_ = false;
};
