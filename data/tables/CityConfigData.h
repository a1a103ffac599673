#pragma once

#include "data/Table.h"
#include "data/tables/Town.records.h"

// The provinces and cities that players and guilds can choose.
class CityConfigData {
public:
    int Load();

    const tagCity_Client* GetCityConfigDataByAreaID(int id) const { return cities_.find(id); }
    // One city of each province stands for it, in the provinces' order.
    const std::vector<tagCity_Client>& GetProvinceDataVec() const { return provinces_; }
    const tagCity_Client* GetProvinceBySortID(int province) const;
    // Null when there is no such province.
    const std::vector<const tagCity_Client*>* GetCityByProvinceSortID(int province) const;
    // 0 when there is none.
    int GetAreaIDByProvinceSortID(int province, int city) const;

private:
    tables::Table<tagCity_Client> cities_;
    tables::Groups<tagCity_Client> citiesByProvince_;
    std::vector<tagCity_Client> provinces_;
};
