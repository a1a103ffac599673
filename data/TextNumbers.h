/*
 * Gives names to text numbers, so that callers don't write bare figures. There is nothing but
 * compile-time constants here, and each including file has its own without a clash at linking.
 * They are plain ints, as gameText and gameParameter both take them, so the compiler won't notice
 * a text number passed as a parameter number, or one that belongs to another text.
 */
#pragma once

// The texts that several files show, as in tell(texts::tooLittleGold). What a single file shows has its name
// there.
namespace texts {

// The numbers rise from top to bottom with gaps between them, and none occurs twice. A new one put
// in its place by value shows at once whether that text has a name already. Whether a text has
// placeholders can't be told from here; one that has them needs the gameText that takes values.
constexpr int levelsOpenBuildings = 19;
constexpr int askToSell = 20;
constexpr int opensAtLevel = 21;
constexpr int notYet = 23;
constexpr int atLimit = 24;
constexpr int alderTown = 25;
constexpr int tooFewDiamonds = 30;
constexpr int untilNextLevel = 36;
constexpr int askToPayDiamonds = 37;
constexpr int warehouseFull = 43;
constexpr int notOpenYet = 50;
constexpr int thisOpensAtLevel = 62;
constexpr int highestSoFar = 64;
constexpr int friendsOnly = 73;
constexpr int askToPay = 74;
constexpr int neededLevel = 80;
constexpr int tooLittleGold = 81;
constexpr int askForMoreFriends = 84;
constexpr int kilometres = 94;
constexpr int friendsFull = 95;
constexpr int tooLong = 104;
constexpr int saleIsOver = 109;
constexpr int townOutOfReach = 120;
constexpr int hasBeenSent = 122;
constexpr int noRoomForPicture = 124;
constexpr int tooFewOf = 150;
constexpr int unknownCity = 172;
constexpr int prosperityNow = 179;
constexpr int whatCharmIs = 232;
constexpr int whatBadgesAre = 233;
constexpr int yourCharm = 234;
constexpr int giftIsOnItsWay = 250;
constexpr int danceFromLevel = 256;
constexpr int portName = 265;
constexpr int levelName = 283;
constexpr int atMost = 306;
constexpr int underWay = 318;
constexpr int noneInWarehouse = 325;
constexpr int mallName = 386;
constexpr int mallOpensAtLevel = 387;
constexpr int neededMallLevel = 388;
constexpr int roomForTiles = 396;
constexpr int neededTownWidth = 400;
constexpr int storeIsShort = 422;
constexpr int customersFirst = 430;
constexpr int noGuestYet = 455;
constexpr int timeLeft = 465;
constexpr int berthName = 492;
constexpr int askForMoreMooring = 496;
constexpr int parkingLotName = 500;
constexpr int apronName = 501;
constexpr int chooseCode = 510;
constexpr int enterCode = 511;
constexpr int levelIsNeeded = 527;
constexpr int tapTheNotes = 550;
constexpr int farTooGood = 564;
constexpr int plainLook = 581;
constexpr int blocked = 583;
constexpr int tourTerminalName = 589;
constexpr int askToUse = 614;
constexpr int noPhotosHere = 696;
constexpr int highestLevel = 1020;
constexpr int noneOfGrade = 1280;
constexpr int noneHere = 1281;
constexpr int nobodyYet = 1292;
constexpr int buy = 1310;
constexpr int choose = 1312;

}  // namespace texts
