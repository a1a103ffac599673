#pragma once

#include "server/People.h"

namespace server {

// How many slots a person's display stand has; 0 for none.
int standCapacityOf(const Person& person);

}  // namespace server
