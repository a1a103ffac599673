/*
 * Shows a page of news once per version, remembering the last version shown for each page in the
 * device's settings, under a key such as versioninto_3. A forced call neither reads nor changes
 * that.
 */
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/LoginModule/view/VersionIntoPage.h"
#include "Classes/funcmodules/LoginModule/view/VersionScrollLayer.h"
#include "data/Texts.h"
#include "data/tables/VersionIntoConfigData.h"
#include "engine/device/Settings.h"

namespace {

constexpr int newsSwitch = 99;

}  // namespace

void GuideMgr::ShowVersionIntoPage(int page, bool forced) {
    constexpr int version = VersionScrollLayer::major;
    if (!guideAllows() || !gameParameter(newsSwitch)) return;
    // A page that isn't in the table returns before its version is stored, so it can still appear
    // later.
    if (!config<VersionIntoConfigData>().GetVersionIntoConfigByVersion(version, page)) return;
    if (!forced) {
        engine::Settings& settings = engine::Settings::get();
        const std::string key = "versioninto_" + std::to_string(page);
        if (settings.getInteger(key) == version) return;
        settings.setInteger(key, version);
    }
    VersionIntoPage::Show(true, page);
}
