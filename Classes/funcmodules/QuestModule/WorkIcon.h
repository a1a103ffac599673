#pragma once

#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/QuestConfigData.h"

// The picture for what a player is asked to do: that of the kind of work, or, if it has none, that of the thing
// that the work is about.
inline std::string iconOfWork(int nodeType, int itemId) {
    std::string icon = config<QuestConfigData>().GetQuestNodeIconName(nodeType);
    if (icon.empty() && itemId) icon = PelkoUtil::GetIconPathByID(itemId);
    return icon.empty() ? "icon/3.png" : icon;
}
