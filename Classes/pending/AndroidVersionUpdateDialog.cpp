/*
 * Takes the calls for the update dialog and ignores their arguments; nothing is shown.
 */
#include "Classes/funcmodules/LoginModule/view/AndroidVersionUpdateDialog.h"

void AndroidVersionUpdateDialog::showDialog() {}
void AndroidVersionUpdateDialog::updateInfo(const std::string&, long, long) {}
void AndroidVersionUpdateDialog::updateDataState(const std::string&, int, int, const std::string&) {}
