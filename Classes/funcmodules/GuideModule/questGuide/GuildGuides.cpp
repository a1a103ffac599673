// Guides into the guild and into the mall.
#include "Classes/funcmodules/GuideModule/questGuide/BaseQuestGuide.h"
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"

namespace {

// Each step sets an arrow and then names the event that leads to the next method: guild button,
// entering the guild, its sail button, signing up. The steps are private, since nothing outside
// the chain calls them.
class QuestGuildSailGuide : public BaseQuestGuide {
    using Self = QuestGuildSailGuide;

    void afterWindow() override {
        closeHudMenus();
        ShowArrowOnGuildBtnPos();
        next("EVENT_GUILD_BTN_CLICK", &Self::_onGoToThird);
    }
    void _onGoToThird() {
        ShowArrowOnEnterGuildBtnPos();
        next("EVENT_SELF_GUILD_ENTER", &Self::_onGoToFourth);
    }
    void _onGoToFourth() {
        ShowArrowOnGuildSailBtnPos();
        next("EVENT_GUILD_SAIL_CLICK", &Self::_onGoToFifth);
    }
    void _onGoToFifth() {
        ShowArrowOnSignUpBtnPos();
        // The last step asks for a value too, so a sign-up event counts only if it carries
        // EnrollSailDialog.
        next("EVENT_GUILD_SAIL_SIGN_UP", &Self::StopGuide, of(DialogType::EnrollSailDialog));
    }
};

// Guides into the mall begin at the town's HUD; the derived ones go on inside.
class MallGuide : public BaseQuestGuide {
    void afterWindow() override {
        closeHudMenus();
        ShowArrowOnOtherBtn();
        next("EVENT_CLICK_BTN_OTHER", &MallGuide::_onGoToSecond);
    }
    void _onGoToSecond() {
        ShowArrowOnMallBtn();
        // Three events can end this wait: the mall opens and the guide goes on, there is no mall
        // to open, or the menu is left. The last two stop the guide.
        next("CLICK_MALL_BTN", &MallGuide::_onGoToThird);
        next("NO_OPEN_MALL", &MallGuide::StopGuide);
        next("EVENT_CANCLE_OTHER_STATE", &MallGuide::StopGuide);  // the player has taken another entry of the menu
    }
    void _onGoToThird() {
        // Both ways out belong to the menu step. Left in place, they could still stop the guide
        // when it is already inside the mall.
        forget("NO_OPEN_MALL");
        forget("EVENT_CANCLE_OTHER_STATE");
        next("EVENT_ENTER_MY_MALL", &MallGuide::_onGoToFourth);
    }
    void _onGoToFourth() {
        // The derived guide sets its first arrow here. The way home is watched once for all of
        // them, so they need not do it themselves.
        inMall();
        next("EVENT_MALL_GO_HOME", &MallGuide::StopGuide);
    }
    virtual void inMall() = 0;
};

// Leads past the tab of a main class to the first thing in it. Another tap on a tab where the arrow has already
// been ends the guide.
class MallShopGuide : public MallGuide {
protected:
    using Self = MallShopGuide;
    // The main class serves twice: ShowMallShopDialog gets it, and the tap on the tab must carry
    // it. Rows count from 0.
    static constexpr int goods = 1, shelves = 2, firstRow = 0;

    explicit MallShopGuide(int mainClass) : mainClass_(mainClass) {}
    void toFirstItem() {
        ShowArrowOnMallShopFirstItem();
        // Only a tap on row 0 ends the guide here; other rows leave the arrow where it is.
        next("EVENT_MALL_SHOP_CLICK_SELL_ITEM", &Self::StopGuide, firstRow);
    }

private:
    void inMall() override {
        ShowArrowOnMallShopBtn();
        next("EVENT_OPEN_MALL_SHOP_DIALOG", &Self::_onGoToFifth);
    }
    void _onGoToFifth() {
        mallShop()->ShowMallShopDialog(true, mainClass_);
        mainClass_ == goods ? ShowArrowOnMallShopGoodPage() : ShowArrowOnMallShopShelfPage();
        next("EVENT_MALL_CLICK_FIRST_MENU_PAGE", &Self::tabPressed, mainClass_);
        // Nothing in this class or the two derived from it forgets this, so closing the mall's
        // shop ends the guide at the later steps as well.
        next("closeDialog", &Self::StopGuide, of(DialogType::MallShopDialog));
    }
    void tabPressed() {
        afterTab();
        // The first wait for this event asked for mainClass_, for instance 1 for goods. This one
        // names no value, so a tap on either tab counts.
        next("EVENT_MALL_CLICK_FIRST_MENU_PAGE", &Self::StopGuide);
    }
    virtual void afterTab() = 0;

    const int mainClass_;
};

// Goods have a second menu between the tab and the items, so this guide has one step more than the
// one for shelves.
class QuestMallBuyGoods : public MallShopGuide {
public:
    QuestMallBuyGoods() : MallShopGuide(goods) {}

private:
    void afterTab() override {
        ShowArrowOnMallShopSecondFirstPage();
        next("EVENT_MALL_CLICK_SECOND_MENU_PAGE", &QuestMallBuyGoods::_onGoToSeventh, firstRow);
    }
    void _onGoToSeventh() {
        toFirstItem();
        // Until now only row 0 of the second menu led on. From here a tap on whichever row ends
        // the guide, since the arrow already stands at the items.
        next("EVENT_MALL_CLICK_SECOND_MENU_PAGE", &QuestMallBuyGoods::StopGuide);
    }
};

class QuestMallBuyShelfGuide : public MallShopGuide {
public:
    QuestMallBuyShelfGuide() : MallShopGuide(shelves) {}

private:
    // No second menu to pass here: the tap on the tab leads straight to the first item.
    void afterTab() override { toFirstItem(); }
};

class QuestMallRestockGuide : public MallGuide {
    void inMall() override {
        ShowArrowOnRestockBtn();
        next("EVENT_MALL_CLICK_RESTOCK", &QuestMallRestockGuide::StopGuide);
    }
};

class QuestMallMeetGuestGuide : public MallGuide {
    void inMall() override {
        ShowArrowOnMeetGuestBtn();
        next("EVENT_MALL_CLICK_MEET_GUEST", &QuestMallMeetGuestGuide::StopGuide);
    }
};

// Nothing reads this object by name; it is here for what its constructor does with the pairs. The
// keys 16 to 20 follow the sea guides' 13 to 15.
const FactoryQuestGuide guildGuides{{16, guide<QuestGuildSailGuide>},
                                    {17, guide<QuestMallBuyGoods>},
                                    {18, guide<QuestMallBuyShelfGuide>},
                                    {19, guide<QuestMallRestockGuide>},
                                    {20, guide<QuestMallMeetGuestGuide>}};

}  // namespace
