/*
 * Holds what the research windows have in common: it writes the player's note counts into labels
 * and answers touches on the notes and on the help button. The windows name this binding as the
 * parent of their own, which leads their layouts' buttons to these handlers.
 */
#include "Classes/funcmodules/StudyModule/UI/StudyPage.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/Texts.h"

const LayoutBinding StudyPage::layout{
    "",
    "",
    {},
    {button<&StudyPage::pressNote<546>>("pressYellow"), button<&StudyPage::pressNote<547>>("pressGreen"),
     button<&StudyPage::pressNote<548>>("pressRed"), button<&StudyPage::pressNote<549>>("pressPurple"),
     button<&StudyPage::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

// Label and item are matched by position alone: the third label gets the count of item 218003,
// purple. All four labels must be bound.
void StudyPage::showNotes(const std::array<engine::Label*, 4>& labels) {
    for (size_t i = 0; i < labels.size(); ++i)
        labels[i]->setText(std::to_string(PelkoUtil::GetItemNumByID(researchNotes[i])));
}

// The text's number is a template argument because a button binding takes a plain method, so each
// note gets a handler of its own.
template <int text>
void StudyPage::pressNote(engine::Node* sender, unsigned) {
    DefaultTip::getInstance()->show(gameText(text), sender, 340, engine::Align::left, -20);
}

void StudyPage::pressHelp(engine::Node* sender, unsigned event) {
    UIUtil::PressHelp(nullptr, event, helpText_, sender, engine::Align::left, -20);
}
