/*
 * Runs one step of the tutorial, from its message and arrow to the event that ends it. DoAction
 * starts the clock, shows the message and lets the subclass place the arrow and prepare. An event
 * registered with endWith then leads to FinishAction, which fires gotoNextGuide with the step's
 * id. GuideMgr answers by finalizing this action and starting the next one, or by ending the
 * tutorial.
 */
#include "Classes/funcmodules/GuideModule/action/BaseGuideAction.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/GuideArrow.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/device/Clock.h"

const LayoutBinding BaseGuideAction::skipLayout{"panelNewSkipLayer",
                                                "UI/Panel/panelNew/panelNewSkip.ccbi",
                                                {member<&BaseGuideAction::btnSkip>("btnSkip")},
                                                {button<&BaseGuideAction::_onOutGuide>("pressSkip")}};

const LayoutBinding BaseGuideAction::layout{
    "panelNewLayer",
    "UI/Panel/panelNew/panelNew.ccbi",
    {member<&BaseGuideAction::tf>("tf"), member<&BaseGuideAction::iconArrow>("iconArrow")},
    {},
    &BaseGuideAction::skipLayout,
    LayoutBinding::Also::otherFile};

// Shared by all steps, so the button stays once it has been offered; GuideMgr::StartGuide clears
// it.
bool BaseGuideAction::offersToSkip_ = false;

// --- Beginning and ending a step.

void BaseGuideAction::tell(int stepId) {
    auto* const ended = EventTypes::EventGuideData::create();
    ended->stepId = stepId;
    fire("gotoNextGuide", ended);
}

void BaseGuideAction::DoAction() {
    start_ = engine::Clock::steady();
    showMessage();
    arrow_ = makeGuideArrow(this);
    settleWindows();
    // With nothing to point at, the step ends at once and prepare is skipped. Finalize still calls
    // undo, because the clock has started, so undo must cope with a step that was never prepared.
    if (!arrow_ || !placeArrow()) return FinishAction();
    turnGuideArrow(arrow_, step_.dwDirection);
    prepare();
}

void BaseGuideAction::FinishAction() {
    // Finalize clears the step, so a call after it finds id 0 and tells nothing.
    if (step_.dwID) tell(step_.dwID);
}

// The order counts: listeners go first, and undo runs while step_ and the arrow are still there
// for it to use.
void BaseGuideAction::Finalize() {
    stopListening();
    if (start_) undo();
    step_ = {};
    for (auto* part : {&arrow_, &message_, &skip_}) {
        if (*part) (*part)->removeFromParent();
        *part = nullptr;
    }
}

// Waits a little longer than the step's seconds: the tap that ended the step before mustn't count here, too.
bool BaseGuideAction::CanDoAction() const {
    constexpr int tap = 500;
    // With dwWait 2, actions pass from 2500 ms on, while endWith accepts events from 2000 ms.
    return passed() >= step_.dwWait * 1000 + tap;
}

int64_t BaseGuideAction::passed() const {
    return engine::Clock::steady() - start_;
}

// An event that comes too early is dropped, not kept for later. The name is stored as a pointer
// for stopListening, so it must outlive the step, as a string literal does.
void BaseGuideAction::endWith(const char* event, Meant isMeant, bool atOnce) {
    const auto heard = [this, isMeant, atOnce](engine::Object* payload) {
        if (isMeant && !isMeant(step_, payload)) return;
        if (atOnce || passed() >= step_.dwWait * 1000) FinishAction();
    };
    events_.push_back(event);
    EventDispacher::getInstance()->addEvent(this, heard, event);
}

void BaseGuideAction::stopListening() {
    for (const char* event : events_) EventDispacher::getInstance()->removeEvent(this, event);
    events_.clear();
}

// --- The arrow, the message and the button that skips.

void BaseGuideAction::showMessage() {
    constexpr int atTop = 1, overWindows = 100;
    constexpr float left = 80, bottom = 20, height = 240;
    engine::Node* const layer = layers()->getDialogLayer();
    message_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (message_) {
        // In a window 640 high the upper place is at 640 - 240 = 400.
        const float top = engine::Director::get().winSize().height - height;
        message_->setPosition({left, step_.dwPanel == atTop ? top : bottom});
        tf->setText(step_.szText);
        // The same flag decides in arrowAt whether the step's offset counts: the message shows its
        // own icon just when that offset is ignored.
        iconArrow->setVisible(!step_.bArrow);
        layer->addChild(message_, overWindows);
        message_->run("in");
    }
    skip_ = LayoutUiUtil::CreateLayoutSkin(skipLayout, this);
    if (!skip_) return;
    constexpr int beforeAllButtons = -128;
    btnSkip->setTouchPriority(beforeAllButtons);
    skip_->setVisible(offersToSkip_);
    layer->addChild(skip_, overWindows + 1);
}

// Takes the message off the screen; message_ keeps its reference until Finalize.
void BaseGuideAction::hideMessage() {
    if (message_) message_->removeFromParent();
}

void BaseGuideAction::setBtnOutVisible(bool visible) {
    if (!skip_) return;
    constexpr int overAll = 9999;
    skip_->setZ(overAll);
    skip_->setVisible(visible);
}

void BaseGuideAction::_onOutGuide() {
    // While the game offers to connect again, skipping would close that question with all other windows, and the
    // player would be logged out.
    if (LoginMgr::GetInstance()->offersReconnect()) return;
    const int step = GuideMgr::GetInstance()->GetCurGuideId();
    // Listening stops first, so that no event of this step can end it a second time.
    stopListening();
    // Skipping at step 12 tells 10012. GuideMgr adds one, and as no step has that number, it
    // finishes with 10013.
    tell(step + 10000);
}

LayoutUI* BaseGuideAction::arrowAt(engine::Point place) {
    if (step_.bArrow)
        place = place + engine::Point{static_cast<float>(step_.iArrowX), static_cast<float>(step_.iArrowY)};
    arrow_->setPosition(place);
    return arrow_;
}

// A subclass can return this result from placeArrow, where false ends the step.
bool BaseGuideAction::attach(engine::Node* node, engine::Point place, float scale) {
    constexpr int inFront = 10;
    if (!node) return false;
    arrow_->setScale(scale);
    node->addChild(arrowAt(place), inFront);
    return true;
}
