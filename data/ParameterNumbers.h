#pragma once

// The parameters that several files ask for, as in gameParameter(parameters::sharing). What a single file needs
// has its name there. resources/Table/Parameter.csv tells what each is about.
namespace parameters {

// Switches.
constexpr int friendInvitations = 44;
constexpr int sharing = 46;  // the buttons for it, and all windows that offer it
constexpr int stall = 47;
constexpr int wishPool = 87;
constexpr int outfits = 108;
constexpr int guilds = 129;
constexpr int ships = 157;
constexpr int secondLevels = 166;  // 1: some features open at another level
constexpr int voices = 226;
constexpr int medals = 240;
constexpr int spendingRewards = 306;
constexpr int silentAlerts = 329;  // 1: nothing is said when the connection breaks off

// The levels from which on the player can use something.
constexpr int businessLevel = 22;  // orders; the market and research come later
constexpr int marketLevel = 313;
constexpr int lotteryLevel = 26;
constexpr int stallLevel = 28;
constexpr int activityPictureLevel = 48;
constexpr int wishPoolLevel = 79;
constexpr int danceLevel = 105;
constexpr int outfitLevel = 107;
constexpr int manyBottlesLevel = 115;
constexpr int guildLevel = 124;
constexpr int shipLevel = 158;
constexpr int layoutLevel = 222;
constexpr int helpLevel = 243;
constexpr int tourLevel = 331;
constexpr int showroomLevel = 354;

// What else the player needs for something.
constexpr int sharedVoyageCharm = 161;
constexpr int tourPlanes = 332, tourShips = 333;
constexpr int buildingCardLevel = 335, mansionSkinLevel = 336;  // of the mansion
constexpr int showroomTownSize = 353;

// Prices and rewards.
constexpr int takeBackPrice = 6;  // of goods on the stall
constexpr int stallPlacePrice = 11;
constexpr int renamePrice = 21;
constexpr int movePrice = 71;  // to another city
constexpr int hammerPrice = 95;
constexpr int newFriendReward = 109;
constexpr int manyBottlesPrice = 116;
constexpr int guildPrice = 184;
constexpr int competitionPrice = 195;
constexpr int clockPrice = 248, clockSeconds = 251;
constexpr int diamondPackets = 262, diamondsEach = 263, goldPackets = 264, goldEach = 265;
constexpr int rewardTaskPrice = 268;
constexpr int showroomPrice = 360;

// How much room there is, and how often something can be done.
constexpr int newGarageRoom = 25, newDockRoom = 155, newHangarRoom = 297, newStandPlaces = 352;
constexpr int mailboxRoom = 49;
constexpr int bottlesADay = 69;
constexpr int thievesPerLot = 91;
constexpr int guildHallPeople = 162;
constexpr int fleetsADay = 202;
constexpr int marketPlaces = 311, marketRefreshes = 318;
constexpr int drawsADay = 320;
constexpr int likesADay = 355;

// Gold for dancing: danceStep * (danceByCharm * charm + danceForAll) / danceDivisor for every danceStep seconds.
// `ownersShare` is the part of it that the stage's owner gets, in per cent.
constexpr int danceDivisor = 96, danceByCharm = 100, danceForAll = 101, danceStep = 102, ownersShare = 103;

// Others.
constexpr int fewestOnOffer = 9, mostOnOffer = 10;  // goods in one offer of the stall
constexpr int rareFrom = 24;
constexpr int goldLevels = 70;         // up to this one, gold raises a car
constexpr int crewMemberProfit = 149;  // per cent
constexpr int moneyTreeMinutes = 167;
constexpr int batchSize = 253;                  // goods for a mall
constexpr int bossComes = 291, bossGoes = 292;  // hours
constexpr int goldenHandSeconds = 356;
constexpr int fullBottle = 358;

}  // namespace parameters
