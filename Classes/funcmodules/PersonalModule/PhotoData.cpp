/*
 * Describes one photo place of a fetched profile.
 */
#include "Classes/funcmodules/PersonalModule/PhotoData.h"

#include "data/player/UserData.h"

PhotoData PhotoData::of(const PelkoProtocol::FetchPersonRsp& profile, int index) {
    const PelkoProtocol::IconNameList& photos = profile.stIconNameList;
    PhotoData photo{.uid = profile.ullUid, .openId = profile.szOpenID, .index = index};
    // A place beyond the last photo keeps an empty file name.
    if (index < photos.wNumber) photo.fileName = photos.astIconName[index].szImageFileName;
    // With three photos and bIconIndex 2, place 2 is the icon; without photos it is place 0.
    photo.isIcon = index == (photos.wNumber ? profile.bIconIndex : 0);
    photo.isPlatformHead = index == 0 && !photos.bHeadURLDel;
    return photo;
}

bool PhotoData::isOwn() const {
    return uid == UserData::g_UserId;
}
