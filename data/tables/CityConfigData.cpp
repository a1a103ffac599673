/*
 * Loads the cities and derives two views from them: the cities grouped by province, and one city
 * that stands for each province. Lookups by sort number read only these views, so they find
 * nothing before Load().
 */
#include "data/tables/CityConfigData.h"

int CityConfigData::Load() {
    if (cities_.load()) return -1;
    citiesByProvince_ = tables::groups(cities_, &tagCity_Client::dwProvinceSortID, &tagCity_Client::dwCitySortID);
    provinces_.clear();
    for (const auto& city : cities_.inFileOrder()) {
        // This searches the list while it grows, so the first city of a province in the file
        // represents it and later ones are skipped.
        if (!GetProvinceBySortID(city.dwProvinceSortID)) provinces_.push_back(city);
    }
    std::ranges::sort(provinces_, {}, &tagCity_Client::dwProvinceSortID);
    return 0;
}

const tagCity_Client* CityConfigData::GetProvinceBySortID(int province) const {
    const auto found = std::ranges::find(provinces_, province, &tagCity_Client::dwProvinceSortID);
    // The pointer leads into provinces_, so another Load() makes it invalid.
    return found == provinces_.end() ? nullptr : &*found;
}

const std::vector<const tagCity_Client*>* CityConfigData::GetCityByProvinceSortID(int province) const {
    const auto found = citiesByProvince_.find(province);
    return found == citiesByProvince_.end() ? nullptr : &found->second;
}

int CityConfigData::GetAreaIDByProvinceSortID(int province, int city) const {
    const auto* cities = GetCityByProvinceSortID(province);
    if (!cities) return 0;
    const auto found = std::ranges::find(*cities, city, &tagCity_Client::dwCitySortID);
    return found == cities->end() ? 0 : (*found)->dwAreaID;
}
