/*
 * Hands out the ProgressManager from singleton, whose show and hide calls do nothing and so need
 * no pairing.
 */
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"

#include "Classes/framework/Singleton.h"

ProgressManager* ProgressManager::GetInstance() {
    return singleton<ProgressManager>();
}
void ProgressManager::ShowProgress() {}
void ProgressManager::HideProgress() {}
