/*
 * A standing item whose instances are reused through one pool for the whole class.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/StandingItem.h"

class MiracleItem : public StandingItem {
public:
    static MiracleItem* create(int viewType);

    void initController(int viewType) override;
    void passivate() override;

private:
    static ObjectPool<MiracleItem>& m_gItemPool;
};
