#pragma once

#include <ranges>

#include "data/Table.h"
#include "data/tables/Social.records.h"

// Backgrounds and their effects. Those of the display stand have ids of their own.
class BackgroundConfigData {
public:
    int Load() { return tables::load(backgrounds_); }

    // A background of the town; null for those of the display stand.
    const tagBackground_Client* GetBackgroundById(int id) const {
        return isOfDisplayStand(id) ? nullptr : backgrounds_.find(id);
    }
    const tagBackground_Client* getDisplayBGByID(int id) const {
        return isOfDisplayStand(id) ? backgrounds_.find(id) : nullptr;
    }
    const tagBackground_Client* getBackgroundByIDInAll(int id) const { return backgrounds_.find(id); }
    auto getDisplayBgData() const {
        return backgrounds_.byKey() | std::views::filter([](const tagBackground_Client& background) {
                   return isOfDisplayStand(background.dwID);
               });
    }

private:
    static bool isOfDisplayStand(int id) {
        return (id >= 922000 && id <= 923000) || (id >= 924000 && id <= 925000);
    }

    tables::Table<tagBackground_Client> backgrounds_;
};
