#pragma once

#include <vector>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "data/tables/Activities.records.h"
#include "engine/ui/Button.h"

namespace EventTypes {

// With "gotoNextGuide": the step that has ended, or 10000 more when the player skips the rest.
class EventGuideData : public Payload<EventGuideData> {
public:
    int stepId = 0;
};

}  // namespace EventTypes

// A step of the tutorial: somebody says what to do, an arrow points there, and an event tells that it is done.
// The kinds differ in where the arrow stands, in what they prepare, and in that event.
class BaseGuideAction : public engine::Object, public LayoutOwner {
public:
    static const LayoutBinding layout, skipLayout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    void Init(const tagGuide_Client& step) { step_ = step; }
    virtual void DoAction();
    virtual void FinishAction();
    void Finalize();
    bool CanDoAction() const;  // the step's seconds have passed

    // Whether this step, and every later one, shows the button that skips the rest.
    static void offerToSkip(bool offered) { offersToSkip_ = offered; }
    void setBtnOutVisible(bool visible);

protected:
    // False when there is nothing to point at any more: the step is over.
    virtual bool placeArrow() { return true; }
    virtual void prepare() {}
    virtual void undo() {}  // what was prepared

    // Puts the arrow at a place in that node, moved by the step's own offset. Returns false without a node.
    bool attach(engine::Node* node, engine::Point place = {}, float scale = 1);
    LayoutUI* arrowAt(engine::Point place = {});  // like `attach`, for steps that add the arrow themselves

    // The step ends with that event, unless `isMeant` says that it is about something else. One that comes before
    // the step's seconds have passed counts only with `atOnce`.
    using Meant = bool (*)(const tagGuide_Client& step, engine::Object* payload);
    void endWith(const char* event, Meant isMeant = nullptr, bool atOnce = false);

    static void tell(int stepId);  // tells the tutorial that this step has ended

    const tagGuide_Client& step() const { return step_; }
    void hideMessage();

private:
    void showMessage();
    void _onOutGuide();
    void stopListening();
    int64_t passed() const;  // ms since it began

    static bool offersToSkip_;

    tagGuide_Client step_{};
    int64_t start_ = 0;
    std::vector<const char*> events_;
    engine::Ref<LayoutUI> arrow_, message_, skip_;
    engine::Weak<engine::Label> tf;
    engine::Weak<engine::Node> iconArrow;
    engine::Weak<engine::Control> btnSkip;
};
