/*
 * Gives access to the ConfigMgr singleton through which tables are reached.
 */
#include "data/ConfigMgr.h"

#include "Classes/framework/Singleton.h"

ConfigMgr* ConfigMgr::GetInstance() {
    return singleton<ConfigMgr>();
}
