/*
 * Lets six title names be typed, checks them and sends them to the server. A press on a field goes
 * through input(), which remembers the field's number and opens the shared text dialog; the answer
 * comes back as a "guildmessagesend" event to typed(), which writes it into that field's label.
 * The labels are the sole store of the names being edited: names() reads them back whenever the
 * list is needed. _pressOk() shows a tip at the first wrong field, or asks for confirmation and
 * sends the names.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/title/GuildTitleEditDialog.h"

#include "Classes/funcmodules/GuildModule/EventGuildMessageData.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"
#include "engine/core/Events.h"
#include "protocol/Letters.h"

using Message = EventTypes::EventGuildMessageData;

const LayoutBinding GuildTitleEditDialog::layout{
    "panelGuild_familyNameReset_layer",
    "UI/Guild/panelGuild_familyNameReset.ccbi",
    {member<&GuildTitleEditDialog::tfLevel1>("tfLevel1"), member<&GuildTitleEditDialog::tfLevel2>("tfLevel2"),
     member<&GuildTitleEditDialog::tfLevel3>("tfLevel3"), member<&GuildTitleEditDialog::tfLevel4>("tfLevel4"),
     member<&GuildTitleEditDialog::tfLevel5>("tfLevel5"), member<&GuildTitleEditDialog::tfLevel6>("tfLevel6"),
     member<&GuildTitleEditDialog::btnInputTf1>("btnInputTf1"),
     member<&GuildTitleEditDialog::btnInputTf2>("btnInputTf2"),
     member<&GuildTitleEditDialog::btnInputTf3>("btnInputTf3"),
     member<&GuildTitleEditDialog::btnInputTf4>("btnInputTf4"),
     member<&GuildTitleEditDialog::btnInputTf5>("btnInputTf5"),
     member<&GuildTitleEditDialog::btnInputTf6>("btnInputTf6"),
     member<&GuildTitleEditDialog::tipSetting>("tipSetting"),
     member<&GuildTitleEditDialog::tipRepeat>("tipRepeat")},
    {button<&GuildTitleEditDialog::_pressReset>("pressReset"), button<&GuildTitleEditDialog::_pressOk>("pressOk"),
     button<&GuildTitleEditDialog::pressInput<1>>("pressInputTf"),
     button<&GuildTitleEditDialog::pressInput<2>>("pressInputTf2"),
     button<&GuildTitleEditDialog::pressInput<3>>("pressInputTf3"),
     button<&GuildTitleEditDialog::pressInput<4>>("pressInputTf4"),
     button<&GuildTitleEditDialog::pressInput<5>>("pressInputTf5"),
     button<&GuildTitleEditDialog::pressInput<6>>("pressInputTf6")},
    &AbstractDialog::layout};

// The order gives the numbering used everywhere here: title number n, counted from 1, is at index
// n - 1.
std::array<engine::Label*, 6> GuildTitleEditDialog::labels() const {
    return {tfLevel1, tfLevel2, tfLevel3, tfLevel4, tfLevel5, tfLevel6};
}

// Returns copies of the texts as they are now, so later typing does not change a list taken
// before.
GuildTitleEditDialog::Names GuildTitleEditDialog::names() const {
    Names names;
    for (const engine::Label* label : labels()) names.push_back(label->text());
    return names;
}

void GuildTitleEditDialog::_beforeShow() {
    // Listens only from here until _afterClose(), which removes the listener under the same event
    // name. The two must stay paired.
    EventDispacher::getInstance()->addEvent(this, &GuildTitleEditDialog::typed, "guildmessagesend");
    setData();
}
void GuildTitleEditDialog::_afterClose() {
    AbstractDialog::_afterClose();
    EventDispacher::getInstance()->removeEvent(this, "guildmessagesend");
}

// Puts back the names the guild has now, overwriting what was typed but not saved, and hides tips
// left from before.
void GuildTitleEditDialog::setData() {
    int index = 0;
    for (engine::Label* label : labels()) label->setText(guilds()->getSelfTitleName(index++));
    for (engine::Node* tip : {tipSetting, tipRepeat}) tip->setVisible(false);
}

// --- Typing.

void GuildTitleEditDialog::input(int number) {
    constexpr int mostLetters = 2;
    // The event that brings the text does not say which field it is for, so the number is kept
    // here before the dialog opens.
    edited_ = number;
    // The dialog starts with the field's present text; number 3 passes names()[2].
    guilds()->showGuildMessageDialog(true, Message::titleName, mostLetters,
                                     names()[static_cast<size_t>(number - 1)]);
}

void GuildTitleEditDialog::typed(engine::Object* payload) {
    // One byte of the protocol's field is left for the closing zero: a field of 16 bytes would
    // take 15 bytes of text. This bound counts bytes, while the limit given to the dialog in
    // input() counts letters.
    constexpr size_t mostBytes = sizeof(PelkoProtocol::GuildTitleOneInfo::szTitleName) - 1;
    const auto* const message = dynamic_cast<Message*>(payload);
    // The event may carry another type of payload, for which the cast gives null, or a message of
    // another kind. An edited_ of 0 means no field has been pressed yet, and index -1 must not be
    // reached.
    if (message && message->kind == Message::titleName && edited_)
        labels()[static_cast<size_t>(edited_ - 1)]->setText(firstBytes(message->text, mostBytes));
}

// --- Saving.

int GuildTitleEditDialog::checkNoInput(const Names& names) {
    // For "A", "", "C" the empty name is at index 1, so the result is 2. A name of spaces counts
    // as given.
    const auto missing = std::find(names.begin(), names.end(), "");
    return missing == names.end() ? 0 : static_cast<int>(missing - names.begin()) + 1;
}

int GuildTitleEditDialog::checkNoSame(const Names& names) {
    for (auto name = names.begin(); name != names.end(); ++name) {
        // Searches only behind the present name, so a name is not compared with itself and the
        // earlier of two equal ones is reported: "A", "B", "A" gives 1. Two empty names count as
        // equal too, which is why _pressOk() looks for empty ones first.
        if (std::find(name + 1, names.end(), *name) != names.end())
            return static_cast<int>(name - names.begin()) + 1;
    }
    return 0;
}

void GuildTitleEditDialog::showTip(int number, bool repeated) {
    constexpr float moment = 1.5f;
    const std::array<engine::Node*, 6> buttons{btnInputTf1, btnInputTf2, btnInputTf3,
                                               btnInputTf4, btnInputTf5, btnInputTf6};
    const auto hideBoth = [this] {
        for (engine::Node* tip : {tipSetting, tipRepeat}) {
            // The tips are weak references and this also runs later from the timer, so either may
            // be gone by then.
            if (tip) tip->setVisible(false);
        }
    };
    // Comes before the range check, so a number outside 1 to 6, such as the 0 for no mistake,
    // simply hides the tips.
    hideBoth();
    if (number < 1 || number > static_cast<int>(buttons.size())) return;
    const engine::Node* const button = buttons[static_cast<size_t>(number - 1)];
    engine::Node* const tip = repeated ? tipRepeat : tipSetting;
    const engine::Size size = button->contentSize();
    // Adds half the button's size to its position: a button at (100, 40) of size 60 by 20 puts the
    // tip at (130, 50).
    tip->setPosition(button->position() + engine::Point{size.width / 2, size.height / 2});
    tip->setVisible(true);
    schedule(
        "hideTips", [hideBoth](float) { hideBoth(); }, moment, 0);
}

void GuildTitleEditDialog::_pressReset() {
    constexpr int question = 358;
    // The window may be closed or destroyed while the question is open. The weak reference turns
    // null in that case, where a captured this would dangle.
    const engine::Weak<GuildTitleEditDialog> window(this);
    askThen(gameText(question), [window] {
        if (!window || !window->isShowing()) return;
        // Clears the labels on screen only. The guild's names stay as they are until six new ones
        // pass _pressOk().
        for (engine::Label* label : window->labels()) label->setText("");
    });
}

// The checks run before the question, so the player is not asked to confirm names that would be
// refused.
void GuildTitleEditDialog::_pressOk() {
    constexpr int question = 357;
    const Names titles = names();
    if (const int number = checkNoInput(titles)) return showTip(number, false);
    if (const int number = checkNoSame(titles)) return showTip(number, true);
    // Captures the checked list by value, so what is sent is exactly what passed the checks, even
    // if the labels change or the window goes before the answer.
    askThen(gameText(question), [titles] { guilds()->SendUpdateTitleReq(titles); });
}
