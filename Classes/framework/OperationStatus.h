#pragma once

// What the player is doing; one value for the whole process, kept by `LayerManager`.
enum EnumOperationStatus {
    OPERATION_NORMAL = 1,
    OPERATION_EDIT_ITEM = 2,  // one item at a time, after a long press
    OPERATION_PLACE_FROM_SHOP = 4,
    OPERATION_PLACE_FROM_BAG = 5,
    OPERATION_EDIT_MANY = 6,  // the edit bar's check box is set
    OPERATION_CHANGE_BACKGROUND = 7,
    OPERATION_GUILD = 8,
    OPERATION_DISPLAY_STAND = 9,
    OPERATION_LAYOUT_SAVE = 10,  // the saved-layout bar
    OPERATION_LAYOUT_PLACE = 11,
    OPERATION_MALL = 12,
    OPERATION_MALL_MOVE = 13,
    OPERATION_MALL_PLACE_FROM_SHOP = 14,
    OPERATION_MALL_PLACE_FROM_BAG = 16,
};
