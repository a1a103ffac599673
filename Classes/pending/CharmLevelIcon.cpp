/*
 * Ignores the charm level, null included, and draws nothing.
 */
#include "Classes/funcmodules/CharmLevelModule/CharmLevelIcon.h"

void CharmLevelIcon::setCharmValue(const tagCharmLevel_Client*) {}
