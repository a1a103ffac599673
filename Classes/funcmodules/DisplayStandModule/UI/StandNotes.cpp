/*
 * Fills three small windows with their layouts and figures: a newly opened slot, the opened stand
 * that can be shared, and the likes left. The first gets its numbers from the caller, while the
 * like tip asks the stand manager itself just before it appears.
 */
#include "Classes/funcmodules/DisplayStandModule/UI/StandNotes.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "engine/core/Format.h"

// The quoted names have to match those in the .ccbi file, or the labels are not found.
const LayoutBinding DisplayStandOpenSuccDlg::layout{"panelDisplayOpenSuccLayer",
                                                    "UI/Panel/panelDisplayStand/panelDisplayStand_openSucc.ccbi",
                                                    {member<&DisplayStandOpenSuccDlg::position>("position"),
                                                     member<&DisplayStandOpenSuccDlg::prosperity>("prosperity")},
                                                    {},
                                                    &AbstractDialog::layout};

// Slot 3 with a gain of 50 shows "3" and "+50". The plus sign is part of the format, so the gain
// is passed without one.
void DisplayStandOpenSuccDlg::openSuccDlg(int slot, int gain) {
    show(true);
    position->setText(std::to_string(slot));
    prosperity->setText(engine::formatText("+%d", {gain}));
}

const LayoutBinding DisplayStandShareDialog::layout{"panelDisplayStandShare_layer",
                                                    "UI/Panel/panelDisplayStand/panelDisplayStand_share.ccbi",
                                                    {},
                                                    {},
                                                    &ShareDialog::layout};

// Replaces the opening sound of ShareDialog and leaves the rest of its behaviour alone.
void DisplayStandShareDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/MallOpen.mp3");
}

const LayoutBinding DisplayStandLikeTip::layout{
    "displayLikeTipLayer",
    "UI/Panel/panelDisplayStand/displayLikeTip.ccbi",
    {member<&DisplayStandLikeTip::sendCount>("sendCount"), member<&DisplayStandLikeTip::recCount>("recCount")},
    {}};

void DisplayStandLikeTip::_beforeShow() {
    NoteDialog::_beforeShow();
    // Both counts are read anew at each showing. Nothing here listens for changes, so a tip that
    // is already open keeps the numbers it started with.
    const auto* const stand = stands();
    sendCount->setText(std::to_string(stand->getLikesToGive()));
    recCount->setText(std::to_string(stand->getLikesToReceive()));
}
