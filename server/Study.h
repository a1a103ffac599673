#pragma once

#include "server/Answer.h"

namespace server {

// Called at each login: pays for research that is over, and watches the rest of it.
void endResearch(Call& call);

}  // namespace server
