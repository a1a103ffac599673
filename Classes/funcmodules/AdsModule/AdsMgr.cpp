#include "Classes/funcmodules/AdsModule/AdsMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/AdsModule/AdsHandler.h"
#include "net/MessageManagerProcess.h"

AdsMgr* AdsMgr::getInstance() {
    return singleton<AdsMgr>();
}

AdsMgr::AdsMgr() = default;
AdsMgr::~AdsMgr() = default;

bool AdsMgr::Init() {
    if (!handler_) {
        handler_ = std::make_unique<AdsHandler>();
        GamePlay::MessageManagerProcess::GetInstance()->InsertHander(handler_.get());
    }
    return IModuleMgr::Init();
}

void AdsMgr::SendTimeSyncReq() {
    handler_->SendTimeSyncReq();
}
