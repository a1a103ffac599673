/*
 * Dresses a walking figure by its player's uid and places it at a world point instead of a tile.
 */
#include "Classes/funcmodules/MapItemModule/BaseDancerItem.h"

#include "Classes/funcmodules/MapItemModule/image/BaseDancerMapitemImage.h"

BaseDancerMapitemImage* BaseDancerItem::dancerImage() const {
    return static_cast<BaseDancerMapitemImage*>(getItemImage());
}

void BaseDancerItem::setData(int id, engine::Point place, ROLE_STATE state, uint64_t userUid) {
    inviteId_ = 0;
    // Comes before the base's `setData`, which already asks for the picture.
    dancerImage()->setResIDByUid(userUid);
    BaseRoleItem::setData(id, {}, state, userUid);
    standAt(place);
}

void BaseDancerItem::reset() {
    BaseRoleItem::reset();
    inviteId_ = 0;
}
