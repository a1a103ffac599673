#pragma once

#include "Classes/funcmodules/MapItemModule/ProducingItem.h"

class ProductBuildItemImage;

// A building that makes things: it is built, gets materials, produces, and keeps its product until the player
// collects it. Friends may help it produce.
class ProductBuildingItem : public ProducingItem {
public:
    static ProductBuildingItem* create(int viewType);
    ProductBuildingItem() { help_ = PelkoProtocol::HELP_NONE; }

    void reset() override;
    void onClick() override;
    void onVisitorClick() override;
    void processClick() override;
    void initController(int viewType) override;
    void showTopTips(bool show) override;
    void passivate() override;
    void setStatus(PelkoProtocol::ProduceState status) override;
    void setActivatingHelp(bool active) override;
    void playImmediatelyCompleteAni() override;
    void playFoisonAni() override;
    void Grow() override { updateLeftTime(); }

    ProductBuildItemImage* getItemImage() const;
    void updateLeftTime();
    int getStatusLeftTime() const { return GetLeftTime(); }
    // What a tap does. Also called for many buildings that are handled all at once.
    void playSupply();
    void playOutput();
    bool _checkAndSendProductCost();  // whether the warehouse holds the materials

private:
    void enter(PelkoProtocol::ProduceState status);
    int productionTime();
    void redraw();
    void supply();
    void collect();
    void showDialog();

    static ObjectPool<ProductBuildingItem>& m_gItemPool;
};
