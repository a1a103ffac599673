#include "Classes/funcmodules/PersonalModule/UI/PhotoTableView.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/ServerConfig.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

const LayoutBinding PhotoItemCell::layout{
    "panelPlayerInfo_addPhotoItem_Layer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfo_addPhotoItem.ccbi",
    {member<&PhotoItemCell::btnAddPhoto>("btnAddPhoto"), member<&PhotoItemCell::photoHolder>("photoHolder"),
     member<&PhotoItemCell::iconSelect>("iconSelect"), member<&PhotoItemCell::btnPreview>("btnPreview")},
    {button<&PhotoItemCell::_onPressAddPhoto>("pressAddPhoto"),
     button<&PhotoItemCell::_onPressPreview>("pressPreview")}};

void showPhoto(HeadIcon* picture, const PhotoData& photo) {
    if (photo.isPlatformHead) {
        const std::string& openId = photo.isOwn() ? DataManager::getInstance()->openId : photo.openId;
        picture->setDefaultIcon();
        picture->setIcon(openId, false);
    } else if (HeadIcon::isPictureName(photo.fileName)) {
        picture->setIcon(
            photo.fileName,
            engine::formatText(ConfigMgr::GetInstance()->GetServerConfig()->headDownUrl, {photo.fileName}));
    } else {
        picture->setDefaultIcon();
    }
}

void PhotoItemCell::setData(const PhotoData& photo) {
    photo_ = photo;
    if (!picture_) {
        picture_ = HeadIcon::create();
        picture_->SetNeedMask(false);
        picture_->setHolder(photoHolder);
    }
    showPhoto(picture_, photo);
    btnAddPhoto->setVisible(photo.isOwn() && photo.isEmpty());
    btnPreview->setVisible(!photo.isEmpty());
    iconSelect->setVisible(photo.isIcon);
}

void PhotoItemCell::_onPressAddPhoto() {
    tell(texts::noPhotosHere);
}

void PhotoItemCell::_onPressPreview() {
    profiles()->ShowPhotoPreviewDialog(true, photo_);
}

bool PhotoTableView::init(engine::Size size) {
    if (!ListLayer::init(size, {.cell = {117, 123}, .direction = engine::Direction::vertical})) return false;
    getTableView()->setScrollLocked(true);
    return true;
}

void PhotoTableView::setData(const PelkoProtocol::FetchPersonRsp& profile) {
    profile_ = profile;
    reload();
}

void PhotoTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<PhotoItemCell*>(cell)->setData(PhotoData::of(profile_, row));
}
