#pragma once

#include "Classes/funcmodules/MapItemModule/MapItem.h"

class BallonMapitemImage;

// The balloon of the trade orders.
class BallonMapitem : public MapItem {
public:
    static BallonMapitem* create(int viewType);

    void initController(int viewType) override;
    void passivate() override;

    void setData(int id, engine::Point tile);
    void playAni();  // flies away with the goods, and comes back

private:
    BallonMapitemImage* image() const;

    static ObjectPool<BallonMapitem>& m_gItemPool;
};
