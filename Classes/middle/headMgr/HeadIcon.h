#pragma once

#include <concepts>
#include <string>
#include <string_view>

#include "Classes/middle/headMgr/VipBox.h"
#include "engine/draw/Clip.h"

// A round head picture, with or without a VIP frame.
class HeadIcon : public engine::ClipNode {
public:
    static constexpr const char* defaultPicture = "Npc/none_avatar.png";
    // Names of picture files come from other players. So no file is looked for or written unless its name is a
    // plain one, without a folder.
    static bool isPictureName(std::string_view name);

    static HeadIcon* create() { return engine::make<HeadIcon>(); }
    ~HeadIcon() override;
    bool init();

    void setHolder(engine::Node* holder);  // the icon fills that node

    void setIcon(std::string_view file);
    // Shows a picture from that address. It is fetched once, and kept as `fileName`.
    void setIcon(std::string_view fileName, std::string_view address);
    // The player's picture, as soon as it is there. With `skipFetch` only when he is known.
    void setIcon(uint64_t uid, bool skipFetch = false);
    void setIcon(std::string_view openId, std::same_as<bool> auto skipFetch) {
        setIconOfFriend(openId, skipFetch);
    }
    void setDefaultIcon() { setIcon(defaultPicture); }
    void showPicture(std::string_view file);  // until a picture comes that the icon waits for

    void setVipBox(engine::Node* holder, VIP_BOX_STYLE style, int level);  // below 1: none
    void removeVipBox();
    void SetNeedMask(bool round);

private:
    void setIconOfFriend(std::string_view openId, bool skipFetch);

    engine::Ref<engine::Sprite> picture_, mask_;
    engine::Ref<VipBox> vipBox_;
};
