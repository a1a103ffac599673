/*
 * Shows the help arrow on a button, counts it in the settings, and after three seconds takes it
 * away and calls `explain`.
 */
#include "Classes/framework/UIComponent/HelpArrow.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "data/player/DataManager.h"
#include "engine/core/Action.h"
#include "engine/core/Touch.h"
#include "engine/device/Settings.h"

void pointAtHelp(engine::Node* button, const char* setting, std::function<void()> explain) {
    constexpr int mostTimes = 2, arrowTag = 1;
    constexpr float patience = 3;
    // The account is part of the key, so players who share a device are counted apart.
    const std::string key = DataManager::getInstance()->openId + setting;
    const int times = engine::Settings::get().getInteger(key);
    // With 0 or 1 counted it goes on, with 2 it stops. An arrow that is still there also stops it,
    // so a second call during the wait neither counts nor starts another one.
    if (times >= mostTimes || button->childByTag(arrowTag)) return;
    engine::Settings::get().setInteger(key, times + 1);

    LayoutUI* const arrow =
        LayoutUiUtil::CreateLayoutSkin("iconNewArrowLayer", "UI/Panel/panelNew/iconNewArrow.ccbi", button);
    if (!arrow) return;
    const engine::Size size = button->contentSize();
    arrow->setPosition({size.width / 2, size.height / 2});
    button->addChild(arrow, 0, arrowTag);
    arrow->run("down");
    // The button runs the action, so that nothing happens once the window is gone.
    button->runAction(engine::sequence({engine::delay(patience), engine::call([button, explain] {
                                            button->removeChildByTag(arrowTag);
                                            // Another window may have opened in front meanwhile.
                                            if (!engine::TouchDispatcher::get().isCovered(*button)) explain();
                                        })}));
}
