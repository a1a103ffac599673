/*
 * Holds the window objects that PlaneMgr opens, so that they can be found again between calls. A
 * member is null until madeOnce fills it, so code that reads one directly has to test it first or
 * make it.
 */
#pragma once

#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/PlaneModule/UI/Change/PlaneChangeDialog.h"
#include "Classes/funcmodules/PlaneModule/UI/Hangar/HangarDialog.h"
#include "Classes/funcmodules/PlaneModule/UI/Hangar/PlaneSelectionDialong.h"
#include "Classes/funcmodules/PlaneModule/UI/Info/PlaneInfoDialog.h"
#include "Classes/funcmodules/PlaneModule/UI/Info/PlanePasswordDialog.h"
#include "Classes/funcmodules/PlaneModule/UI/LevelUp/PlaneLevelUpDialog.h"
#include "Classes/funcmodules/PlaneModule/UI/QualityUp/PlaneQualityUpDialog.h"
#include "Classes/funcmodules/PlaneModule/tips/AirBuyPanel.h"

// The windows of hangar and aprons, each made when it is first needed.
struct PlaneWindows {
    engine::Ref<HangarDialog> hangar;
    engine::Ref<PlaneSelectionDialong> selection;
    engine::Ref<PlaneInfoDialog> info;
    engine::Ref<PlanePasswordDialog> password;
    // Also read while the selection window is being opened, to learn which plane is being
    // levelled; that reader tests for null and must go on doing so.
    engine::Ref<PlaneLevelUpDialog> levelUp;
    engine::Ref<PlaneLevelUpEffectDialog> levelUpEffect;
    engine::Ref<PlaneQualityUpDialog> qualityUp;
    engine::Ref<PlaneQualityUpEffectDialog> qualityUpEffect;
    engine::Ref<PlaneChangeDialog> change;
    engine::Ref<PlaneChangeEffectDialog> changeEffect;
    engine::Ref<PlaneBuyPanel> times;
};
