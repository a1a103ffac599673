#pragma once

#include "data/ConfigMgr.h"
#include "data/tables/DescriptionConfigData.h"
#include "data/tables/SysParaConfigData.h"
#include "engine/core/Format.h"

// The two tables that every feature asks, by number.

inline const char* gameText(int number) {
    return config<DescriptionConfigData>().getStringByStringID(number);
}
// With its placeholders filled, and its words as the number before it wants them.
inline std::string gameText(int number, std::initializer_list<engine::FormatValue> values, int before = 0) {
    return engine::formatText(gameText(number), values, before);
}

inline int gameParameter(int number) {
    return config<SysParaConfigData>().getParaConfigByID(number);
}
