#pragma once

#include "engine/draw/Label.h"

// How often the player may still dance today, and the sale of more.
namespace DanceTimes {

bool isForSale();
int price();  // of the next one, in diamonds
void buyOne();
// `buy` shows while more is for sale, `soldOut` afterwards.
void show(engine::Label* times, engine::Label* price, engine::Node* buy, engine::Node* soldOut);

}  // namespace DanceTimes
