/*
 * Keeps the bag's entries on the client and the window that shows them. Entering the mall fetches
 * the bag once, later notices change single entries, and after either the open window is
 * refreshed. A login empties it all, so that the next fetch asks again.
 */
#include "Classes/innergame/mall/BagModule/MallBagMgr.h"

#include <algorithm>

#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/innergame/mall/BagModule/MallBagDialog.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

static const WindowWords words{{"mallBag", [](auto&) { MallBagMgr::GetInstance()->ShowMallBagDialog(true); }}};

MallBagMgr* MallBagMgr::GetInstance() {
    return singleton<MallBagMgr>();
}

MallBagMgr::MallBagMgr() = default;
MallBagMgr::~MallBagMgr() = default;

bool MallBagMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &MallBagMgr::ownMallEntered, "EVENT_FETCH_MALL");
    events->addEvent(
        this, [this](engine::Object*) { ResetModuleData(); }, "loginSuccess");
    return IModuleMgr::Init();
}

bool MallBagMgr::ResetModuleData() {
    entries_.clear();
    // Without this, SendFetchBagRequest() would take the emptied bag for a known one and never
    // ask.
    isFetched_ = false;
    return true;
}

std::vector<MallBagMgr::Entry> MallBagMgr::GetDataBySecMenuType(int mallId, MALL_BAG_SEC_MENU_TYPE type) const {
    const ITEM_CLASSIFY_TYPE wanted = type == MALL_BAG_SKINS ? ITEM_MALL_SKIN : ITEM_MALL_DECORATION;
    std::vector<Entry> found;
    std::ranges::copy_if(entries_, std::back_inserter(found), [=](const Entry& entry) {
        // The id must match exactly: what is free for any mall has id 0 and does not turn up under
        // mall 1.
        return entry.bBindMallID == mallId &&
               PelkoUtil::GetItemTypeByID(static_cast<int>(entry.dwOrnamentID)) == wanted;
    });
    return found;
}

void MallBagMgr::ShowMallBagDialog(bool show) {
    madeOnce(dialog_)->show(show);
}

// --- What the server tells.

void MallBagMgr::OnFetchBagRsp(std::span<const Entry> bag) {
    // The answer holds the bag as a whole, so it replaces what was known.
    entries_.assign(bag.begin(), bag.end());
    isFetched_ = true;
    refreshDialog();
}

void MallBagMgr::OnUpdateDataNotify(std::span<const Entry> changes) {
    for (const Entry& change : changes) {
        const auto known = std::ranges::find_if(entries_, [&change](const Entry& entry) {
            // Thing and mall together identify an entry; the same thing bound to another mall is a
            // separate one.
            return entry.dwOrnamentID == change.dwOrnamentID && entry.bBindMallID == change.bBindMallID;
        });
        if (known == entries_.end()) {
            entries_.push_back(change);
        } else if (change.dwOrnamentNum) {
            *known = change;
        } else {
            entries_.erase(known);
        }
    }
    refreshDialog();
}

void MallBagMgr::refreshDialog() {
    // A closed window is left alone, since it refreshes itself before it is shown.
    if (auto* dialog = whileOpen(dialog_)) dialog->refresh();
}
