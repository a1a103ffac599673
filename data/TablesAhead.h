#pragma once

#include <cstddef>

// Loads the next so many of the tables that `ConfigMgr::LoadConfig` then needn't load. A damaged one is left to
// it.
void loadTablesAhead(size_t count);
