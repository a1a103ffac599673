#pragma once

// For what a player can press already though the feature behind it is still missing: a word on the screen, and the
// operation's name in the log.
void notBuiltYet(const char* operation);
