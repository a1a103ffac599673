#pragma once

#include "server/People.h"

namespace server {

int bottlesLeft(Call& call);                        // the bottles that the player may still fish today
void readBottle(Call& call, const Person& writer);  // what was in it comes into the chat

}  // namespace server
