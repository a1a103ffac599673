#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// Who somebody is, above his head: title, name and charm; while he acts with somebody, both names; and the sign of
// the guild's best man or woman.
class HeadItem : public engine::Sprite, public LayoutOwner {
public:
    static HeadItem* create() { return engine::make<HeadItem>(); }
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    bool init();

    void SetData(uint64_t uid, uint64_t partner);  // 0 for no partner
    void SetDataForStarEffect(uint64_t uid, int kind);
    void HideBoyGirlPic();
    void UpdateTitle();

private:
    engine::Weak<engine::Label> tfName, tfName2, tfFamilyName, tfFamilyName2;
    engine::Weak<engine::Node> charmHolder, bestManGroup, iconBestMan, iconBestWoman;
    PlayerFace first_, second_;
    uint64_t uid_ = 0, partner_ = 0;
};
