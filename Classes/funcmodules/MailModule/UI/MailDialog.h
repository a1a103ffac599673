/*
 * Declares the mailbox's window, which AbstractDialog drives through the protected overrides,
 * while the mails and their number come in from outside through setData.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/MailModule/Mail.records.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

class MailTableview;

// The mailbox.
class MailDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MailDialog; }

    void setData(const std::vector<PelkoProtocol::Mail>& mails, int count);

protected:
    void _initUI() override;
    void fetch() override;
    void _afterClose() override;

private:
    void pressHelp();
    void pressMail();

    engine::Weak<engine::Node> itemHolder;
    engine::Weak<engine::Label> tfNumber;
    engine::Weak<engine::Control> btnHelp, btnMail;
    engine::Weak<engine::Sprite> imgNoMail, imgMail;
    // Made in _initUI inside itemHolder. setData uses it without a check, so it must not be called
    // before _initUI has run.
    engine::Weak<MailTableview> list_;
};
