// The kinds of steps that the tutorial has.
#include <algorithm>
#include <map>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/GuideModule/Lesson.h"
#include "Classes/funcmodules/GuideModule/action/BaseGuideAction.h"
#include "Classes/funcmodules/GuideModule/action/FactoryGuideAction.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/dialog/MapItemDialog.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "Classes/funcmodules/ShopModule/UI/ShopTableView.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/StorageModule/UI/StorageDialog.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Action.h"
#include "engine/core/Director.h"
#include "net/MessageManager.h"

using engine::Point;
using namespace lesson;

namespace {

MainUI* townHud() {
    return MainUIMgr::getUI();
}
// Takes shares of the window, not pixels: (0.5, 0.5) is the middle, and in a window of 1136 x 640
// it gives (568, 320).
Point inWindow(float x, float y) {
    const engine::Size window = engine::Director::get().winSize();
    return {x * window.width, y * window.height};
}

// The point from which a step's place in a dialog is counted. Dialogs stand in the middle of the screen, and the
// table has those places for a window of 1136 x 640.
Point inMiddle() {
    // Half the window less half of 1136 x 640. A window of 1280 x 720 gives (640, 360) - (568,
    // 320) = (72, 40), and one of just 1136 x 640 gives (0, 0).
    return inWindow(0.5f, 0.5f) - Point{568, 320};
}

// Puts one into the warehouse if there is none, because the step can't be done without it.
void haveOne(int id) {
    // A stock of one or more is left as it is.
    if (storage()->getMetarialNumByID(id) <= 0) setGoods({{id, 1}});
}

// The cast gives null for a null payload and for an event of another type, so a null result means
// either that or an event without a picture.
LayerItem* pictureIn(engine::Object* payload) {
    const auto* data = dynamic_cast<EventTypes::EventMapItemData*>(payload);
    return data ? data->item : nullptr;
}
// An event without a picture passes. Only a picture whose item is missing or has another ID is
// refused: with a dwTargetID of 5, an item 5 passes on whatever tile it stands, and an item 6
// doesn't.
bool isOfTarget(const tagGuide_Client& step, engine::Object* payload) {
    LayerItem* const picture = pictureIn(payload);
    BaseItem* const item = picture ? picture->getBaseItem() : nullptr;
    return !picture || (item && item->getID() == step.dwTargetID);
}
// Narrows isOfTarget to one place: of two items with the same ID, only the one on dwTileIndex
// counts. The picture is checked for null again because isOfTarget also accepts an event without
// one.
bool isTarget(const tagGuide_Client& step, engine::Object* payload) {
    LayerItem* const picture = pictureIn(payload);
    return isOfTarget(step, payload) && (!picture || picture->getTileIndex() == step.dwTileIndex);
}
// One match among the listed types is enough. An event that carries no EventNormalData is refused.
template <int... types>
bool isDialog(const tagGuide_Client&, engine::Object* payload) {
    const auto* data = dynamic_cast<EventTypes::EventNormalData*>(payload);
    return data && ((data->value == types) || ...);
}
// Gives a plain function pointer that can be handed to endWith as its check, with the dialog types
// already built in.
template <DialogType... types>
constexpr auto closed = &isDialog<static_cast<int>(types)...>;

// A touch doesn't count while a message box lies over the town, for example the question whether to connect again.
bool seesTown(const tagGuide_Client&, engine::Object*) {
    return !MessageBoxMgr::GetInstance()->getMessageBoxDialog()->isShowing();
}

// For steps that point at something on the map. By default this is the item on the step's tile; a
// step that finds its item in another way overrides placeArrow and hands the item to pointAt.
class StepOnMap : public BaseGuideAction {
protected:
    // The arrow keeps its size while the map zooms.
    bool pointAt(MapItem* item) {
        // A missing item is passed on as a null picture. When attach refuses, the arrow isn't
        // touched and the caller gets false.
        if (!attach(item ? item->getItemImage() : nullptr)) return false;
        // The inverse of the scene's scale cancels the zoom: at a scale of 2 the arrow gets 0.5,
        // and at 0.5 it gets 2.
        const auto resize = [arrow = arrowAt()](float) {
            arrow->setScale(1 / layers()->getSceneLayer()->scaleX());
        };
        // Called once by hand, so that the size is right before the first scheduled call.
        resize(0);
        arrowAt()->schedule("size", resize, 0);
        return true;
    }
    bool placeArrow() override { return pointAt(townItems()->getMapItemByTitleIndex(step().dwTileIndex)); }
};

class StepOnHud : public BaseGuideAction {
protected:
    // Takes a getter instead of a point, because it may be called only if there is a HUD; without
    // one, x is 0 and the target is null. The button's height is dropped: a button at (300, 40)
    // gives (300, 0).
    bool pointAtButton(Point (MainUI::*place)() const) {
        return attach(townHud(), {townHud() ? (townHud()->*place)().x : 0, 0});
    }
};

// A text that any touch ends, but not the second half of the double tap that has brought it.
class StepToRead : public BaseGuideAction {
protected:
    void endWithTouch() {
        DeafSpot::allUnderFinger();
        endWith("touchWindow", seesTown);
    }
};

// --- Messages.

class ActionMessage : public StepToRead {
    // A step without seconds ends with a touch. One with seconds ends when what was sown or supplied is ready.
    void prepare() override {
        if (step().dwWait <= 0) return endWithTouch();
        endWith("growItemComplete", nullptr, true);
        // What was sown may be ready before this step begins, and then its event wouldn't come any
        // more. So the map is looked at after the listener is set, and the step ends at once if
        // nothing is at work. An empty map counts as ready too, since none_of is true for it.
        if (std::ranges::none_of(townItems()->getAllMapItemInMap(), isGrowing)) FinishAction();
    }
    // Sown fields and working buildings have different states for being busy, and either one keeps
    // the message waiting.
    static bool isGrowing(const engine::Ref<MapItem>& item) {
        return item->getStatus() == PelkoProtocol::STATE_FIELD_GROWING ||
               item->getStatus() == PelkoProtocol::STATE_PRODUCING;
    }
};

class ActionBarExp : public StepToRead {
    // This is the corner at x 0 and the full height of the window, counted from the HUD's own
    // origin.
    bool placeArrow() override { return attach(townHud(), inWindow(0, 1)); }
    void prepare() override { endWithTouch(); }
};

class ActionShowTipGreen : public StepToRead {
    bool placeArrow() override { return attach(townHud(), inWindow(1, 1)); }
    void prepare() override {
        constexpr float hudComes = 0.3f;  // the edit bar goes first, and then the HUD slides in
        // The arrow carries the timer here: the delay runs as an action on it, and the tip comes
        // when that is over. The HUD is looked up at that moment, not when the step begins.
        arrowAt(inWindow(1, 1))->runAction(engine::sequence({engine::delay(hudComes), engine::call([] {
                                                                 townHud()->getMoneyUI()->showGreenTip();
                                                             })}));
        endWithTouch();
    }
    void undo() override { DefaultTip::getInstance()->close(); }
};

// --- Fields and workshops.

class ActionFarmland : public StepOnMap {
    // A tap on another field with the same ID doesn't end the step, because isTarget compares the
    // tile as well.
    void prepare() override { endWith("clickFarmlandItem", isTarget); }
};

class ActionProductBuilding : public StepOnMap {
    void prepare() override {
        // Only the step that supplies the mill needs grain. The other steps of this kind leave the
        // stock alone.
        if (step().dwID == supplyOfMill) haveOne(grain);
        endWith("clickProductItem", isTarget);
    }
};

class ActionAccelerate : public BaseGuideAction {
    bool placeArrow() override {
        MapItemDialog* const dialog = townItems()->getMapItemDialogUI();
        if (!dialog->isShowing()) showBuilding();
        // Asked a second time because showBuilding may return without opening anything. Then there
        // is no button to point at, and the result is false.
        return dialog->isShowing() && attach(dialog, dialog->getButtonPos(1));
    }
    // The mill may have become ready before the player speeds it up. Then it works once more, or there would be
    // nothing to speed up.
    void showBuilding() {
        // A step with a target names its building by the tile. A dwTargetID of 0 stands for the
        // mill, wherever it is.
        MapItem* const item = step().dwTargetID ? townItems()->getMapItemByTitleIndex(step().dwTileIndex)
                                                : townItems()->getMapItemById(mill);
        if (!item || !item->getConfig()) return;
        // The state is set on the item as well as passed to the dialog, so that the building and
        // its window agree. The dialog gets the whole dwProduceTime, as for work that has just
        // begun.
        item->setStatus(PelkoProtocol::STATE_PRODUCING);
        townItems()->showItemDialog(item->getUID(), item->getConfig(), PelkoProtocol::STATE_PRODUCING,
                                    item->getConfig()->dwProduceTime, 0);
    }
    void prepare() override {
        auto* const data = DataManager::getInstance();
        // A player without diamonds gets one, so that the step doesn't depend on what he has spent
        // before.
        if (data->getUserData()->getDiamond() < 1) data->updateUserData(BASEINFO_TYPE_DIAMOND, 1);
        endWith("clickBtnAccelerate", nullptr, true);
    }
};

// The window of a workshop that lacks corn. When the step ends, corn falls from the sky.
class ActionShowMapItemDialog : public StepToRead {
    bool placeArrow() override {
        MapItemDialog* const dialog = townItems()->getMapItemDialogUI();
        // Unlike ActionAccelerate, this step doesn't open the window itself. While it isn't
        // showing, there is no place for the arrow.
        return dialog->isShowing() && attach(dialog, dialog->getButtonPos(1));
    }
    void prepare() override {
        // The step is about the lack of corn, so flour mustn't be missing too.
        haveOne(flour);
        endWithTouch();
    }
    // The window is closed first, so that it doesn't cover the falling corn. The stock and the
    // drop get the same kind and number. The base class comes last, because its call ends the
    // step.
    void FinishAction() override {
        townItems()->closeItemDialog();
        setGoods({{corn, 1}});
        // The drop needs a place in the scene's own coordinates, and these differ from the
        // window's once the map is scrolled or zoomed.
        const Point middle = layers()->getSceneLayer()->fromWorld(inWindow(0.5f, 0.5f));
        DropController::getInstance()->dropItems(middle, listed({{corn, 1}}));
        BaseGuideAction::FinishAction();
    }
};

// --- Shop.

class ActionShopFarmland : public BaseGuideAction {
    // A step without bArrow has nothing to place and counts as settled. Otherwise x is the
    // dialog's edge and only the height is corrected for the window: 1280 x 720 gives (0, 40).
    bool placeArrow() override { return !step().bArrow || attach(shop()->getShopDialog(), {0, inMiddle().y}); }
    void prepare() override {
        // The shop is opened with the ware of this step before its list is locked. The same
        // dwThirdID is compared below, so choosing another ware doesn't end the step.
        shop()->ShowDialogToggle(true, 0, 0, step().dwThirdID);
        shop()->getShopDialog()->SetTableViewLock(true);
        endWith("clickShopItem", [](const tagGuide_Client& step, engine::Object* payload) {
            const auto* data = dynamic_cast<EventTypes::EventShopItemData*>(payload);
            return data && data->commodityId == step.dwThirdID;
        });
    }
    // Releases the lock that prepare has set; otherwise the list would stay locked after the step.
    void undo() override { shop()->getShopDialog()->SetTableViewLock(false); }
};
// Runs just like the step for fields, since dwThirdID alone tells which ware is meant.
class ActionShopLandscape : public ActionShopFarmland {};

class ActionOpenShop : public StepOnHud {
    bool placeArrow() override { return pointAtButton(&MainUI::getShopPos); }
    // This is the event of the HUD's shop button. The button that confirms a layout has its own,
    // clickBtnLayoutOk.
    void prepare() override { endWith("clickBtnOk"); }
};

class ActionLayoutOk : public BaseGuideAction {
    bool placeArrow() override {
        // The editor places the arrow itself, so attach isn't needed and the step reports success.
        EditorMgr::GetInstance()->addArrowForGuide(arrowAt());
        return true;
    }
    void prepare() override { endWith("clickBtnLayoutOk"); }
};

// The player puts down the building that he has bought.
class ActionMapItemOperation : public BaseGuideAction {
    void prepare() override {
        endWith("operateMapItem", [](const tagGuide_Client&, engine::Object* payload) {
            const auto* data = dynamic_cast<EventTypes::EventMapItemOpData*>(payload);
            // The event carries which operation was chosen, and only confirming ends the step.
            return data && data->operation == MAP_ITEM_CONFIRM;
        });
    }
    void FinishAction() override {
        // Fetched before the editor goes back to its normal state. The Ref keeps the item alive
        // while putDown takes it off the map.
        const engine::Ref<MapItem> inHand = FunctionMenu::getInstance()->getTarget();
        EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
        // With nothing in hand no building is put down, but the step still ends.
        if (inHand) putDown(*inHand);
        BaseGuideAction::FinishAction();
    }
    // The server never hears of this building, so the one in hand is replaced by one with a number made up here.
    void putDown(MapItem& inHand) {
        constexpr uint32_t uid = 999;
        MapMgr* const map = MapMgr::GetInstance();
        // All that the new building takes over is read before the old one is removed. The tile
        // comes from where the picture stands now, so the player's choice of place is kept.
        const int id = inHand.getID(), direction = inHand.getCurDir();
        const Point tile = map->getMapData()->ConvertWorldToTile(inHand.getItemImage()->position());
        // The scene lets go of the item before it is removed, so that the selection doesn't refer
        // to something that has left the map.
        townScene()->setSelectedItem(nullptr);
        townItems()->removeItemByTag(inHand.getItemImage()->tag(), true);
        map->HideItemBottom();
        townItems()->addItemInMap(id, tile, direction, 1, PelkoProtocol::STATE_STANDING, uid, 0, 0);
    }
};

// --- Warehouse.

class ActionOpenStorage : public StepOnHud {
    bool placeArrow() override { return pointAtButton(&MainUI::getStoragePos); }
    void prepare() override { endWith("clickBtnStorage"); }
};

class ActionCloseStorage : public BaseGuideAction {
    bool placeArrow() override {
        // The storage places the arrow. The 0 stands where ActionStorageItem passes the ID of a
        // ware, since this step is about none.
        storage()->addArrowByGuide(arrowAt(), 0);
        return true;
    }
    void prepare() override {
        constexpr int firstLook = 10;
        // Only at step 10 does an empty stock get a grain, so that the first look has something to
        // show.
        if (step().dwID == firstLook) haveOne(grain);
        endWith("clickBtnCloseStorage");
    }
};

class ActionStorageItem : public BaseGuideAction {
    bool placeArrow() override {
        // The middle of the window across, and the corrected height: 1280 x 720 gives (640, 40).
        storage()->addArrowByGuide(arrowAt({inWindow(0.5f, 0).x, inMiddle().y}), step().dwThirdID);
        return true;
    }
    void prepare() override {
        // Bread is put in, while the check below compares with dwThirdID. The table therefore has
        // to name a ware that the player has.
        haveOne(bread);
        endWith("selectStorageItem", [](const tagGuide_Client& step, engine::Object* payload) {
            const auto* data = dynamic_cast<EventTypes::EventStorageItemData*>(payload);
            return data && data->itemId == step.dwThirdID;
        });
    }
};

class ActionSellItem : public BaseGuideAction {
    bool placeArrow() override { return attach(storage()->getSellDialogUI()); }
    void prepare() override {
        // Unlike haveOne, this doesn't look at the stock first.
        setGoods({{bread, 1}});
        endWith("clickBtnSell");
    }
};

// --- The mansion.

class ActionMansionBuilding : public StepOnMap {
    // Found by its ID, because the player can move the mansion and a tile from the table would
    // then be wrong.
    bool placeArrow() override { return pointAt(townItems()->getMapItemById(CityData::mansionId)); }
    void prepare() override {
        // The check is stricter than isTarget, which would let an event without a picture pass.
        endWith(
            "clickMansion",
            [](const tagGuide_Client&, engine::Object* payload) { return pictureIn(payload) != nullptr; }, true);
    }
};

class ActionMansionBtnUpgrade : public BaseGuideAction {
    bool placeArrow() override { return attach(townItems()->getBuildUpgradeDialog(), inMiddle()); }
    void prepare() override { endWith("clickUpgradeMansion", nullptr, true); }
};

class ActionMessageBox : public BaseGuideAction {
    // The question may stand in either of the two message boxes.
    bool placeArrow() override {
        auto* const boxes = MessageBoxMgr::GetInstance();
        MessageBoxDialog* const question = boxes->getMessageBoxDialog();
        // The second box is taken whenever the first isn't showing.
        return attach(question->isShowing() ? question : boxes->getMessageBoxYesDialog(), inWindow(0.5f, 0.5f));
    }
    void prepare() override {
        // Both types are listed, to match the choice in placeArrow. Closing any other dialog
        // leaves the step open.
        endWith("closeDialog", closed<DialogType::MessageBoxDialog, DialogType::MessageBoxYesDialog>, true);
    }
    // If the connection is lost, the question whether to connect again takes the place of this one, perhaps more
    // than once. The step ends with it.
    void FinishAction() override {
        if (GamePlay::MessageManager::GetInstance()->IsConnected()) return BaseGuideAction::FinishAction();
        constexpr float nextQuestion = 0.4f;
        // Runs after the delay, when this step may be gone, so it holds the ID and not `this`. It
        // does nothing if a question is showing or the tutorial has moved on to another step;
        // otherwise it ends the step by telling its ID.
        const auto endUnlessAsked = [id = step().dwID] {
            const bool isAsked = MessageBoxMgr::GetInstance()->getMessageBoxDialog()->isShowing();
            if (!isAsked && GuideMgr::GetInstance()->GetCurGuideId() == id) tell(id);
        };
        engine::post(endUnlessAsked, nextQuestion);
    }
};

class ActionRewardDialog : public BaseGuideAction {
    void prepare() override {
        constexpr int townKey = 210001, gold = 3, diamonds = 4;
        hideMessage();
        popups()->AddDialogQueue(CommDialogType::newItem, townKey, 1, "", nullptr, 1, true);
        // Gold and diamonds are credited when the step begins, not when the popup closes. Closing
        // it only ends the step.
        gain(BASEINFO_TYPE_GOLD, gameParameter(gold));
        gain(BASEINFO_TYPE_DIAMOND, gameParameter(diamonds));
        endWith("closeCommDialog", nullptr, true);
    }
};

class ActionMansionGroupBtnNPC : public BaseGuideAction {
    bool placeArrow() override { return attach(townItems()->getBuildUpgradeDialog(), inMiddle()); }
    void prepare() override { endWith("clickGroupBtnNPCDialog", nullptr, true); }
};

class ActionNPCBtnClose : public BaseGuideAction {
    bool placeArrow() override { return attach(townItems()->getNPCDialog(), inWindow(1, 0)); }
    // The closeDialog event carries the type of the dialog that has closed, and the check keeps
    // other windows from ending this step.
    void prepare() override { endWith("closeDialog", closed<DialogType::MansionNpcDialog>, true); }
};

// --- Moving the mansion.

class ActionLongPressMapItem : public StepOnMap {
    bool placeArrow() override { return pointAt(townItems()->getMapItemById(CityData::mansionId)); }
    // The tile isn't compared, because the mansion is recognised by its ID wherever it stands.
    void prepare() override { endWith("longPressMapItem", isOfTarget, true); }
};

class ActionMansionMove : public StepOnMap {
    bool placeArrow() override { return pointAt(townItems()->getMapItemById(step().dwTargetID)); }
    void prepare() override {
        endWith(
            "selectMapItem",
            [](const tagGuide_Client& step, engine::Object* payload) {
                if (isOfTarget(step, payload)) return true;
                // The player has picked up another item, so his choice is undone: the scene drops
                // it, its picture becomes opaque again and the marking under it goes. False keeps
                // the step waiting for the right one.
                layers()->getSceneLayer()->setSelectedItem(nullptr);
                // The picture can't be null here, because isOfTarget returns true for an event
                // without one.
                pictureIn(payload)->setAlpha(255);
                MapMgr::GetInstance()->HideItemBottom();
                return false;
            },
            true);
    }
};

class ActionClickOtherBtn : public StepOnHud {
    bool placeArrow() override {
        GuideMgr::GetInstance()->hideOtherButtons();  // the one that this step is about stays
        return pointAtButton(&MainUI::getOtherPos);
    }
    void prepare() override { endWith("EVENT_CLICK_BTN_OTHER", nullptr, true); }
};

class ActionClickMoveBtn : public StepOnHud {
    bool placeArrow() override { return pointAtButton(&MainUI::getMovePos); }
    void prepare() override { endWith("EVENT_CLICK_BTN_MOVE", nullptr, true); }
};

// Each instance has the same plain signature, so the table below can hold them as function
// pointers. The new action goes to the frame pool, and the caller gets a bare pointer that he
// mustn't delete.
template <class Action>
BaseGuideAction* make() {
    auto* const action = new Action;
    engine::FramePool::add(action);
    return action;
}

}  // namespace

