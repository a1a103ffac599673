/*
 * Draws the parts that the medal dialog and the medal list have in common, on nodes lent by the
 * caller.
 */
#include "Classes/funcmodules/MedalModule/UI/MedalFace.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/MedalConfigData.h"

const tagMedal_Client* MedalFace::show(const Medal_Info& medal) const {
    const tagMedal_Client* const row = config<MedalConfigData>().getMedalCfgByID(medal.id);
    if (!row) return nullptr;
    for (int grade = 0; grade < 4; ++grade) {
        // Grades are text from "1" to "4": "3" shows metals[2] and hides the other three.
        const bool isIt = row->szGrade == std::to_string(grade + 1);
        metals[grade]->setVisible(isIt);
        masks[grade]->setVisible(isIt && medal.state == Medal_Info::inProgress);
    }
    title->setText(row->szName);
    engine::Node* picture = iconHolder->firstChild();
    // The sprite is made on first use and reused later, so the holder's first child must be a
    // sprite.
    if (!picture) iconHolder->addChild(picture = engine::Sprite::create());
    static_cast<engine::Sprite*>(picture)->setPicture(PelkoUtil::GetIconPathByID(static_cast<int>(medal.id)));
    PelkoUtil::fitInto(picture, iconHolder->contentSize());
    return row;
}
