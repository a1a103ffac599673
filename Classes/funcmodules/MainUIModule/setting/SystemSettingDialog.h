#pragma once

#include "engine/core/Object.h"

class SystemSettingDialog : public engine::Object {
public:
    void show(bool show);
};
