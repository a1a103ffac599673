/*
 * Loads one table, then logs the id and URL of each row; a failed load returns -1 first.
 */
#include "data/tables/LoadingImageConfigData.h"

#include "engine/core/Log.h"

int LoadingImageConfigData::Load() {
    if (images_.load()) return -1;
    for (const auto& image : getLoadingImages()) {
        engine::log("iLoadingImageId : %d, iLoadingImageURL : %s", image.iLoadingImageId, image.iLoadingImageURL);
    }
    return 0;
}
