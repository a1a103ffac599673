/*
 * Creates the application's shell on the heap and keeps no pointer.
 */
#include "Classes/framework/StartGame.h"

#include "Classes/framework/AppShell.h"

void startGame() {
    new AppShell;
}
