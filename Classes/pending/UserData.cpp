/*
 * Defines the storage of the static user id, 0 at the start.
 */
#include "data/player/UserData.h"

uint64_t UserData::g_UserId = 0;
