#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/PersonalModule/PhotoData.h"
#include "Classes/middle/headMgr/HeadIcon.h"
#include "engine/ui/Button.h"

// Shows a photo, or the platform's picture of its owner.
void showPhoto(HeadIcon* picture, const PhotoData& photo);

class PhotoItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    PhotoItemCell() : LayoutCell(layout) {}
    void setData(const PhotoData& photo);

private:
    void _onPressAddPhoto();
    void _onPressPreview();

    engine::Weak<engine::Button> btnAddPhoto, btnPreview;
    engine::Weak<engine::Node> photoHolder, iconSelect;
    engine::Weak<HeadIcon> picture_;
    PhotoData photo_;
};

// A profile's photos. An empty place stays in the list.
class PhotoTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(const PelkoProtocol::FetchPersonRsp& profile);

private:
    int cellCount() override { return PhotoData::places; }
    engine::TableCell* createCell() override { return engine::make<PhotoItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    PelkoProtocol::FetchPersonRsp profile_;
};
