/*
 * Ignores both values and leaves the icon without a picture.
 */
#include "Classes/funcmodules/CommunityModule/CommunityRankIcon.h"

void CommunityRankIcon::setCommunityValue(int, int) {}
