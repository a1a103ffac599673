/*
 * Fills the mailbox's window with the number of mails out of the room there is, the list itself,
 * and one of two pictures depending on whether there are mails. The window starts empty; fetch
 * asks the manager for everything anew, and setData is the way in for what comes. Requests go
 * through mails(), and closing the window tells the manager to clear its data.
 */
#include "Classes/funcmodules/MailModule/UI/MailDialog.h"

#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "Classes/funcmodules/MailModule/UI/MailTableview.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

namespace {

enum { clearingLevel = 349, clearingLevelTold = 351 };  // numbers of parameters
enum { aboutMail = 105, confirmClearing = 651 };        // numbers of texts

}  // namespace

const LayoutBinding MailDialog::layout{
    "panelQuestLayer",
    "UI/Panel/panelMail/panelMail.ccbi",
    {member<&MailDialog::itemHolder>("itemHolder"), member<&MailDialog::tfNumber>("tfNumber"),
     member<&MailDialog::btnHelp>("btnHelp"), member<&MailDialog::btnMail>("btnMail"),
     member<&MailDialog::imgNoMail>("imgNoMail"), member<&MailDialog::imgMail>("imgMail")},
    {button<&MailDialog::pressHelp>("pressHelp"), button<&MailDialog::pressMail>("pressMail")},
    &AbstractDialog::layout};

void MailDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<MailTableview>(itemHolder);
    setData({}, 0);
    // setData with no mails has just shown this picture, so hiding it has to come after that call.
    // Until mails are set, neither picture is visible.
    imgNoMail->setVisible(false);  // until the answer says so
}

void MailDialog::fetch() {
    mails()->reFetchAllMailData();
}

// count goes into the text as it is and may be larger than mails.size(), as the list is fetched in
// parts. In here the parameter hides the function mails().
void MailDialog::setData(const std::vector<PelkoProtocol::Mail>& mails, int count) {
    tfNumber->setText(engine::formatText("%d/%d", {count, gameParameter(parameters::mailboxRoom)}));
    list_->setData(mails);
    imgNoMail->setVisible(mails.empty());
    imgMail->setVisible(!mails.empty());
}

void MailDialog::_afterClose() {
    AbstractDialog::_afterClose();
    mails()->ClearData();
    popups()->closeNpcCommonDialog();
}

void MailDialog::pressHelp() {
    DefaultTip::getInstance()->show(gameText(aboutMail), btnHelp, 400, engine::Align::left, -20);
}

void MailDialog::pressMail() {
    constexpr int wide = 2;
    // The level tested and the level named in the message are two separate parameters, so they
    // agree only while the data keep both in step.
    if (player()->getCurLevel() < gameParameter(clearingLevel)) {
        tell(gameText(texts::levelIsNeeded, {gameParameter(clearingLevelTold)}));
        return;
    }
    MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(
        gameText(confirmClearing),
        [](int answer, engine::Object*) {
            if (answer == MESSAGE_BOX_OK) mails()->SendDelMutiMailReq();
        },
        nullptr, wide);
}
