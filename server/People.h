#pragma once

#include <span>
#include <string>
#include <vector>

#include "data/player/Players.records.h"
#include "server/Answer.h"

namespace server {

// What a person is to every new player.
enum class Tie { stranger, platformFriend, gameFriend, followed };

// Somebody whom this server makes up, since nobody else plays here: friend lists, visits, chats, guilds and
// rankings show him as another player.
struct Person {
    uint64_t uid;
    std::string openId, name;
    int gender;  // PERSON_GENDER
    // The level and the prosperity are those of the player's first day: `levelOf` and `prosperityOf` tell today's.
    int firstLevel, vip, charmLevel, firstProsperity;
    int outfit;
    bool isOnline;
    Tie tie;
    int area;  // his city, as the table City numbers it
    const char* mood;
};

inline constexpr uint64_t alderUid = 1;
std::span<const Person> people();
int distanceTo(const Person& stranger);  // kilometres from the player's home
// Whether a city lies in an area of the table City: itself, its whole province, or the whole country.
bool isWithin(int city, int area);
const Person* personWithUid(uint64_t uid);  // null for nobody
const Person* personWithOpenId(std::string_view openId);
// What somebody has reached by now: he goes on building while the player does.
int levelOf(Call& call, const Person& person);
int prosperityOf(Call& call, const Person& person);
int vehicleLevelOf(Call& call, const Person& person);  // of his ships, and of all that his showroom shows

// What opens a person's stage, his ships and planes, and his showroom; 0 for no code. Friends hear them in the
// chat.
struct Codes {
    uint16_t stage = 0, vehicles = 0, showroom = 0;
};
Codes codesOf(const Person& person);
Codes codesOf(uint64_t uid);

// The player's name on the login platform, which has a picture of him, too.
std::string platformNameOf(const Player& player);
inline std::string platformPictures;  // the address of these pictures, up to the file's name

// What others see of a person, or of the player himself.
PelkoProtocol::PlayerSnapInfo snapshotOf(Call& call, const Person& person);
PelkoProtocol::PlayerSnapInfo snapshotOf(Call& call);
// The file with a person's face, below the pictures' folder Npc/players, and all that are there.
std::string faceOf(const Person& person);
struct Face {
    std::string file, openId;  // nobody's for a new player's
};
std::vector<Face> faces();

}  // namespace server
