/*
 * Makes guild tips that exist but show nothing; both create methods ignore their arguments.
 */
#include "Classes/funcmodules/GuildModule/GuildFloatTip.h"

GuildFloatTipUp* GuildFloatTipUp::create(int, int, bool) {
    return engine::make<GuildFloatTipUp>();
}
void GuildFloatTipUp::show() {}
GuildFloatTipDown* GuildFloatTipDown::create(int, int) {
    return engine::make<GuildFloatTipDown>();
}
void GuildFloatTipDown::show() {}
