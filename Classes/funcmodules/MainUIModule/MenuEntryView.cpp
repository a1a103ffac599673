/*
 * Keeps the list of menu entries that features declare, and draws one such entry as a button with
 * a picture, a caption and a red dot. A view stores a pointer to its entry, so the entry has to
 * outlive it, and hands that entry to the callback when pressed. Level and news are worked out at
 * each call and not remembered, so the dot changes only when updateNews runs.
 */
#include "Classes/funcmodules/MainUIModule/MenuEntryView.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

const LayoutBinding MenuEntryView::layout{
    "menuEntryLayer",
    "UI/MainUI/menuEntry.ccbi",
    {member<&MenuEntryView::btnEntry>("btnEntry"), member<&MenuEntryView::tfName>("tfName"),
     member<&MenuEntryView::iconNew>("iconNew")},
    {button<&MenuEntryView::press>("pressEntry")}};

// The list is made at the first call. Entries are constants in various files and register before
// main, in an order between files that C++ leaves open; a plain global list might not exist yet
// when the first one arrives.
std::vector<const hud::MenuEntry*>& hud::MenuEntry::all() {
    static std::vector<const MenuEntry*> entries;
    return entries;
}

// A feature may call this at any time; without a HUD there is nothing to update.
void hud::showNews() {
    if (MainUI* const ui = MainUIMgr::getUI()) ui->updateOtherNew();
}

MenuEntryView* MenuEntryView::create(const hud::MenuEntry& entry, Pressed pressed) {
    return engine::make<MenuEntryView>(entry, std::move(pressed));
}

bool MenuEntryView::init(const hud::MenuEntry& entry, Pressed pressed) {
    LayoutUI* const root = Layer::init() ? LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this) : nullptr;
    if (!root) return false;
    addChild(root);
    setContentSize({});
    entry_ = &entry;
    pressed_ = std::move(pressed);
    tfName->setText(gameText(entry.caption));
    btnEntry->setName(entry.picture);
    btnEntry->setFace(engine::Button::State::normal,
                      engine::Sprite::create("UI/MainUI/" + std::string(entry.picture) + ".png"));
    return true;
}

bool MenuEntryView::isOpen() const {
    return DataManager::getInstance()->getUserData()->getCurLevel() >= entry_->level;
}

// The level is checked first, so a feature the player hasn't reached yet isn't asked for news. An
// entry without `hasNews` never gets the dot.
bool MenuEntryView::updateNews() const {
    const bool hasNews = isOpen() && entry_->hasNews && entry_->hasNews();
    iconNew->setVisible(hasNews);
    return hasNews;
}
