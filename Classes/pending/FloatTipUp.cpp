/*
 * Makes no tip: create returns null, so callers must test it.
 */
#include "Classes/funcmodules/TipModule/FloatTipUp.h"

FloatTipUp* FloatTipUp::create(int, int, bool) {
    return nullptr;
}
void FloatTipUp::show(bool) {}
