#pragma once

#include "engine/core/Events.h"
