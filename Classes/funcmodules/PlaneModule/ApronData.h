#pragma once

#include <vector>

#include "Classes/funcmodules/PlaneModule/Planes.records.h"

// The aprons of the town on screen. Their map items count the times down in these records, so whoever replaces or
// adds one lets the items be made anew.
class ApronData {
public:
    void setApronData(const PelkoProtocol::ApronList& aprons);

    int getApronCount() const { return static_cast<int>(aprons_.size()); }
    // Null where there is none.
    PelkoProtocol::Apron* getApronDataByIndex(int index);  // from 0
    PelkoProtocol::Apron* getApronData(int position);      // its number, from 1

    void updateApronData(const PelkoProtocol::Apron& apron);
    void openApronLot();                // adds one more apron, which is under construction
    void finishApronLot(int position);  // marks the apron as built

private:
    std::vector<PelkoProtocol::Apron> aprons_;
};
