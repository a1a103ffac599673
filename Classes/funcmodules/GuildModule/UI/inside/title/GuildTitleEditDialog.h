#pragma once

#include <array>

#include "Classes/framework/UIComponent/AbstractDialog.h"

// Where the master names the six titles of the guild's own set.
class GuildTitleEditDialog : public AbstractDialog {
public:
    using Names = std::vector<std::string>;
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildTitleEditDialog; }

    void setData();
    // These return the number of the first wrong name, counted from 1, or 0 when all are right.
    static int checkNoInput(const Names& names);  // the first without a name
    static int checkNoSame(const Names& names);   // the first whose name comes again
    void showTip(int number, bool repeated);      // beside that name, for a moment

protected:
    void _beforeShow() override;
    void _afterClose() override;

private:
    std::array<engine::Label*, 6> labels() const;
    Names names() const;
    void typed(engine::Object* payload);
    template <int number>
    void pressInput() {
        input(number);
    }
    void input(int number);
    void _pressReset();
    void _pressOk();

    engine::Weak<engine::Label> tfLevel1, tfLevel2, tfLevel3, tfLevel4, tfLevel5, tfLevel6;
    engine::Weak<engine::Node> btnInputTf1, btnInputTf2, btnInputTf3, btnInputTf4, btnInputTf5, btnInputTf6;
    engine::Weak<engine::Node> tipSetting, tipRepeat;
    int edited_ = 0;  // from 1
};
