#pragma once

#include <cstdint>
#include <string>

#include "Classes/funcmodules/PersonalModule/Person.records.h"

// One of a player's six places for photos.
struct PhotoData {
    uint64_t uid = 0;
    std::string openId;    // the owner's
    std::string fileName;  // empty: no photo was uploaded
    bool isIcon = false;   // the head picture
    bool isPlatformHead = false;
    int index = 0;

    static constexpr int places = 6;
    static PhotoData of(const PelkoProtocol::FetchPersonRsp& profile, int index);
    bool isOwn() const;
    bool isEmpty() const { return !isPlatformHead && fileName.empty(); }
};
