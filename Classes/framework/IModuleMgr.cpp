/*
 * Managers enter the list of `ModuleManager` when constructed and leave it when destroyed, so that
 * `ResetModules` reaches each one that exists without knowing its type.
 */
#include "Classes/framework/IModuleMgr.h"

#include "data/player/DataManager.h"
#include "engine/core/Singleton.h"

IModuleMgr::IModuleMgr() {
    // The derived part isn't constructed yet, so `AddModule` may store the pointer but must not
    // call the module's virtual functions.
    ModuleManager::GetInstance()->AddModule(this);
}

IModuleMgr::~IModuleMgr() {
    ModuleManager::GetInstance()->RemoveModule(this);
}

bool IModuleMgr::Init() {
    if (!dataManager_) dataManager_ = DataManager::getInstance();
    return true;
}

bool IModuleMgr::Finalize() {
    dataManager_ = nullptr;
    return true;
}

ModuleManager* ModuleManager::GetInstance() {
    return singleton<ModuleManager>();
}

void ModuleManager::AddModule(IModuleMgr* module) {
    modules_.push_back(module);
}

void ModuleManager::RemoveModule(IModuleMgr* module) {
    std::erase(modules_, module);
}

void ModuleManager::ResetModules() {
    // By index, because a reset may make another manager, which then joins this list.
    for (size_t i = 0; i < modules_.size(); ++i) modules_[i]->ResetModuleData();
}
