#pragma once

#include "data/ConfigMgr.h"
#include "data/tables/DescriptionConfigData.h"
#include "data/tables/SysParaConfigData.h"
#include "engine/core/Format.h"

// Short ways to the two tables that every feature needs: texts and parameters, by their numbers.

inline const char* gameText(int number) {
    return config<DescriptionConfigData>().getStringByStringID(number);
}
// The text with its placeholders filled. A word such as "{diamond|diamonds}" takes the form for the number before
// it; `before` is that number when it stands in front of the whole text.
inline std::string gameText(int number, std::initializer_list<engine::FormatValue> values, int before = 0) {
    return engine::formatText(gameText(number), values, before);
}

inline int gameParameter(int number) {
    return config<SysParaConfigData>().getParaConfigByID(number);
}
