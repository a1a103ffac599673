/*
 * Gives the version page a Show that does nothing for either flag.
 */
#include "Classes/funcmodules/LoginModule/view/VersionIntoPage.h"

void VersionIntoPage::Show(bool, int) {}
