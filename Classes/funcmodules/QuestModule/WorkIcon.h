#pragma once

#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/QuestConfigData.h"

// The picture of what a player is asked to do: of that kind of work, or else of the thing that it is about.
inline std::string iconOfWork(int nodeType, int itemId) {
    std::string icon = config<QuestConfigData>().GetQuestNodeIconName(nodeType);
    if (icon.empty() && itemId) icon = PelkoUtil::GetIconPathByID(itemId);
    return icon.empty() ? "questIcon/field.png" : icon;
}
