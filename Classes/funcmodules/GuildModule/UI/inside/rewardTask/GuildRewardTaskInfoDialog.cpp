/*
 * Puts a table of notes into the dialog's holder and fills it on demand. _initUI creates the
 * table, so it must have run before setData, which uses notes_ without a test.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/rewardTask/GuildRewardTaskInfoDialog.h"

#include "data/TextNumbers.h"
#include "data/Texts.h"

const LayoutBinding GuildRewardTaskInfoDialog::layout{
    "panelGuild_treeTodayLogLayer",
    "UI/Guild/Tree/panelGuild_treeTodayLog.ccbi",
    {member<&GuildRewardTaskInfoDialog::holder>("holder"),
     member<&GuildRewardTaskInfoDialog::defaultGroup>("defaultGroup")},
    {},
    &AbstractDialog::layout};

void GuildRewardTaskInfoDialog::_initUI() {
    AbstractDialog::_initUI();
    notes_ = ListLayer::createIn<GuildTreeNotesTableView>(holder);
    // The table says by itself when it has no rows, so the layout's own group for that stays
    // hidden.
    defaultGroup->setVisible(false);
}

void GuildRewardTaskInfoDialog::setData(const std::vector<notesInfo>& notes) {
    notes_->setData(notes);
    notes_->sayWhenEmpty(gameText(texts::nobodyYet));
}
