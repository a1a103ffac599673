/*
 * Runs the form that founds a guild: it shows the price, asks the player to confirm it, and sends
 * the request with the form's name, notice and city. The price is read from the game parameters at
 * each use, so the label, the question and the payment share one source.
 */
#include "Classes/funcmodules/GuildModule/UI/out/GuildCreateDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"

const LayoutBinding GuildCreateDialog::layout{
    "panelGuild_createLayer",
    "UI/Guild/panelGuild_create.ccbi",
    {member<&GuildCreateDialog::tfCreateIcon>("tfCreateIcon"),
     member<&GuildCreateDialog::tfCreateMoney>("tfCreateMoney"), member<&GuildCreateDialog::btnHelp>("btnHelp")},
    {button<&GuildCreateDialog::pressCreate>("pressCreate"), button<&GuildCreateDialog::pressHelp>("pressHelp")},
    &GuildForm::members};

namespace {

Price priceOfGuild() {
    return {BASEINFO_TYPE_GOLD, gameParameter(parameters::guildPrice)};
}

}  // namespace

// The form opens empty except for the notice, which is the longest to type.
void GuildCreateDialog::_beforeShow() {
    GuildForm::_beforeShow();
    setName("");
    forgetCity();
    // Puts the form's own notice back, so a text typed earlier is still there.
    setInfo(notice());
    priceOfGuild().show(tfCreateMoney, tfCreateIcon, onDark);
}

void GuildCreateDialog::pressCreate() {
    constexpr int question = 319;
    // The question can outlive this window, so the callback holds a weak reference instead of
    // `this`.
    const engine::Weak<GuildCreateDialog> window(this);
    askThenPay(gameText(question, {priceOfGuild().amount}), priceOfGuild(), [window] {
        // Nothing is founded if the window was destroyed or closed before the answer came.
        if (window && window->isShowing()) window->found();
    });
}

void GuildCreateDialog::found() {
    if (isComplete()) guilds()->SendCreateGuildReq(name(), notice(), city());
}

void GuildCreateDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 240;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}
