#pragma once

class BaseGuideAction;
struct tagGuide_Client;

// Makes the action of a step of the tutorial; returns null for an unknown kind.
class FactoryGuideAction {
public:
    static BaseGuideAction* GetActionByType(const tagGuide_Client& step);
};
