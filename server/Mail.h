#pragma once

#include <vector>

#include "Classes/funcmodules/MailModule/Mail.records.h"
#include "data/tables/Common.records.h"
#include "server/Answer.h"

namespace server {

// What letters are about, as their table numbers them. The game lists what the kinds 9, 12, 278, 282, 283 and
// 285 to 294 have brought today. Players may still have older letters, whose kinds were 1, 3, 4, 21, 22 and 23.
enum class MailKind : uint16_t {
    townHall = 9,
    present = 12,
    danceInvitation = 20,
    guildLevel = 278,
    earnedAway = 282,
    newLevel = 283,  // brings a car, ship or plane
    thanksForHelp = 285,
    thanksForCar = 286,
    welcome = 287,
    guildTask = 288,
    contestPrize = 289,
    leftBehind = 290,
    thanksForSpeed = 291,
    thanksForComing = 292,
    thanksForFineCar = 293,
    thanksForPrettyCar = 294
};

// Puts a letter into the player's box, and tells him. Its subject is the first of the things. What doesn't fit
// comes with another letter. With `from` 0 the table names the sender. When the box is full, the player gets the
// things without a letter; for letters from people it is so ten letters before.
void sendMail(Call& call, MailKind kind, uint64_t from, const std::vector<tagGeneralThing>& things);
// Sends a reward that was earned, but not collected in time.
void sendLeftBehind(Call& call, const std::vector<tagGeneralThing>& things);

// The player is here from now on: the first thing at a login.
void comesBack(Call& call);
// Gives what has come by itself at the time `when`, such as the gold for his goods. One letter holds the gold and
// the hearts that came while he was away, so that he sees them: it grows until he takes it.
void giveEarned(Call& call, uint32_t when, int id, int count);

}  // namespace server
