#pragma once

struct tagBuilding_Client;
struct tagShop_Client;

// Takes a good that is a building in hand and closes the shop; or tells the player why he can't have it.
void takeFromShop(const tagShop_Client& good);
// Takes a building in hand without further checks. The player pays once he has put it down.
void takeInHand(const tagBuilding_Client& building);
