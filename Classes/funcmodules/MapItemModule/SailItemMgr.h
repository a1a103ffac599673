#pragma once

#include <map>

#include "Classes/funcmodules/MapItemModule/BesideItems.h"
#include "Classes/funcmodules/MapItemModule/DockItem.h"
#include "Classes/funcmodules/MapItemModule/PortItem.h"
#include "engine/draw/Sprite.h"

// The sea beside the town on screen, with the dock and a row of ports: those that are built, and those that the
// land has room for.
class SailItemMgr : public BesideItems<PortItem, &PortItem::getPortStatus> {
public:
    static SailItemMgr* getInstance();

    void initSailData(bool visiting, int visitedLevel);  // called when the data of the ports has come
    void updatePort(const PortData& port);
    void updateUnBuildPorts() { placeAgain(); }  // called when the conditions for opening more have changed
    void updateCurOcean();                       // called when the town has got another ground
    static bool portsAreOpen();                  // whether the player's level is high enough; if not, he is told

    // At home, a ship at sea shows a balloon with its passenger until the player has tapped the port.
    void saveClickedPort(int portId, uint64_t visitor) { clicked_[portId] = visitor; }
    bool hasClickedPort(int portId, uint64_t visitor) const;

    DockItem* getDockItem() const { return dock_; }  // null without one
    void setShown(bool shown) override;

private:
    void build() override;
    void clear() override;
    bool isOpen() const;
    void makeOcean();
    void makeDock();
    void addPort(const PortData& port);
    void placePorts();

    engine::Ref<engine::Sprite> ocean_;
    engine::Ref<DockItem> dock_;
    std::map<int, uint64_t> clicked_;
};
