/*
 * Lists the kinds of push and reminder with an on and an off button for each. The rows come
 * straight from the push table, and whether a kind is on is asked of PushMgr each time a cell is
 * filled. A press only sends a request; the buttons change when the manager's state has changed
 * and RefreshDialog fills the cells again.
 */
#include "Classes/funcmodules/PushModule/UI/PushSetDialog.h"

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/PushConfigData.h"

using namespace PelkoProtocol;

class PushSetItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    PushSetItem() : LayoutCell(layout) {}

    void UpdateItem(const tagPush_Client& kind) {
        pushId_ = kind.iID;
        picture_.show(iconHolder, std::string("ShareImage/") + kind.szPic);
        tfInfo->setText(kind.szName);
        // Exactly one of the two buttons is visible, so a cell that is filled again needs no other
        // reset.
        const bool isOn = PushMgr::GetInstance()->CanPushByPushID(pushId_);
        btnMusicOn->setVisible(isOn);
        btnMusicOff->setVisible(!isOn);
    }

private:
    // In the layout the button that shows "on" switches off, and the other way round.
    void pressMusicOn() { PushMgr::GetInstance()->SendPushSetReq(pushId_, PUSHRIGHT_ON); }
    void pressMusicOff() { PushMgr::GetInstance()->SendPushSetReq(pushId_, PUSHRIGHT_OFF); }

    engine::Weak<engine::Label> tfInfo;
    engine::Weak<engine::Node> iconHolder, btnMusicOn, btnMusicOff;
    ItemIcon picture_;
    int pushId_ = 0;
};

const LayoutBinding PushSetItem::layout{
    "panelManage_itemLayer",
    "UI/Panel/panelPush/panelPush_manageItem.ccbi",
    {member<&PushSetItem::tfInfo>("tfInfo"), member<&PushSetItem::iconHolder>("iconHolder"),
     member<&PushSetItem::btnMusicOn>("btnMusicOn"), member<&PushSetItem::btnMusicOff>("btnMusicOff")},
    {button<&PushSetItem::pressMusicOn>("pressMusicOn"), button<&PushSetItem::pressMusicOff>("pressMusicOff")}};

class PushSetTableView : public ListLayer {
public:
    bool init(engine::Size size) {
        return ListLayer::init(size,
                               {.cell = {620, 102}, .direction = engine::Direction::vertical, .grid = false});
    }

private:
    // Returns by value, so each call asks the table again and the list has no rows of its own to
    // keep in step.
    static auto kinds() { return config<PushConfigData>().GetPushMsgAllTypeData(); }
    int cellCount() override { return static_cast<int>(kinds().size()); }
    engine::TableCell* createCell() override { return engine::make<PushSetItem>(); }
    void fillCell(engine::TableCell* cell, int row) override {
        // The result of kinds() lives until the end of this statement, so UpdateItem may read the
        // row but mustn't keep a reference to it. It copies the ID for the buttons.
        static_cast<PushSetItem*>(cell)->UpdateItem(kinds()[static_cast<size_t>(row)]);
    }
};

const LayoutBinding PushSetDialog::layout{"panelPush_manageLayer",
                                          "UI/Panel/panelPush/panelPush_manage.ccbi",
                                          {member<&PushSetDialog::holderGroup>("holderGroup")},
                                          {},
                                          &AbstractDialog::layout};

void PushSetDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<PushSetTableView>(holderGroup);
    // Loading once is enough, as the rows come from the table; later changes touch only the
    // switches, for which a refresh does.
    list_->reload();
}

void PushSetDialog::fetchAnew() {
    PushMgr::GetInstance()->SendPushFetchReq();
}

void PushSetDialog::RefreshDialog() {
    // A closed window is left alone, since the manager's state can change without it.
    if (isShowing()) list_->refresh();
}
