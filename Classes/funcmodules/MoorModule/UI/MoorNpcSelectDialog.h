#pragma once

#include "Classes/funcmodules/SailModule/UI/Port/NpcSelectDialog.h"

// Which of the free residents go along to a friend's berth.
class MoorNpcSelectDialog : public NpcSelectDialog {
public:
    DialogType GetDialogType() override { return DialogType::MoorNpcSelectDialog; }
    void showDialog(const PelkoProtocol::MoorPos& berth, const std::vector<int>& crew);

protected:
    void _beforeClose() override;  // the berth's window gets the crew, whichever button was pressed
    void pressOk() override { show(false); }
};
