/*
 * Keeps the apron records of one town and changes them in place. Updates find a record by its
 * position and ignore one that isn't held.
 */
#include "Classes/funcmodules/PlaneModule/ApronData.h"

#include <algorithm>

#include "data/ConfigMgr.h"
#include "data/tables/PlaneConfigData.h"

using PelkoProtocol::Apron;

void ApronData::setApronData(const PelkoProtocol::ApronList& aprons) {
    // Pointers handed out earlier are no longer valid after this.
    aprons_.assign(aprons.astApron, aprons.astApron + aprons.wNumber);
}

Apron* ApronData::getApronDataByIndex(int index) {
    return index >= 0 && index < getApronCount() ? &aprons_[index] : nullptr;
}

Apron* ApronData::getApronData(int position) {
    const auto apron = std::ranges::find(aprons_, position, &Apron::wPosID);
    return apron == aprons_.end() ? nullptr : &*apron;
}

void ApronData::updateApronData(const Apron& apron) {
    if (Apron* held = getApronData(apron.wPosID)) *held = apron;
}

void ApronData::openApronLot() {
    Apron apron{};
    // With 3 aprons held the new one is number 4, which relies on numbers running from 1 without
    // gaps.
    apron.wPosID = static_cast<uint16_t>(getApronCount() + 1);
    if (const auto* row = config<PlaneConfigData>().getAirportCfgByID(apron.wPosID)) {
        apron.dwBldLeftTime = row->dwBuildTime;
    }
    // This can move all the records, and pointers to them with it.
    aprons_.push_back(apron);
}

void ApronData::finishApronLot(int position) {
    if (Apron* held = getApronData(position)) held->dwBldLeftTime = 0;
}
