/*
 * Leaves the image empty and ignores the opacity it is given.
 */
#include "Classes/funcmodules/DisplayStandModule/DisplayStandItemImage.h"

void DisplayStandItemImage::setImage() {}
void DisplayStandItemImage::setMainImageOpca(int) {}
