// The town's fixture belongs to another test program.
#include "tests/town/TownFixture.cpp"
