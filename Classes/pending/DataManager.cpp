/*
 * Hands out the DataManager singleton and answers isAtHome with true.
 */
#include "data/player/DataManager.h"

#include "Classes/framework/Singleton.h"

DataManager* DataManager::getInstance() {
    return singleton<DataManager>();
}
bool DataManager::isAtHome() {
    return true;
}
