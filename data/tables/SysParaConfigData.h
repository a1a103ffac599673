#pragma once

#include "data/Table.h"
#include "data/tables/Parameters.records.h"

// The numbered parameters that switch and tune the game's features, and the fonts of chat texts.
class SysParaConfigData {
public:
    int Load() { return tables::load(parameters_, textTypes_); }

    // 0 when there is none. A guest has values of his own.
    int getParaConfigByID(int id) const;
    void setGuestMode(bool isGuest) { isGuest_ = isGuest; }
    // Above 0, guests read a notice first. Asked before guest mode begins.
    int getGuestSwitch() const;
    const tagTextType_Client* getTextTypeConfigByID(int id) const { return textTypes_.find(id); }

private:
    tables::Table<tagParameter_Client> parameters_;
    tables::Table<tagTextType_Client> textTypes_;
    bool isGuest_ = false;
};
