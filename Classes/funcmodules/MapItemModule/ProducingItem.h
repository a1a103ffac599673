#pragma once

#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"

// What works or grows for a time: production buildings, fields and trees. While it does, its image calls `Grow`
// once a second.
class ProducingItem : public MapItem {
public:
    void reset() override;
    int getBaseItemType() override { return 1; }
    void setClicked(bool clicked) override;
    void setTopTipScale(float scale) override;

    virtual void setLeftTime(int seconds) { time_.start(seconds); }  // from now on
    virtual void Grow() = 0;

    int GetLeftTime() const { return time_.left(); }

protected:
    // Starts the countdown, unless it has been set already.
    void beginTime(int seconds);
    void clearTime() { time_.clear(); }

    // How far something that takes `time` seconds has come on its way of `steps` steps.
    struct Progress {
        int step;
        int secondsInStep;
    };
    Progress progress(int time, int steps) const;

    int growthTime();               // from its table row; 0 without one
    bool _checkAndGetProductGet();  // whether the warehouse has room for what comes out
    bool storesProduct();           // the same, but if there is no room it tells the player
    // A tap that asks the server for something: shown at once, and no second one until the answer.
    void playTap(const char* sound);

private:
    Countdown time_;
};
