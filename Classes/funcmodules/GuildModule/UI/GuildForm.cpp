/*
 * Keeps the name, city and notice of a guild as the player fills them in, each beside the label
 * that shows it. The buttons open separate windows: a typed text comes back as a
 * "guildmessagesend" event, which typed() hands to setName or setInfo by its kind, while a city
 * arrives through UpdateCityInfo. isComplete() tells a deriving window whether all three are
 * there.
 */
#include "Classes/funcmodules/GuildModule/UI/GuildForm.h"

#include "Classes/funcmodules/GuildModule/EventGuildMessageData.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/UI/GuildPage.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "engine/core/Events.h"

using Message = EventTypes::EventGuildMessageData;

const LayoutBinding GuildForm::members{
    "",
    "",
    {member<&GuildForm::tfName>("tfName"), member<&GuildForm::tfCity>("tfCity"),
     member<&GuildForm::tfInfo>("tfInfo"), member<&GuildForm::nameDefault>("nameDefault"),
     member<&GuildForm::cityDefault>("cityDefault"), member<&GuildForm::alertGroup_name>("alertGroup_name"),
     member<&GuildForm::alertGroup_city>("alertGroup_city"),
     member<&GuildForm::alertGroup_info>("alertGroup_info")},
    {button<&GuildForm::pressInputName>("pressInputName"), button<&GuildForm::pressInputCity>("pressInputCity"),
     button<&GuildForm::pressInputInfo>("pressInputInfo")},
    &AbstractDialog::layout};

void GuildForm::_beforeShow() {
    for (engine::Node* alert : {alertGroup_name, alertGroup_city, alertGroup_info}) alert->setVisible(false);
    // Listens from here until _afterClose, so a closed form takes no text that was typed for
    // somebody else.
    EventDispacher::getInstance()->addEvent(this, &GuildForm::typed, "guildmessagesend");
}

void GuildForm::_afterClose() {
    AbstractDialog::_afterClose();
    EventDispacher::getInstance()->removeEvent(this, "guildmessagesend");
}

void GuildForm::setName(std::string_view name) {
    name_ = name;
    tfName->setText(name);
    nameDefault->setVisible(name.empty());
}
void GuildForm::setInfo(std::string_view notice) {
    notice_ = notice;
    tfInfo->setText(notice);
}
void GuildForm::UpdateCityInfo(int areaId) {
    city_ = areaId;
    tfCity->setText(cityOfGuild(areaId));
    cityDefault->setVisible(false);
}
// The emptied label matters as much as the zero: isComplete() looks for the city in tfCity, not in
// city_.
void GuildForm::forgetCity() {
    city_ = 0;
    tfCity->setText("");
    cityDefault->setVisible(true);
}

// A payload of another class, or a text of another kind, changes nothing here.
void GuildForm::typed(engine::Object* payload) {
    const auto* const message = dynamic_cast<Message*>(payload);
    if (!message) return;
    if (message->kind == Message::guildName) setName(message->text);
    if (message->kind == Message::introduction) setInfo(message->text);
}

// Points only to the first gap, in the order name, city, notice: if city and notice are both
// missing, the city's alert alone appears.
bool GuildForm::isComplete() {
    constexpr float moment = 1;
    engine::Node* const alert = name_.empty()            ? alertGroup_name
                                : tfCity->text().empty() ? alertGroup_city
                                : notice_.empty()        ? alertGroup_info
                                                         : nullptr;
    if (!alert) return true;
    alert->setVisible(true);
    // The timer belongs to the very node it hides, which the callback holds as a bare pointer.
    alert->schedule(
        "hide", [alert](float) { alert->setVisible(false); }, moment, 0);
    return false;
}

void GuildForm::pressInputName() {
    constexpr int mostLetters = 7;
    guilds()->showGuildMessageDialog(true, Message::guildName, mostLetters, name_);
}
void GuildForm::pressInputInfo() {
    constexpr int mostLetters = 42;
    guilds()->showGuildMessageDialog(true, Message::introduction, mostLetters, notice_);
}
void GuildForm::pressInputCity() {
    profiles()->ShowSelectCityDialog(true);
}
