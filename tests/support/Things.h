#pragma once

// Rows of the game's tables that tests call by name: goods, then what stands in a town.
inline constexpr int wheat = 211001, corn = 211002, apple = 212001, flour = 213001, bread = 213002;
inline constexpr int wheatCrop = 520001, millId = 530001, cobbles = 540001, cottage = 540101, fountain = 540201,
                     fieldId = 560001;
