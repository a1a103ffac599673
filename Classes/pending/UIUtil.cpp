/*
 * Accepts the request for a press help and attaches nothing to the node.
 */
#include "Classes/framework/UIComponent/UIUtil.h"

void UIUtil::PressHelp(engine::Node*, unsigned, int, engine::Node*, engine::Align, float) {}
