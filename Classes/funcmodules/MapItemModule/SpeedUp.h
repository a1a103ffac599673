#pragma once

#include "Classes/framework/Answers.h"
#include "Classes/framework/SoundManager.h"
#include "protocol/town/Accelerate.records.h"

// Takes the answer when the player has paid to finish something at once. Each feature has a row for its own
// things:
//     {ACCELERATE_APRON, spedUp<[](auto& finished) { ...finished.stAccApronRspParam.wIdx... }>}
// If the player has left the town there is nothing to show: he finds it finished when he returns.
template <auto show>
void spedUp(const PelkoProtocol::Accelerate_Response& answer, const Asked& asked) {
    if (!asked.isHere()) return;
    SoundManager::GetInstance()->PlayEffect("sound/SpeedUp.mp3");
    show(answer.stAccelerateRspParam);
}
