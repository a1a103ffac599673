/*
 * Shows a text while the player waits, and hides it through the same call: an empty text closes
 * the window just as false does.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/interactive/GuildSpeActionNoticeDialog.h"

const LayoutBinding GuildSpeActionNoticeDialog::layout{"panelAlertLayer",
                                                       "UI/Panel/panelConfirm/panelAlert.ccbi",
                                                       {member<&GuildSpeActionNoticeDialog::info>("info")},
                                                       {menuItem<&GuildSpeActionNoticeDialog::pressOk>("pressOk")},
                                                       &AbstractDialog::layout};

void GuildSpeActionNoticeDialog::showDialog(bool shows, std::string_view text) {
    const bool stays = shows && !text.empty();
    // show() is called on a change alone, so a new text for an open window simply replaces the old
    // one.
    if (stays != isShowing()) show(stays);
    if (stays) info->setText(text);
}
