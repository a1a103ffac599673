/*
 * Shows a photo in full with its owner's buttons, and asks where a new one should come from. The
 * preview works on the copy given to setData() and names the photo to the server by its index.
 * Taking another photo leads through PersonalMgr to the upload window.
 */
#include "Classes/funcmodules/PersonalModule/UI/PhotoDialogs.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PersonalModule/UI/PhotoTableView.h"
#include "data/TextNumbers.h"

const LayoutBinding PhotoPreviewDialog::layout{
    "panelPhotoEditLayer",
    "UI/Panel/panelPlayerInfo/panelPhotoEdit.ccbi",
    {member<&PhotoPreviewDialog::btnDel>("btnDel"), member<&PhotoPreviewDialog::btnRe>("btnRe"),
     member<&PhotoPreviewDialog::btnShow>("btnShow"), member<&PhotoPreviewDialog::photoHolder>("photoHolder")},
    {button<&PhotoPreviewDialog::_onDel>("pressDel"), button<&PhotoPreviewDialog::_onReTake>("pressRe"),
     button<&PhotoPreviewDialog::_onSelecte>("pressShow")},
    &AbstractDialog::layout};

const LayoutBinding PhotoUploadDialog::layout{"panelPlayerInfoRenamedLayer",
                                              "UI/Panel/panelPlayerInfo/panelPlayerInfoUpload.ccbi",
                                              {},
                                              {button<&PhotoUploadDialog::_onPressCamera>("pressCamera"),
                                               button<&PhotoUploadDialog::_onPressSelectPhoto>("pressPhone")},
                                              &AbstractDialog::layout};

void PhotoPreviewDialog::_beforeShow() {
    auto* const picture = HeadIcon::create();
    picture->SetNeedMask(false);
    picture->setHolder(photoHolder);
    showPhoto(picture, photo_);
    // For another player's photo the three buttons disappear; the window is then just a picture.
    for (engine::Button* button : {btnDel.get(), btnRe.get(), btnShow.get()}) button->setVisible(photo_.isOwn());
    // The head picture can be neither deleted nor chosen again, but it can be replaced.
    btnDel->setEnabled(!photo_.isIcon);
    btnShow->setEnabled(!photo_.isIcon);
}

void PhotoPreviewDialog::_onDel() {
    profiles()->SendDeleteIcon(photo_.index);
    show(false);
}

void PhotoPreviewDialog::_onSelecte() {
    profiles()->SendSelectIcon(photo_.index);
    show(false);
}

void PhotoPreviewDialog::_onReTake() {
    show(false);
    // The place is noted before the upload window opens, because that window is given no index
    // itself.
    profiles()->setPhotoIndex(photo_.index);
    profiles()->ShowPhotoUploadDialog(true);
}

// Both buttons of the window end here: the player gets a message, and no photo is taken.
void PhotoUploadDialog::_onPressCamera() {
    tell(texts::noPhotosHere);
    show(false);
}
