/*
 * Keeps the item counts in a list that is searched from the front. The `loginSuccess` event asks
 * for the full list, whose answer replaces all that is held; notices then change single entries.
 * An entry goes when its count becomes 0, so that an id without one reads as 0.
 */
#include "idstorage/IDStorageMgr.h"

#include <algorithm>

#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "idstorage/IDStorageHandler.h"

using PelkoProtocol::Item;

IDStorageMgr* IDStorageMgr::GetInstance() {
    return singleton<IDStorageMgr>();
}

bool IDStorageMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &IDStorageMgr::_sendFetchIDStorageRequest, "loginSuccess");
    return IModuleMgr::Init();
}

bool IDStorageMgr::ResetModuleData() {
    items_.clear();
    return true;
}

int IDStorageMgr::getItemNumByID(int id) const {
    const auto item = std::ranges::find(items_, id, &Item::iItemID);
    return item == items_.end() ? 0 : item->iItemNumber;
}

void IDStorageMgr::_sendFetchIDStorageRequest(engine::Object*) {
    IDStorageHandler::SendFetchIDStorageRequest();
}

void IDStorageMgr::onFetchResponse(const PelkoProtocol::FetchIDStorageRsp& answer) {
    items_.assign(answer.astIDStorageItem, answer.astIDStorageItem + answer.wNumber);
}

void IDStorageMgr::onNotify(const PelkoProtocol::IDStorage_Notify& notice) {
    for (const Item& change : std::span(notice.astIDStorageItem, notice.wNumber)) {
        const auto item = std::ranges::find(items_, change.iItemID, &Item::iItemID);
        if (item == items_.end()) {
            if (change.iItemNumber > 0) items_.push_back(change);
        } else if (change.iItemNumber) {
            // A notice carries the new total, not a difference: 5 held and 3 announced leaves 3.
            item->iItemNumber = change.iItemNumber;
        } else {
            items_.erase(item);
        }
    }
}
