#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/funcmodules/PersonalModule/UI/CountedText.h"

// Gives the player a new name in the game, for diamonds.
class PlayerRenameDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PlayerRenameDialog; }
    void setData(const PelkoProtocol::FetchPersonRsp& profile);

protected:
    void _initUI() override;
    void _beforeClose() override;

private:
    void _pressSend();
    void _pressTextfield() { name_.openKeyboard(); }

    engine::Weak<engine::Node> listRect;
    engine::Weak<engine::Label> tfNumber, tfWordNum;
    CountedText name_{7};
    std::string present_;
};
