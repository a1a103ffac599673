#include "Classes/funcmodules/LoginModule/view/LoginUI.h"

void LoginUI::setPercent(int) {}
void LoginUI::setVersion(std::string_view) {}
void LoginUI::RunUpdatingTimeLine() {}
void LoginUI::VersionUpdateComplete() {}
void LoginUI::onEnterGuest() {}
void LoginUI::SetLoginViewBtnEnabled(bool) {}
void LoginUI::SetLoginTimer() {}
void LoginUI::ClearLoginTimer() {}
