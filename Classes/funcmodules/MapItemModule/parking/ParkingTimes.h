#pragma once

// How often the player may still park with friends today, and the sale of more.
namespace ParkingTimes {

int price();  // of the next one, in diamonds; 0 when no more are for sale
void buyOne();
// Buys one more parking, and with it parks a car in a lot of the town on screen.
void buyToPark(int carIndex, int lot);

}  // namespace ParkingTimes
