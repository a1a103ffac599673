/*
 * Declares the dialog in which a person gives the player a notice. One object serves all kinds:
 * the notice is stored by setTypeData, and the kind then selects the buttons and what they do.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/popup/NpcNoticeType.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

class UINpc;

// A person of the town tells the player something.
class NpcNoticeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::NpcNoticeDialog; }

    // Copies both texts, so the caller's strings may go away before the dialog is shown.
    void setTypeData(NPC_NOTICE_TYPE kind, std::string_view text, int npcId, std::string_view extra);

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    void _onPressOK();
    void _onOpenUrl();
    void _onConfirmGormInstall(int answer);
    void showButtons();
    void showPortrait();

    engine::Weak<engine::Node> accept, npcHolder;
    engine::Weak<engine::Label> tfContent;
    engine::Weak<engine::Button> btnBlackBg, btnOk, btnOk1, btnOk2, btnRefusal, btnAccept, btnReturn, btnUpdate,
        btnOfficeSite;
    engine::Weak<UINpc> npc_;
    // Without setTypeData the dialog behaves as for mail, with a single closing button.
    NPC_NOTICE_TYPE kind_ = NPC_NOTICE_MAIL;
    int npcId_ = 0;
    std::string text_, extra_;
};
