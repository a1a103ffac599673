#pragma once

#include <string>

#include "Classes/framework/UIComponent/AbstractDialog.h"

// Offers a new version of the app and shows how its download goes.
class AndroidVersionUpdateDialog : public AbstractDialog {
public:
    static AndroidVersionUpdateDialog* create() { return engine::make<AndroidVersionUpdateDialog>(); }
    const LayoutBinding& layoutBinding() const override { return AbstractDialog::layout; }
    DialogType GetDialogType() override { return static_cast<DialogType>(138); }

    void showDialog();
    void updateInfo(const std::string& newFeature, long fullSize, long patchSize);
    // `state` 0 finished, 2 failed.
    void updateDataState(const std::string& url, int state, int errorCode, const std::string& errorMsg);
};
