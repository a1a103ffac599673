#pragma once

#include <functional>
#include <optional>
#include <string>

#include "Classes/funcmodules/CommUI/quantity/QuantityDialog.h"

// What the player chooses from, and what happens with his number. What isn't set stays as the layout has it; a
// title that is set to nothing hides its number, too.
struct QuantityChoice {
    int itemId = 0;
    int count = 0;  // how many there are to choose from
    int step = 1;   // of the slider, in items
    std::string name;
    std::string picture;       // instead of the item's
    std::optional<int> value;  // of one: experience, unless the titles say otherwise
    std::optional<int> stock;  // told instead of the count
    std::optional<std::string> stockTitle, valueTitle, totalTitle;
    int deed = 0;                          // the text that names it on the button
    std::function<void(int number)> take;  // without it, the button does nothing
    bool staysOpen = false;
};

// Asks how many:
//     NumberSelectDialog::choose({.itemId = seeds, .count = 20, .name = "Wheat", .take = [](int number) { ... }});
class NumberSelectDialog : public QuantityDialog {
public:
    static NumberSelectDialog* GetInstance();  // one for all modules
    static void choose(QuantityChoice choice);
    DialogType GetDialogType() override { return DialogType::NumberSelectDialog; }

    engine::Point getConfirmBtnPos();  // where the tutorial points; 0 when there is nothing to press

protected:
    void _beforeShow() override;
    void _updateSalePrice() override;
    void _onPressSale(engine::Node* sender, unsigned event) override;

private:
    int chosen() const;

    QuantityChoice choice_;
};
