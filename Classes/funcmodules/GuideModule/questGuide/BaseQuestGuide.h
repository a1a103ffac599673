#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <vector>

#include "Classes/framework/UIComponent/DialogType.h"
#include "Classes/framework/UIComponent/GuideArrow.h"
#include "Classes/framework/UIComponent/LayoutUI.h"

// An arrow that leads the player through a quest, from one control to the next. Each kind is a chain of steps; a
// step points somewhere and names the events that lead on:
//
//     void _onGoToSecond() {
//         ShowArrowOnBusinessBtn();
//         next("EVENT_CLICK_BTN_BUSINESS", &QuestContractGuide::_onGoToThird);
//     }
class BaseQuestGuide : public engine::Object {
public:
    void Init(int questId) { questId_ = questId; }
    int getQuestId() const { return questId_; }
    // Begins at the quest's window. When that closes, `afterWindow` follows, or `isThere` if its own button has
    // taken the player to his work.
    virtual void StartGuide();
    virtual void StopGuide();

protected:
    virtual void afterWindow() = 0;
    virtual void isThere() { StopGuide(); }
    void serve(int questId) { questId_ = questId; }
    static void closeHudMenus();  // an open menu stands where the lower buttons are
    static constexpr int of(DialogType type) { return static_cast<int>(type); }

    virtual void arrowShows(bool) {}  // for what else a guide shows: it comes and goes with the arrow

    // --- The next step, and the event that leads to it, once. With `number`, only an event that carries it
    // counts.
    template <class Guide>
    void next(const char* event, void (Guide::*step)(), int number = anything) {
        listen(event, [this, event, step, number](int carried) {
            if (number != anything && carried != number) return;
            forget(event);
            (static_cast<Guide*>(this)->*step)();
        });
    }
    // For a step that looks at each such event itself. The number is `nothing` for one that carries none.
    template <class Guide>
    void hear(const char* event, void (Guide::*step)(int number)) {
        listen(event, [this, step](int carried) { (static_cast<Guide*>(this)->*step)(carried); });
    }
    void forget(const char* event);
    static constexpr int anything = -2, nothing = -1;

    // --- The arrow. It follows what it points at. A place of (0, 0) means that this isn't there, and hides the
    // arrow.
    using Point = engine::Point;
    using Place = std::function<Point()>;
    enum Direction { down = 0, downRight = 45, right = 90, up = 180, upLeft = 225, left = 270, downLeft = 315 };
    template <class Owner, class Getter>
    static Place placeOf(Owner* owner, Getter getter, Point offset = {}) {
        return [=] {
            const Point place = owner ? (owner->*getter)() : Point{};
            return place == Point{} ? place : place + offset;
        };
    }
    void _StopArrowAni();
    using Part = const char*;  // the part's name in the layout; if several are shown, the first one counts
    void ShowArrowOnHeadIcon(Part part, Direction direction);
    void ShowArrowOnUserInfoDialog();
    void showArrowOnUserDescribtion();
    void ShowArrowOnFriendBtn();
    void ShowArrowOnFriendDialog(Part part);
    void ShowArrowOnBottles();
    void ShowArrowOnGoHomeBtn();
    void ShowArrowOnQuestList();
    void ShowArrowOnQuestDialog(Part part, Direction direction = down);
    void ShowArrowOnBusinessBtn();
    void ShowArrowOnContractBtn();
    void ShowArrowOnContractDialog(Part part);
    void ShowArrowOnOtherBtn();
    void ShowArrowOnTrafficBtn();
    void ShowArrowOnGarageBtn();
    void ShowArrowOnBuildUpgradeBtn();
    void ShowArrowOnShopBtn();
    void ShowArrowOnMoodChangeDialog();
    void ShowArrowOnMoodChangeConfirmBtn();
    void ShowArrowOnBottleGetOneBtn(Point offset);
    void ShowArrowOnBottleInfoAddBtn(Point offset);
    void ShowArrowOnMapExpandPage();
    void ShowArrowOnPlantingPage();
    void ShowArrowOnShopDlg(Part part, int which = 1);
    void ShowArrowOnBuildingUpgradeSelectedDialog(int buildingId);
    void ShowArrowOnChooseMaterialUpgradeBtn();

    // --- These end the guide when there is nothing to point at.
    void ShowArrowOnMallBtn();
    void ShowArrowOnSailBtn();
    void ShowArrowOnExchangeBtn();
    void ShowArrowOnGuildBtnPos();
    void ShowArrowOnDockBtn();
    void ShowArrowOnFirstShip();
    void ShowArrowOnBeginSailBtn();
    void ShowArrowOnShipItemUpgradePos();
    void ShowArrowOnChooseMaterialBtn();
    void ShowArrowOnUpgradeBtn();
    void ShowArrowOnFirstMaterial();
    void ShowArrowOnFirstSailPlace();
    void ShowArrowOnMapInfoBeginSailBtnPos();
    void showArrowOnFirstZhenBao();
    void ShowArrowOnFirstExchangeBtnPos();
    void ShowArrowOnEnterGuildBtnPos();
    void ShowArrowOnGuildSailBtnPos();
    void ShowArrowOnSignUpBtnPos();
    void ShowArrowOnMallShopBtn();
    void ShowArrowOnMeetGuestBtn();
    void ShowArrowOnRestockBtn();
    void ShowArrowOnMallShopGoodPage();
    void ShowArrowOnMallShopShelfPage();
    void ShowArrowOnMallShopSecondFirstPage();
    void ShowArrowOnMallShopFirstItem();
    void ShowArrowOnChatBtn(Place place, Direction direction);  // over all windows

private:
    void listen(const char* event, std::function<void(int number)> heard);
    void point(engine::Node* target, Place place, Direction direction, int z = inFront);
    static Point middleOf(const engine::Node& window, Part part, int which = 1);
    void pointAtPart(engine::Node* window, Part part, Direction direction = down, int which = 1);
    void pointOrStop(engine::Node* target, Place place, Direction direction = down);
    void follow(float);
    void windowCloses();
    void _OnCompleteQuest(int questId);

    static constexpr int inFront = 10;
    int questId_ = 0;
    bool isOver_ = false;
    Place place_;
    std::vector<std::string> events_;
};

// The guides by the arrow that a quest has in its table. Each file names its own:
//
//     const FactoryQuestGuide factory{{10, guide<QuestOpenGarageGuide>}};
class FactoryQuestGuide {
public:
    using Create = BaseQuestGuide* (*)();
    FactoryQuestGuide(std::initializer_list<std::pair<int, Create>> guides);

    static BaseQuestGuide* GetGuideByQusetId(int questId);  // null for a quest without one
};

template <class Guide>
BaseQuestGuide* guide() {
    auto* const made = new Guide;
    engine::FramePool::add(made);
    return made;
}
