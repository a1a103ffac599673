#pragma once

#include "Classes/funcmodules/CommUI/widgets/UIChatText.h"
#include "engine/ui/ScrollView.h"

// One line that runs from right to left through a holder, which cuts it off at both sides.
class RunningText : public engine::ScrollView {
public:
    static RunningText* createIn(engine::Node* holder);

    UIChatText* text() const { return text_; }
    void start();            // behind the right edge
    bool run(float points);  // false once it has left

private:
    void fitEmotions();

    engine::Weak<UIChatText> text_;
    float x_ = 0;
};
