#pragma once

#include <algorithm>

#include "data/Table.h"

// What a shop shows: a page of goods for each sub class, and the sub classes that each main class lists.
// `commodity` is the column with the commodity's id.
template <class Row, int32_t Row::*commodity>
class ShopMenus {
public:
    using Page = std::vector<const Row*>;

    // A commodity comes once on a page.
    void add(int mainClass, int subClass, bool isListed, const Row& row) {
        std::vector<int>& listed = subClasses_[mainClass];
        if (subClass && isListed && !std::ranges::count(listed, subClass)) listed.push_back(subClass);
        Page& page = pages_[{mainClass, subClass}];
        if (!std::ranges::count(page, row.*commodity, commodityOf)) page.push_back(&row);
    }
    template <class Order>
    void sort(Order order) {
        for (auto& [menu, page] : pages_) std::ranges::stable_sort(page, {}, order);
    }

    const Page& page(int mainClass, int subClass) const {
        static const Page none;
        const auto found = pages_.find({mainClass, subClass});
        return found == pages_.end() ? none : found->second;
    }
    // Null when the main class has no goods.
    const std::vector<int>* subClasses(int mainClass) const {
        const auto found = subClasses_.find(mainClass);
        return found == subClasses_.end() ? nullptr : &found->second;
    }

private:
    static int32_t commodityOf(const Row* row) { return row->*commodity; }

    std::map<std::pair<int, int>, Page> pages_;
    std::map<int, std::vector<int>> subClasses_;
};
