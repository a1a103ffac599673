/*
 * Entering as a guest does nothing.
 */
#include "Classes/funcmodules/LoginModule/view/LoginUI.h"

void LoginUI::onEnterGuest() {}
