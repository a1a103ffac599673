/*
 * Hands out the starting page, whose show does nothing.
 */
#include "Classes/funcmodules/LoginModule/view/StartingPage.h"

#include "Classes/framework/Singleton.h"

StartingPage* StartingPage::getInstance() {
    return singleton<StartingPage>();
}
void StartingPage::show() {}
