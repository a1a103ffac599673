/*
 * Keeps each player's chips, a list of item IDs with their numbers. A fetch copies the whole list
 * into its answer, while other code counts and adds through Chips, which works on the same stored
 * state. Each change is sent to the player at once.
 */
#include "server/Chips.h"

#include <algorithm>
#include <span>

#include "protocol/IDStorage.records.h"

using namespace PelkoProtocol;
using server::Call;
using server::Chips;

namespace server::chips {

constexpr int fetchAll = 1;

// Enough to discover the second place after a voyage.
void begin(ChipState& state) {
    state.astChip[state.wNumber++] = {.iItemID = 112001, .iItemNumber = 2};
}

template <class State>
auto find(State& state, int id) {
    // Entries from wNumber on are not in use.
    const std::span chips(state.astChip, state.wNumber);
    const auto chip = std::ranges::find(chips, id, &Item::iItemID);
    return chip == chips.end() ? nullptr : &*chip;
}

void all(Call& call, const IDStorage_Request&, IDStorage_Response& response) {
    const ChipState& state = call.player.state<ChipState>(begin);
    FetchIDStorageRsp& told = response.stResponseParam.stFetchIDStorageRsp;
    told.wNumber = state.wNumber;
    std::copy_n(state.astChip, state.wNumber, told.astIDStorageItem);
}

const Answer answers[] = {{fetchAll, all}};

}  // namespace server::chips

Chips::Chips(Call& call) : call_(call), state_(call.player.state<ChipState>(chips::begin)) {}

int Chips::count(int id) const {
    const Item* chip = chips::find(state_, id);
    // A chip that he never had counts as 0.
    return chip ? chip->iItemNumber : 0;
}

void Chips::add(int id, int by) {
    Item* chip = chips::find(state_, id);
    if (!chip) {
        // With a full list a new kind is dropped, and no notice goes out.
        if (state_.wNumber == std::size(state_.astChip)) return;
        chip = &state_.astChip[state_.wNumber++];
        *chip = {.iItemID = id};
    }
    chip->iItemNumber += by;

    IDStorage_Notify notice;
    notice.wNumber = 1;
    // Holds the new total, not the difference.
    notice.astIDStorageItem[0] = *chip;
    // Losses go without a red dot.
    notice.bIsNeedRedDot = by > 0;
    call_.tell(notice);
}
