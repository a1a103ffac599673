/*
 * Passes a call for the settings window to notBuiltYet, whatever the flag.
 */
#include "Classes/funcmodules/MainUIModule/setting/SystemSettingDialog.h"

#include "Classes/pending/NotBuiltYet.h"

void SystemSettingDialog::show(bool) {
    notBuiltYet("SystemSettingDialog::show");
}
