/*
 * Shows a plane's level, experience, crew, stay time and earnings in a tip near a given place.
 * showAt checks the tables, places the tip within the window and then has updateView fill it. The
 * same tip serves all callers, so each showing has to set every figure again.
 */
#include "Classes/funcmodules/PlaneModule/tips/PlaneInfoTip.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/PlaneModule/UI/EarningsView.h"
#include "data/ConfigMgr.h"
#include "engine/core/Director.h"
#include "engine/core/Singleton.h"
#include "engine/ui/ProgressBar.h"
#include "rules/PlaneEarnings.h"

const LayoutBinding PlaneInfoTip::layout{
    "panelAirport_tipInfoLayer",
    "UI/Airport/panelAirport_tipInfo.ccbi",
    {member<&PlaneInfoTip::barBg>("barBg"), member<&PlaneInfoTip::barYellow>("barYellow"),
     member<&PlaneInfoTip::tfPlaneLevel>("tfPlaneLevel"), member<&PlaneInfoTip::tfPros>("tfPros"),
     member<&PlaneInfoTip::tfCrew>("tfCrew"), member<&PlaneInfoTip::tfLoadOr>("tfLoadOr"),
     member<&PlaneInfoTip::icon1>("icon1"), member<&PlaneInfoTip::icon2>("icon2"),
     member<&PlaneInfoTip::icon3>("icon3"), member<&PlaneInfoTip::icon4>("icon4"),
     member<&PlaneInfoTip::tfValue1>("tfValue1"), member<&PlaneInfoTip::tfValue2>("tfValue2"),
     member<&PlaneInfoTip::tfValue3>("tfValue3"), member<&PlaneInfoTip::tfValue4>("tfValue4")},
    {},
    &DefaultTip::layout};

PlaneInfoTip* PlaneInfoTip::getInstance() {
    return singleton<PlaneInfoTip>(&DefaultTip::init);
}

void PlaneInfoTip::showAt(engine::Point place, int planeId, int level, uint32_t experience) {
    constexpr float gap = 24, margin = 8;
    const auto* quality = config<PlaneConfigData>().getQualityCfgByID(planeId);
    // Checked before anything moves, because updateView uses the quality row without a test of its
    // own. An unknown plane or level leaves the tip as it was.
    if (!quality || !config<PlaneConfigData>().getLevelCfgByID(quality->dwGrade, level)) return;
    const engine::Size window = engine::Director::get().winSize(), size = bg->contentSize();
    // The bounds treat the position as the middle of the tip's top edge. For a tip of 200 by 120,
    // aside is 108 and least is 128: a touch at (20, 100) asks for (20, 76) and gets (108, 128).
    // The inner max is for a window lower than the tip, where the upper bound would fall below the
    // lower one, which std::clamp doesn't allow.
    const float aside = size.width / 2 + margin, least = size.height + margin;
    setPosition({std::clamp(place.x, aside, window.width - aside),
                 std::clamp(place.y - gap, least, std::max(least, window.height - margin))});
    DefaultTip::showAt(nullptr);
    updateView(planeId, level, experience);
}

void PlaneInfoTip::updateView(int planeId, int level, uint32_t experience) {
    const auto* quality = config<PlaneConfigData>().getQualityCfgByID(planeId);
    const VehicleFacts facts = vehicleFacts(planeId, level, experience);
    infoTf->setText(facts.name);
    tfPlaneLevel->setText(std::to_string(level));
    tfPros->setText(std::to_string(facts.prosperity));
    tfCrew->setText(std::to_string(quality->dwSeatNum));
    tfLoadOr->setText(PelkoUtil::toHHMMSS(quality->dwStayTime));
    // Done once, because the tip is reused and the sprite has already given way to the bar by the
    // second showing.
    if (!bar_) bar_ = engine::ProgressBar::replace(barYellow, barBg);
    // levelShare is a fraction: 0.25 fills 25 percent. At the top level the bar is full, whatever
    // the experience.
    bar_->setPercentage(level < facts.top ? facts.levelShare * 100 : 100);
    // The icons and values go in as pairs, so each amount stays beside its own icon.
    showEarnings(planeEarningsOfStay(planeId, level, config<PlaneConfigData>()),
                 {{{icon1, tfValue1}, {icon2, tfValue2}, {icon3, tfValue3}, {icon4, tfValue4}}});
}
