#pragma once

#include "data/Table.h"
#include "data/tables/Town.records.h"

// The pictures of the loading screen.
class LoadingImageConfigData {
public:
    int Load();
    std::span<const tagLoadingImage_Client> getLoadingImages() const { return images_.inFileOrder(); }

private:
    tables::Table<tagLoadingImage_Client> images_;
};
