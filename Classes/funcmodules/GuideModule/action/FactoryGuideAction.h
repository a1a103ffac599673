#pragma once

class BaseGuideAction;
struct tagGuide_Client;

// Makes the action of a step of the tutorial; null for a kind that there isn't.
class FactoryGuideAction {
public:
    static BaseGuideAction* GetActionByType(const tagGuide_Client& step);
};
