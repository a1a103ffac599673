#pragma once

// The waiting overlay while a request is out.
class ProgressManager {
public:
    static ProgressManager* GetInstance();
    void ShowProgress();
    void HideProgress();
};
