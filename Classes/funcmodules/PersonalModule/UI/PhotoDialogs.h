#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/PersonalModule/PhotoData.h"
#include "engine/ui/Button.h"

// A photo in full. Its owner can delete it, take another one, or make it the head picture.
class PhotoPreviewDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PhotoPreviewDialog; }
    void setData(const PhotoData& photo) { photo_ = photo; }  // before it opens

protected:
    void _beforeShow() override;

private:
    void _onDel();
    void _onReTake();
    void _onSelecte();

    engine::Weak<engine::Button> btnDel, btnRe, btnShow;
    engine::Weak<engine::Node> photoHolder;
    PhotoData photo_;
};

// Asks where a new photo comes from.
class PhotoUploadDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PhotoUploadDialog; }

private:
    void _onPressCamera();
    void _onPressSelectPhoto() { _onPressCamera(); }
};
