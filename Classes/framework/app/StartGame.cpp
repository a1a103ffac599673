/*
 * Creates the application shell and keeps no pointer to it here.
 */
#include "Classes/framework/app/StartGame.h"

#include "Classes/framework/app/AppShell.h"

void startGame() {
    new AppShell;
}
