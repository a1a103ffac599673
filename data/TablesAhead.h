#pragma once

#include <cstddef>

// Loads the next `count` tables in advance, so that `ConfigMgr::LoadConfig` has less to do. It stops at a damaged
// one, which `LoadConfig` then meets itself.
void loadTablesAhead(size_t count);
