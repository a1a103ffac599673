#pragma once

// What this device remembers of the player's draws.
namespace drawNotes {

// How often the player has drawn at one lottery today.
int drawsToday(int lotteryId);
void countDraws(int lotteryId, int draws);

// A super mayor may skip some pauses of the daily draw.
int skipsLeft();
void takeSkip();

// Whether missing hammers are paid in diamonds without a question.
bool paysWithDiamonds();
void setPaysWithDiamonds(bool pays);

}  // namespace drawNotes
