/*
 * Declares the item pages for persons and outfits, both filled through SetData and both with a
 * detail tip that a button opens. The node members are weak references that the layout binds by
 * name. Only the outfit page remembers its item, as its pair button needs the id later.
 */
#pragma once

#include "Classes/funcmodules/CommUI/itempage/BaseNewItemPage.h"
#include "engine/ui/Button.h"

class NpcNewItemPage : public BaseNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;
    /* Overridden because the person's words lie outside the base's group. */
    void SetInfoGroupVisible(bool visible) override;

private:
    void pressDetail();

    engine::Weak<engine::Node> npcDetailTip;
    engine::Weak<engine::Label> DetailTip_npcName, DetailTip_npcInfo, DetailNpcTip_tfPros, tfInfo, npcWords,
        npcName;
    engine::Weak<engine::Sprite> npcWordsBG;
};

class AvatarNewItemPage : public BaseNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;

private:
    void pressAvatarDetail();
    void pressPair();

    /* 0 until the first SetData. */
    int avatarId_ = 0;
    engine::Weak<engine::Node> avatarDetailTip, avatar;
    engine::Weak<engine::Label> tfInfo, DetailAvatarTip_name, DetailAvatarTip_info, DetailAvatarTip_tfPros,
        DetailAvatarTip_tfCharm;
    engine::Weak<engine::Button> btnPair;
};
