/*
 * Makes and fills the balloons that show a product, a mood, a lock or the state of a tour. Each
 * `create` builds its balloon from a layout at a fixed size. Products and moods get their picture
 * later through `UpdateView`, while port and tour balloons already depend on a style when they are
 * created. A picture that can't be made is left out, and the rest of the balloon stays.
 */
#include "Classes/funcmodules/MapItemModule/tip/ItemTips.h"

#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"
#include "engine/core/Format.h"

using engine::Point;
using engine::Sprite;

const LayoutBinding ProduceItemTip::layout{"buildingBallonTipLayer",
                                           "UI/InnerGame/Ballon/buildingBallonTip.ccbi",
                                           {member<&ProduceItemTip::objectHolder>("objectHolder")},
                                           {}};

void ProduceItemTip::UpdateView(int itemId, uint64_t, int, int) {
    if (itemId) {
        Sprite* icon = Sprite::create(PelkoUtil::GetIconPathByID(itemId));
        if (!icon) return;
        objectHolder->addChild(icon);
        // The holder's size is the limit, so the layout decides how much room an icon gets.
        PelkoUtil::fitInto(icon, objectHolder->contentSize());
        return;
    }
    // Item number 0 stands for no product. The animated sign is then added to the balloon itself
    // and not to `objectHolder`.
    Sprite* toDo = Sprite::create();
    // Half the sum of the holder's y and height, plus 10: with y 20 and height 60 the sign sits at
    // (20 + 60) / 2 + 10 = 50.
    toDo->setPosition({0, (objectHolder->position().y + objectHolder->contentSize().height) / 2 + 10});
    addChild(toDo);
    auto* blinking =
        AnimationUtil::getAnimate("ani/ballonTip_ToDo_AniConfig.plist", "ballonTip_ToDo_Ani", engine::forEver);
    if (blinking) toDo->runAction(blinking);
}

const LayoutBinding NPCItemTip::layout{"npcBallonTipLayer",
                                       "UI/InnerGame/Ballon/npcBallonTip.ccbi",
                                       {member<&NPCItemTip::imgHolder>("imgHolder")},
                                       {}};

void NPCItemTip::UpdateView(int mood, uint64_t, int, int) {
    // Mood 3 loads "icon/3_npcMood.png".
    Sprite* face = Sprite::create(engine::formatText("icon/%d_npcMood.png", {mood}));
    if (!face) return;
    const engine::Size room = imgHolder->contentSize();
    // The middle of the holder: in a room of 60 by 40 the face is placed at (30, 20).
    face->setPosition({room.width / 2, room.height / 2});
    imgHolder->addChild(face);
}

const LayoutBinding LockItemTip::dance{"stageDanceBallonLayer",
                                       "UI/InnerGame/Ballon/stageDanceBalloon.ccbi",
                                       {member<&LockItemTip::iconLock>("iconLock")},
                                       {}};
const LayoutBinding LockItemTip::takeSeat{"sailTakeSeatBalloonLayer",
                                          "UI/InnerGame/Ballon/sailTakeSeatBalloon.ccbi",
                                          {member<&LockItemTip::iconLock>("iconLock")},
                                          {}};
const LayoutBinding LockItemTip::sailProfit{
    "sailProfitBalloonLayer", "UI/InnerGame/Ballon/sailProfitBalloon.ccbi", {}, {}};
const LayoutBinding LockItemTip::sail{
    "sailToSailBalloonLayer", "UI/InnerGame/Ballon/sailToSailBalloon.ccbi", {}, {}};

LockItemTip* LockItemTip::create(const LayoutBinding& layout) {
    LockItemTip* tip = make<LockItemTip>(layout, {98, 98});
    // Starts with the lock hidden, whatever the layout shows by itself, until a caller passes
    // true.
    tip->UpdateView(false);
    return tip;
}

LockItemTip* LockItemTip::createDancerItemTip() {
    return create(dance);
}

LockItemTip* LockItemTip::createPortItemTip(int style) {
    // A style other than these two gets the `sail` layout.
    return create(style == BALLOON_SHIP_SEAT ? takeSeat : style == BALLOON_SAIL_PROFIT ? sailProfit : sail);
}

void LockItemTip::UpdateView(bool locked) {
    // Null in balloons made from `sailProfit` or `sail`, which bind no lock; for them the call
    // does nothing.
    if (iconLock) iconLock->setVisible(locked);
}

const LayoutBinding TourItemTip::layout{
    "planeTipsLayer",
    "UI/InnerGame/Ballon/tourTips.ccbi",
    {member<&TourItemTip::spHelp>("spHelp"), member<&TourItemTip::spNotHelp>("spNotHelp"),
     member<&TourItemTip::spAward>("spAward")},
    {}};

TourItemTip* TourItemTip::create(int style) {
    TourItemTip* tip = make<TourItemTip>(layout, {97, 105});
    // Each sign goes with one style, so a style that is none of the three leaves the balloon
    // without a sign.
    tip->spHelp->setVisible(style == BALLOON_TOUR_CAN_HELP);
    tip->spNotHelp->setVisible(style == BALLOON_TOUR_HELPED);
    tip->spAward->setVisible(style == BALLOON_TOUR_REWARD);
    return tip;
}
