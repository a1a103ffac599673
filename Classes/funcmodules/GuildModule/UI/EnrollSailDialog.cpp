/*
 * Shows the guild's fleet in one of three states, chosen by a single number of seconds: a
 * countdown until the ships are back, the button to sign up, or the word that today's journeys are
 * over. `showDialog` picks the state and starts the countdown, `tick` renews its text, and closing
 * stops the timer. Signing up sends the request and closes the window.
 */
#include "Classes/funcmodules/GuildModule/UI/EnrollSailDialog.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "engine/core/Events.h"

const LayoutBinding EnrollSailDialog::layout{
    "panelGuild_sailFleet_layer",
    "UI/Guild/sail/panelGuild_sailFleet.ccbi",
    {member<&EnrollSailDialog::tfLastTime>("tfLastTime"), member<&EnrollSailDialog::tfTime>("tfTime"),
     member<&EnrollSailDialog::alreadyDoneGroup>("alreadyDoneGroup"),
     member<&EnrollSailDialog::btnSignUp>("btnSignUp"), member<&EnrollSailDialog::btnHelp>("btnHelp"),
     extraMember<&EnrollSailDialog::tfOver>("tfOver")},
    {button<&EnrollSailDialog::pressSignUp>("pressSignUp"), button<&EnrollSailDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void EnrollSailDialog::_initUI() {
    AbstractDialog::_initUI();
    tfTime->setText(std::to_string(gameParameter(parameters::fleetsADay)));
    tfOver->setText(gameText(noMoreToday));
}

void EnrollSailDialog::showDialog(int seconds) {
    constexpr int second = 1000;
    show(true);
    alreadyDoneGroup->setVisible(seconds > 0);
    btnSignUp->setVisible(seconds == 0);
    tfOver->setVisible(seconds < 0);
    // An earlier timer has to end here, because for 0 or less no new one is started and the old
    // one would go on ticking.
    timer_.stop();
    back_.start(seconds);
    // Fills in the time at once; the timer's first call comes only a second later.
    tick();
    if (seconds > 0) timer_.every(second, {this, &EnrollSailDialog::tick});
}

void EnrollSailDialog::_beforeClose() {
    timer_.stop();
}

void EnrollSailDialog::tick() {
    tfLastTime->setText(PelkoUtil::toHHMMSS(back_.left()));
    if (!back_.left()) timer_.stop();
}

void EnrollSailDialog::pressSignUp() {
    constexpr int noShip = 331;
    fire("EVENT_GUILD_SAIL_SIGN_UP", GetDialogType());
    // Without a ship in the dock nothing is sent, and the window stays open.
    if (sail()->getSailData()->getMyDockShip().empty()) return tell(noShip);
    fleet()->sendEnrollGuildSailReq();
    show(false);
}

void EnrollSailDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 333;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}

engine::Point EnrollSailDialog::getEnrollPos() {
    // Gives the zero point while the button can't be seen, so callers must not take that for a
    // place on the screen.
    if (!isShowing() || !btnSignUp->visible()) return {};
    const engine::Size size = btnSignUp->contentSize();
    return btnSignUp->toWorld(engine::Point{size.width / 2, size.height / 2});
}
