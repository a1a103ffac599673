/*
 * Declares a pooled kind of tree item with its own picture, taps, status changes and immediate
 * completion animation; the rest comes from TreeItem.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/TreeItem.h"

class FruitTreeItem : public TreeItem {
public:
    static FruitTreeItem* create(int viewType);

    void onClick() override;
    void initController(int viewType) override;
    void passivate() override;
    void setStatus(PelkoProtocol::ProduceState status) override;
    void playImmediatelyCompleteAni() override;

private:
    static ObjectPool<FruitTreeItem>& m_gItemPool;
};
