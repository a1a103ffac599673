/*
 * Declares a window around one table of notes: callers hand the rows to setData, and the table
 * itself is created in _initUI.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/tree/GuildTreeNotesTableView.h"

// Who took how much from the red packets of reward tasks.
class GuildRewardTaskInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildRewardTaskInfoDialog; }
    void setData(const std::vector<notesInfo>& notes);

protected:
    void _initUI() override;

private:
    engine::Weak<engine::Node> holder, defaultGroup;
    // Empty until _initUI has run.
    engine::Weak<GuildTreeNotesTableView> notes_;
};
