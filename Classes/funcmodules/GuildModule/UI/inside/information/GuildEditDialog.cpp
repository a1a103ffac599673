/*
 * Lets the master change the guild's name, city and notice, or end the guild. showDialog opens the
 * form and fills it, the city follows an event from the choice of area, and saving sends the three
 * fields in one request.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/information/GuildEditDialog.h"

#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/Texts.h"
#include "engine/core/Events.h"

const LayoutBinding GuildEditDialog::layout{
    "panelGuild_editInfoLayer",
    "UI/Guild/panelGuild_editInfo.ccbi",
    {},
    {button<&GuildEditDialog::pressSave>("pressSave"), button<&GuildEditDialog::pressExplode>("pressExplode")},
    &GuildForm::members};

void GuildEditDialog::showDialog(std::string_view name, int city, std::string_view notice) {
    // The fields are filled after opening, so these values replace whatever opening leaves in
    // them.
    show(true);
    setName(name);
    UpdateCityInfo(city);
    setInfo(notice);
}

void GuildEditDialog::_beforeShow() {
    GuildForm::_beforeShow();
    // The window listens from opening to closing. _afterClose must remove the same event name, or
    // a closed window would go on taking cities.
    EventDispacher::getInstance()->addEvent(this, &GuildEditDialog::cityPicked, "notifycityareasucessful");
}
void GuildEditDialog::_afterClose() {
    GuildForm::_afterClose();
    EventDispacher::getInstance()->removeEvent(this, "notifycityareasucessful");
}
void GuildEditDialog::cityPicked(engine::Object*) {
    // The event's own object is ignored; the chosen area is read from the profiles.
    UpdateCityInfo(profiles()->GetCurAreaID());
}

void GuildEditDialog::pressSave() {
    if (isComplete()) guilds()->SendModifyGuildCSReq(name(), notice(), city());
}

// The master can end the guild only when he is its last member.
void GuildEditDialog::pressExplode() {
    constexpr int question = 196, notAlone = 197;
    const GuildData* const data = guildData();
    // With 2 members this stops at message 197. With 1 it goes on to question 196, and the request
    // waits for the answer.
    if (data->getMyGuildMemberList().size() > 1) return tell(notAlone);
    askThen(gameText(question, {data->GetMyGuildDetailInfo().stGuildInfo.szGuildName}),
            [] { guilds()->SendDismissGuildCSReq(); });
}
