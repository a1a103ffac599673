// The gift boxes' windows.

#include "Classes/funcmodules/StorageModule/StorageMgr.h"

void StorageMgr::showGiftDropDialog(int) {}
void StorageMgr::showGiftOpenAnimation(const PelkoProtocol::Item&) {}
