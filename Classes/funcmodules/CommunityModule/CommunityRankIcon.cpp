/*
 * Shows a title picture and a shining animation for a player's place in the ranking. The rank is
 * looked up in the rewards table, whose grade chooses the picture, while the gender chooses the
 * set of pictures and the animation. The layout is loaded at the first rank that has a title, and
 * later calls reuse it, so one icon can be set again and again for different players.
 */
#include "Classes/funcmodules/CommunityModule/CommunityRankIcon.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "data/ConfigMgr.h"
#include "data/tables/CommunityRewardsData.h"
#include "engine/core/Layer.h"

using namespace PelkoProtocol;

const LayoutBinding CommunityRankIcon::layout{
    "communityTitle_layer",
    "UI/InnerGame/Vip/communityTitle.ccbi",
    {member<&CommunityRankIcon::communityTitleGroup>("communityTitleGroup"),
     member<&CommunityRankIcon::effectHolder>("effectHolder"),
     member<&CommunityRankIcon::iconCommintyGirl1>("iconCommintyGirl1"),
     member<&CommunityRankIcon::iconCommintyGirl2>("iconCommintyGirl2"),
     member<&CommunityRankIcon::iconCommintyGirl3>("iconCommintyGirl3"),
     member<&CommunityRankIcon::iconCommintyBoy1>("iconCommintyBoy1"),
     member<&CommunityRankIcon::iconCommintyBoy2>("iconCommintyBoy2"),
     member<&CommunityRankIcon::iconCommintyBoy3>("iconCommintyBoy3")},
    {}};

// Until the first titled rank the pictures are null, so the layout has to be in place before the
// lines below touch them.
void CommunityRankIcon::setCommunityValue(int gender, int rank) {
    const auto* const award = config<CommunityRewardsData>().GetCommunityRewardsCfgByRank(rank);
    if (!award || award->bGrade < 1) return removeCommunityRankIcon();  // some places have rewards, but no title
    if (!communityTitleGroup) addChild(LayoutUiUtil::CreateLayoutSkin(layout, this));
    // An earlier call may have hidden the group for a rank without a title.
    communityTitleGroup->setVisible(true);
    // The best grade, 3, has picture 1.
    engine::Sprite* const girls[] = {iconCommintyGirl3, iconCommintyGirl2, iconCommintyGirl1};
    engine::Sprite* const boys[] = {iconCommintyBoy3, iconCommintyBoy2, iconCommintyBoy1};
    // Index i stands for grade i + 1: a woman of grade 2 gets girls[1], which is
    // iconCommintyGirl2. Going through all six also hides the picture of the previous player.
    for (int i = 0; i < 3; ++i) {
        girls[i]->setVisible(gender == PERSON_GENDER_FEMALE && award->bGrade == i + 1);
        boys[i]->setVisible(gender == PERSON_GENDER_MALE && award->bGrade == i + 1);
    }
    _playAni(gender);
}

void CommunityRankIcon::_playAni(int gender) {
    if (!effect_) {
        effect_ = engine::Sprite::create();
        effectHolder->addChild(effect_);
    }
    // The animation repeats for ever, so the old one must end before another starts on the same
    // sprite.
    effect_->stopAllActions();
    engine::Action* shine = nullptr;
    if (gender == PERSON_GENDER_MALE)
        shine = AnimationUtil::getAnimate("ani/ani_communityTitle_boy_AniConfig.plist", "ani_communityTitle_boy",
                                          engine::forEver);
    if (gender == PERSON_GENDER_FEMALE)
        shine = AnimationUtil::getAnimate("ani/ani_communityTitle_girl_AniConfig.plist", "ani_communityTitle_gril",
                                          engine::forEver);
    if (shine) effect_->runAction(shine);
}

// Works before the layout was ever loaded too, as both members are tested before use. The layout
// is hidden, not removed, ready for the next title.
void CommunityRankIcon::removeCommunityRankIcon() {
    if (communityTitleGroup) communityTitleGroup->setVisible(false);
    finalize();
}

bool CommunityRankIcon::finalize() {
    if (effect_) effect_->removeFromParent();
    return true;
}
