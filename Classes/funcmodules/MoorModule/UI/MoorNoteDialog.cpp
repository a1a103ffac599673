/*
 * Shows how many moorings are left and the price of one more, and sends the purchase once the
 * player has agreed.
 */
#include "Classes/funcmodules/MoorModule/UI/MoorNoteDialog.h"

#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"

const LayoutBinding MoorNoteDialog::layout{
    "panelMoor_Tip_layer",
    "UI/Port/moor/panelMoor_Tip.ccbi",
    {member<&MoorNoteDialog::parkingNumber>("parkingNumber"), member<&MoorNoteDialog::buyNumber>("buyNumber"),
     member<&MoorNoteDialog::btn>("btn"), member<&MoorNoteDialog::words>("words")},
    {button<&MoorNoteDialog::press>("press")},
    &AbstractDialog::layout};

void MoorNoteDialog::_beforeShow() {
    NoteDialog::_beforeShow();
    updateDialog();
}

void MoorNoteDialog::updateDialog() {
    // The local name hides the function berths(), so the call needs the leading colons.
    const MoorMgr& berths = *::berths();
    const int price = berths.priceOfNextTime();
    parkingNumber->setText(std::to_string(berths.GetMoorTimes().left));
    buyNumber->setText(std::to_string(price));
    // A price of 0 means that no further mooring is on offer: the words take the button's place.
    btn->setVisible(price);
    words->setVisible(!price);
}

void MoorNoteDialog::press() {
    askForOneMore(texts::askForMoreMooring, {BASEINFO_TYPE_DIAMOND, berths()->priceOfNextTime()},
                  [] { berths()->SendAddMoorTimesReq(); });
}
