#pragma once

#include "engine/core/Singleton.h"
