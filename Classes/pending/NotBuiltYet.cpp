/*
 * Logs the operation's name and floats a short message over the tip layer.
 */
#include "Classes/pending/NotBuiltYet.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "engine/core/Action.h"
#include "engine/core/Director.h"
#include "engine/core/Log.h"
#include "engine/draw/Label.h"

void notBuiltYet(const char* operation) {
    engine::log("Not built yet: %s", operation);
    // A weak reference, since the tip layer keeps the label. It lets the next call remove a label
    // still showing, so quick presses do not pile up.
    static engine::Weak<engine::TextLabel> shown;
    if (shown) shown->removeFromParent();
    shown = engine::TextLabel::create("Not open yet", "", 30);
    shown->setOutline(3, {89, 46, 30});
    const engine::Size window = engine::Director::get().winSize();
    shown->setPosition({window.width / 2, window.height * 0.6f});
    // Removal comes last, after the rise and the fade.
    shown->runAction(engine::sequence({engine::moveBy(0.8f, {0, 40}), engine::fadeOut(0.4f),
                                       engine::call([label = shown.get()] { label->removeFromParent(); })}));
    LayerManager::getInstance()->getTipLayer()->addChild(shown);
}
