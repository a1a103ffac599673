#pragma once

#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/LotteryModule/Lottery.records.h"

// A lottery on offer, with clocks for the times that the server gave in seconds.
struct tagLotteryMenuData {
    explicit tagLotteryMenuData(const PelkoProtocol::ClientLotteryConfig& offer) : config(offer) {
        end.start(offer.iEndTime);
        pause.start(offer.iCD);
    }

    PelkoProtocol::ClientLotteryConfig config;
    Countdown end;    // until the lottery closes, unless it stays open
    Countdown pause;  // before the next daily draw

    bool isForATime() const { return config.bType == PelkoProtocol::LOTTERY_FOR_A_TIME; }
    bool isDaily() const { return config.bType == PelkoProtocol::LOTTERY_DAILY; }
};
