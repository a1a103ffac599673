/*
 * Declares the dialog for a single gained item. It combines the sharing of ShareDialog with the
 * Queued wrapper, which reports the closing so that the next pop-up can follow.
 */
#pragma once

#include "Classes/funcmodules/CommUI/popup/QueuedDialog.h"
#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

class NewItemPage;

// An item that the player has got.
class NewItemDialog : public Queued<ShareDialog> {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::NewItemDialog; }

    // Stores copies of its arguments, so the text need not outlive the call.
    void showDialog(int itemId, int count, std::string_view text);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void playOpenSound() override;
    bool canShare() const override;
    void pressShare() override;
    std::string sharedText() const override;

private:
    std::string nameText() const;
    std::string infoText() const;

    engine::Weak<engine::Label> name, info;
    engine::Weak<engine::Button> btnOk;
    engine::Weak<engine::Node> contentHolder;
    // A weak reference: the page is held by contentHolder, its parent.
    engine::Weak<NewItemPage> page_;
    int itemId_ = 0, count_ = 0;
    std::string text_;
};
