#pragma once

#include <vector>

#include "Classes/framework/ModuleType.h"
#include "engine/core/Object.h"

class DataManager;

// The base of every module's manager. Each is one object that lives for the whole process.
class IModuleMgr : public engine::Object {
public:
    IModuleMgr();
    ~IModuleMgr() override;

    // Overrides subscribe the module's events and call this one.
    virtual bool Init();
    virtual bool Finalize();
    virtual int GetModuleType() { return 0; }
    virtual bool ResetModuleData() { return true; }  // at logout: what belongs to the account goes

protected:
    DataManager* dataManager() const { return dataManager_; }  // null until `Init`

private:
    DataManager* dataManager_ = nullptr;
};

// All module managers, in the order in which they were made.
class ModuleManager : public engine::Object {
public:
    static ModuleManager* GetInstance();

    void AddModule(IModuleMgr* module);
    void RemoveModule(IModuleMgr* module);
    void ResetModules();

private:
    std::vector<IModuleMgr*> modules_;
};
