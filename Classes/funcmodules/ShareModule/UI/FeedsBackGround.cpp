/*
 * Decides, each time the bar is about to show, whether its imgActivity lies over the picture.
 */
#include "Classes/funcmodules/ShareModule/UI/FeedsBackGround.h"

#include "data/Texts.h"
#include "engine/device/Clock.h"

const LayoutBinding FeedsBackGround::layout{"panelSharePhotoInfoBarLayer",
                                            "UI/Panel/panelFeed/panelSharePhotoInfoBar.ccbi",
                                            {member<&FeedsBackGround::imgActivity>("imgActivity")},
                                            {}};

void FeedsBackGround::_beforeShow() {
    constexpr int from = 130, to = 131;
    const auto begin = gameParameter(from), end = gameParameter(to);
    const auto now = engine::Clock::seconds();
    // Both ends count. If either parameter is 0, imgActivity stays as it was.
    if (begin && end) imgActivity->setVisible(begin <= now && now <= end);
}
