// The gift boxes' windows.

#include "Classes/funcmodules/StorageModule/StorageMgr.h"

void StorageMgr::showItemOpenDialog(int, int) {}
void StorageMgr::showGiftDropDialog(int) {}
void StorageMgr::showGiftOpenAnimation(const PelkoProtocol::Item&) {}