BaseGuideAction* FactoryGuideAction::GetActionByType(const tagGuide_Client& step) {
    // Built at the first call and then kept. It holds makers and not actions, so each call yields
    // a new action with a state of its own.
    static const std::map<int, BaseGuideAction* (*)()> kinds = {
        {GUIDE_MESSAGE, make<ActionMessage>},
        {GUIDE_FARMLAND, make<ActionFarmland>},
        {GUIDE_SHOP_FARMLAND, make<ActionShopFarmland>},
        {GUIDE_EDIT_OK, make<ActionLayoutOk>},
        {GUIDE_OPEN_STORAGE, make<ActionOpenStorage>},
        {GUIDE_CLOSE_STORAGE, make<ActionCloseStorage>},
        {GUIDE_EXPERIENCE, make<ActionBarExp>},
        {GUIDE_PRODUCTION, make<ActionProductBuilding>},
        {GUIDE_FINISH, make<ActionAccelerate>},
        {GUIDE_BUILDING_DIALOG, make<ActionShowMapItemDialog>},
        {GUIDE_STORAGE_ITEM, make<ActionStorageItem>},
        {GUIDE_SELL_ITEM, make<ActionSellItem>},
        {GUIDE_GREEN_POINTS, make<ActionShowTipGreen>},
        {GUIDE_OPEN_SHOP, make<ActionOpenShop>},
        {GUIDE_SHOP_LANDSCAPE, make<ActionShopLandscape>},
        {GUIDE_PLACE, make<ActionMapItemOperation>},
        {GUIDE_REWARD, make<ActionRewardDialog>},
        {GUIDE_UPGRADE_MANSION, make<ActionMansionBtnUpgrade>},
        {GUIDE_ALERT, make<ActionMessageBox>},
        {GUIDE_LONG_PRESS, make<ActionLongPressMapItem>},
        {GUIDE_RESIDENTS, make<ActionMansionGroupBtnNPC>},
        {GUIDE_CLOSE_RESIDENTS, make<ActionNPCBtnClose>},
        {GUIDE_MANSION, make<ActionMansionBuilding>},
        {GUIDE_TAKE_MANSION, make<ActionMansionMove>},
        {GUIDE_OTHER_MENU, make<ActionClickOtherBtn>},
        {GUIDE_MOVE_BUTTON, make<ActionClickMoveBtn>},
    };
    const auto kind = kinds.find(step.dwActionType);
    if (kind == kinds.end()) return nullptr;
    BaseGuideAction* const action = kind->second();
    // The action's methods read their data through step(), so it gets its step before anyone can
    // use it.
    action->Init(step);
    return action;
}
