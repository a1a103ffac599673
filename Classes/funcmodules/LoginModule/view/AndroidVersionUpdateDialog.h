/*
 * A dialog that gets its news in two ways: the offer and the end of the download are pushed in by
 * updateInfo() and updateDataState(), while the progress is pulled by a timer between start and
 * stop.
 */
#pragma once

#include <string>

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/ProgressBar.h"

// Offers a new version of the app and shows how its download goes.
class AndroidVersionUpdateDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    static AndroidVersionUpdateDialog* create() { return engine::make<AndroidVersionUpdateDialog>(); }
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::AndroidVersionUpdateDialog; }

    void showDialog();
    void updateInfo(const std::string& newFeature, long fullSize, long patchSize);
    // `state` 0 finished, 2 failed.
    void updateDataState(const std::string& url, int state, int errorCode, const std::string& errorMsg);
    // Does nothing if the timer is already running. Closing the dialog stops it.
    void startUpdateViewTimer();
    void stopUpdateViewTimer();

protected:
    void _initUI() override;
    void _beforeClose() override;

private:
    void pressNormal();
    void pressAdd() { pressNormal(); }  // the store decides between whole app and patch
    void pressCancel();
    void makeProgressBar();
    void showProgress();
    void showButtons(bool buttons);
    void setButtonsEnabled(bool enabled);

    // Made in _initUI() from the layout's bar and holder. Users check it for null before they move
    // it.
    engine::Ref<engine::ProgressBar> progress_;
    Timer timer_;

    // The layout fills these by name, so a name has to match in the layout file and in the binding
    // table.
    engine::Weak<engine::Label> tfInfo, tfDownloading, tfNormal, tfAdd;
    engine::Weak<engine::Node> btnGroup, barGroup, barHolder;
    engine::Weak<engine::Button> btnCancel, btnNormal, btnAdd;
    engine::Weak<engine::Sprite> bar;
};
