#include "Classes/funcmodules/PersonalModule/UI/PlayerRenameDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"

const LayoutBinding PlayerRenameDialog::layout{
    "panelPlayerInfoRenamedLayer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfoRenamed.ccbi",
    {member<&PlayerRenameDialog::listRect>("listRect"), member<&PlayerRenameDialog::tfNumber>("tfNumber"),
     member<&PlayerRenameDialog::tfWordNum>("tfWordNum"), unusedNode("inputBar")},
    {button<&PlayerRenameDialog::_pressSend>("pressSend"),
     button<&PlayerRenameDialog::_pressTextfield>("pressTextfield")},
    &AbstractDialog::layout};

namespace {

Price priceOfName() {
    return {BASEINFO_TYPE_DIAMOND, gameParameter(parameters::renamePrice)};
}

}  // namespace

void PlayerRenameDialog::_initUI() {
    AbstractDialog::_initUI();
    name_.putInto(listRect, tfWordNum, {this, &PlayerRenameDialog::_pressSend});
    priceOfName().show(tfNumber, nullptr, onDark);
}

void PlayerRenameDialog::setData(const PelkoProtocol::FetchPersonRsp& profile) {
    present_ = profile.szRoleName;
    name_.setText(present_);
    name_.openKeyboard();
}

void PlayerRenameDialog::_beforeClose() {
    name_.closeKeyboard();
}

void PlayerRenameDialog::_pressSend() {
    constexpr int sameName = 118;
    name_.closeKeyboard();
    if (!name_.canBeSent()) return;
    const std::string name = PelkoUtil::Trim(name_.text());
    if (name == present_) return tell(sameName);
    askThenPay(gameText(texts::askToPay, {priceOfName().amount}), priceOfName(), [this, name] {
        profiles()->SendChangeName(name);
        show(false);
    });
}
