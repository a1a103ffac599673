#pragma once

struct tagBuilding_Client;
struct tagShop_Client;

// Takes a good that is a building in hand and closes the shop; or tells the player why he can't have it.
void takeFromShop(const tagShop_Client& good);
// Takes a building in hand without a question. It is paid when it stands.
void takeInHand(const tagBuilding_Client& building);
