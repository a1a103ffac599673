#pragma once

#include "server/People.h"

namespace server {

void writeToPlayer(Call& call, const Person& person, std::string_view text);  // a private message from that person
void endTalk(Call& call);  // at a new start: who then opens the chat gets everybody talking
// Whether the player has such a bubble to write in, or the thing in his warehouse that brings it.
bool hasBubbleFrom(Call& call, int prop);

}  // namespace server
