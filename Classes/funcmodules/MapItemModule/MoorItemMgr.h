#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItems.h"
#include "Classes/funcmodules/MapItemModule/MoorItem.h"

// The berths beside the town on screen, where friends' ships lie, between two towers.
class MoorItemMgr : public BesideItems<MoorItem, &MoorItem::getMoorStatus> {
public:
    static MoorItemMgr* getInstance();

    void initMoorData();  // called when the data of the berths has come
    void updateMoor(const MoorDataStruct& berth);
    void touchBerth(int number);
    void updateUnBuildMoors() { placeAgain(); }  // called when the conditions for opening more have changed

    engine::Node* foremostImage();

private:
    void build() override;
    bool moorEnabled() const;
    void addBerth(const MoorDataStruct& berth);
    void addTower(int end);
    void showCompletion();
};
