#pragma once

#include "engine/core/Object.h"

// Research.
class StudyMgr : public engine::Object {
public:
    static StudyMgr* getInstance();

    void toggleDialog(bool show);
};
