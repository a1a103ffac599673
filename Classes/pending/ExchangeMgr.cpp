/*
 * Hands out the shared ExchangeMgr and answers that there is nothing new to exchange. A request
 * for the window goes to notBuiltYet, and the two dialog getters return null.
 */
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/ExchangeModule/UI/ExchangeConfirmDialog.h"
#include "Classes/funcmodules/ExchangeModule/UI/ExchangeDialog.h"
#include "Classes/pending/NotBuiltYet.h"

ExchangeMgr* ExchangeMgr::GetInstance() {
    return singleton<ExchangeMgr>();
}
bool ExchangeMgr::ResetModuleData() {
    return true;
}
bool ExchangeMgr::CheckHasNewByAll() {
    return false;
}
// Both arguments are ignored, so a call meant to close the window reaches notBuiltYet as well.
void ExchangeMgr::ShowExchangeDialog(bool, int) {
    notBuiltYet("ExchangeMgr::ShowExchangeDialog");
}
void ExchangeMgr::ResetSee() {}
ExchangeDialog* ExchangeMgr::getExchangeDialogForGuide() {
    return nullptr;
}
ExchangeConfirmDialog* ExchangeMgr::getExchangeConfirmDialogForGuide() {
    return nullptr;
}
engine::Point ExchangeDialog::getzhenbaoBtnPos() {
    return {};
}
engine::Point ExchangeDialog::getFirstzhenbaoPos() {
    return {};
}
engine::Point ExchangeConfirmDialog::getExchangeBtnPos() {
    return {};
}
