#pragma once

#include "Classes/funcmodules/CommUI/popup/QueuedDialog.h"
#include "data/tables/Common.records.h"

class MoreItemsTableView;

// Several items that the player has got at once.
class NewMoreItemsDialog : public QueuedDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::NewMoreItemsDialog; }

    void showDialog(const std::vector<tagGeneralThing>& things);  // does nothing if there are no things

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;

private:
    engine::Weak<engine::Node> listRect, infoGroup;
    engine::Weak<MoreItemsTableView> list_;
    std::vector<tagGeneralThing> things_;
};
