/*
 * Gives the two display stand values a showUI that draws nothing and ignores its node.
 */
#include "Classes/funcmodules/DisplayStandModule/DisplayStandBaseValue.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandProsperityValue.h"

void DisplayStandBaseValue::showUI(engine::Node*) {}
void DisplayStandProsperityValue::showUI(unsigned, engine::Node*) {}
