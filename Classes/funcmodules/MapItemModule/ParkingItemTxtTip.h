#pragma once

#include "Classes/funcmodules/MapItemModule/ItemTip.h"

// Why something beside the town can't be used yet: a title and a few words, over the thing itself.
class ParkingItemTxtTip : public ItemTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static ParkingItemTxtTip* getInstance();

    void show(std::string_view title, std::string_view info) override;

private:
    engine::Weak<engine::NineSlice> panel;
    engine::Weak<engine::Label> tfTitle, tfInfo;
};
