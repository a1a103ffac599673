/*
 * Fills one shared tip with a building's texts and brings it up. Both forms of `show` here put the
 * texts in first, set the level group's visibility and end with `_beforeShow`.
 */
#include "Classes/funcmodules/MapItemModule/tip/ItemTipForVisitor.h"

#include "engine/core/Singleton.h"

const LayoutBinding ItemTipForVisitor::layout{
    "BulidingTipLayer",
    "UI/InnerGame/Tip/BuildingTip.ccbi",
    {member<&ItemTipForVisitor::tfName>("tfName"), member<&ItemTipForVisitor::tfGreen>("tfGreen"),
     member<&ItemTipForVisitor::tfPros>("tfPros"), member<&ItemTipForVisitor::tfLevel>("tfLevel"),
     member<&ItemTipForVisitor::levelGroup>("levelGroup"), extraMember<&ItemTipForVisitor::tail>("tail")},
    {callFunction<&ItemTipForVisitor::onAniClose>("quitAniEnd")}};

ItemTipForVisitor* ItemTipForVisitor::getInstance() {
    return singleton<ItemTipForVisitor>(&ItemTipForVisitor::init);
}

// Leaves the level alone, since only one of the two `show` forms has one.
void ItemTipForVisitor::setTexts(std::string_view name, std::string_view green, std::string_view prosperity) {
    tfName->setText(name);
    tfGreen->setText(green);
    tfPros->setText(prosperity);
}

void ItemTipForVisitor::show(std::string_view name, std::string_view green, std::string_view prosperity,
                             std::string_view level) {
    setTexts(name, green, prosperity);
    tfLevel->setText(level);
    // Set each time, because the tip is shared and the shorter `show` may have hidden the group
    // before.
    levelGroup->setVisible(true);
    _beforeShow();
}

void ItemTipForVisitor::show(std::string_view name, std::string_view green, std::string_view prosperity) {
    setTexts(name, green, prosperity);
    levelGroup->setVisible(false);
    _beforeShow();
}
