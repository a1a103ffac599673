/*
 * Asks the dispatcher about the layer; a state without one counts as uncovered.
 */
#include "Classes/framework/touchstate/BaseTouchState.h"

#include "Classes/framework/BaseLayer.h"

bool BaseTouchState::isCovered() const {
    return layer_ && engine::TouchDispatcher::get().isCovered(*layer_);
}
