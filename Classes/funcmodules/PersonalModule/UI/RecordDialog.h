#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/widgets/VoiceRecorder.h"

// The voice with which the player introduces himself: spoken, heard, published, deleted.
class RecordDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::RecordDialog; }
    void showRecordDialog(const std::string& published);  // its info text; empty for none
    void hasChanged(const std::string& published);        // while it shows

protected:
    void _initUI() override;
    void _beforeClose() override;

private:
    void viewChanged();
    void _onPressDone();
    void _onPressDelete();

    engine::Weak<engine::Node> btnDel, btnPublish;
    engine::Ref<VoiceRecorder> recorder_;
};
