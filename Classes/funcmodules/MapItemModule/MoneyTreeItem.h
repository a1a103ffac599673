#pragma once

#include "Classes/funcmodules/MapItemModule/TreeItem.h"

// The guild's tree of red packets.
class MoneyTreeItem : public TreeItem {
public:
    static MoneyTreeItem* create(int viewType);

    void onClick() override;
    void initController(int viewType) override;
    void passivate() override;
    int getBaseItemType() override { return 0; }

    void WaterCallBack();  // called when somebody waters it

private:
    static ObjectPool<MoneyTreeItem>& m_gItemPool;
};
