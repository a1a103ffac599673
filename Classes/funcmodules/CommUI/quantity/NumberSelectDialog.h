#pragma once

#include <optional>

#include "Classes/funcmodules/CommUI/quantity/QuantityDialog.h"
#include "protocol/Items.records.h"

// What the chosen number is for. It decides what the dialog tells and what its button does.
enum NumberSelectPurpose {
    SELECT_CAR_PARTS = 1,       // for a car's experience
    SELECT_SHIP_PARTS = 2,      // for a ship's
    SELECT_GUILD_MATERIAL = 3,  // for a guild task
    SELECT_SHOP_PURCHASE = 4,
    SELECT_GUILD_REWARD_TASK = 5,  // extra: the task
    SELECT_PLANE_PARTS = 6,        // for a plane's experience
    SELECT_BUILDINGS = 7,          // from the bag, to compose another one
    SELECT_TOUR_GOODS = 8,         // extra: the flight. The window stays open
};

// Each module keeps one of its own:
//     dialog->purpose = SELECT_GUILD_REWARD_TASK;
//     dialog->setData({itemId, count}, taskId);
//     dialog->show(true);
class NumberSelectDialog : public QuantityDialog {
public:
    DialogType GetDialogType() override { return DialogType::NumberSelectDialog; }

    NumberSelectPurpose purpose{};
    uint32_t step = 1;  // how many items a step of the slider is

    void setData(const PelkoProtocol::AcceInfo& item, int extra);
    engine::Point getConfirmBtnPos();  // where the tutorial points; 0 when there is nothing to press

protected:
    void _beforeShow() override;
    void _beforeClose() override;
    void _updateSalePrice() override;
    void _onPressSale(engine::Node* sender, unsigned event) override;

private:
    struct Goods {
        std::string name;
        std::optional<int> value;  // of one
    };
    std::optional<Goods> goods() const;  // nothing when the tables don't know the item
    int itemId() const { return static_cast<int>(item_.dwAcceID); }
    int chosen() const;
    void showTitles();
    void buy(int number);
    void load(int number);

    PelkoProtocol::AcceInfo item_;
    int extra_ = 0;
};
