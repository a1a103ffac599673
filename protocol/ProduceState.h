#pragma once

namespace PelkoProtocol {

// What a building of the town does. The server's byte is taken over as it comes, so that others than these occur.
enum ProduceState : int {
    STATE_STANDING = 1,  // roads, decorations, miracles, the mansion

    STATE_NEW = 11,       // a production building, until the server tells its state
    STATE_BUILDING = 12,  // counting down
    STATE_WANTS_SUPPLY = 13,
    STATE_PRODUCING = 14,  // counting down
    STATE_OUTPUT_READY = 15,

    STATE_FIELD_SOWING = 0,  // between the tap and the server's answer
    STATE_FIELD_EMPTY = 21,
    STATE_FIELD_DRY = 22,
    STATE_FIELD_GROWING = 23,
    STATE_FIELD_RIPE = 24,

    STATE_TREE_DRY = 31,  // the guild's money tree too
    STATE_TREE_GROWING = 32,
    STATE_TREE_RIPE = 33,
};

// Nothing is under way that would be lost with the building.
constexpr bool isIdle(ProduceState state) {
    return state == STATE_STANDING || state == STATE_WANTS_SUPPLY || state == STATE_FIELD_EMPTY ||
           state == STATE_TREE_DRY;
}

// How friends help a production building.
enum HELPSTATE : int {
    HELP_NONE = 1,     // one may offer help while it produces
    HELP_OFFERED = 2,  // the owner has not answered yet
    HELP_ACCEPTED = 3,
};

}  // namespace PelkoProtocol
