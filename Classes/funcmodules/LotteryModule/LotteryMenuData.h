#pragma once

#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/LotteryModule/Lottery.records.h"

// A lottery on offer. The times that came with it run on here.
struct tagLotteryMenuData {
    explicit tagLotteryMenuData(const PelkoProtocol::ClientLotteryConfig& offer) : config(offer) {
        end.start(offer.iEndTime);
        pause.start(offer.iCD);
    }

    PelkoProtocol::ClientLotteryConfig config;
    Countdown end;    // of one for a time
    Countdown pause;  // before the next daily draw

    bool isForATime() const { return config.bType == PelkoProtocol::LOTTERY_FOR_A_TIME; }
    bool isDaily() const { return config.bType == PelkoProtocol::LOTTERY_DAILY; }
};
