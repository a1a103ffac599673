/*
 * Fetches notices at login and at intervals after it, and plays them one at a time. FetchNotice
 * queues the new ones, playNext starts the first, and NoticeUI calls CloseAndPlayNextNotice when
 * its strip has gone. The notice on screen stays at the front of queue_ until then.
 */
#include "Classes/funcmodules/NoticeModule/NoticeMgr.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/NoticeModule/NoticeUI.h"
#include "data/Texts.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"
#include "platform/PlatformBridge.h"

namespace {

constexpr int parameterOn = 76;
constexpr int textSpecialMark = 136;  // behind the "|" of a notice's text
constexpr int refreshTime = 300'000;

}  // namespace

NoticeMgr* NoticeMgr::GetInstance() {
    return singleton<NoticeMgr>();
}

NoticeMgr::NoticeMgr() = default;
NoticeMgr::~NoticeMgr() = default;

bool NoticeMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, {this, &NoticeMgr::onFirstLogin}, "firstLoginSuccess");
    return IModuleMgr::Init();
}

bool NoticeMgr::ResetModuleData() {
    // The interrupted notice is still first in the queue and not among the shown ids, so the next
    // playNext starts it from the beginning.
    playing_ = false;
    if (strip_) strip_->removeFromParent();
    return true;
}

void NoticeMgr::onFirstLogin() {
    FetchNotice();
    timer_.every(refreshTime, [this] { FetchNotice(); });
}

void NoticeMgr::FetchNotice(engine::Object*) {
    if (!gameParameter(parameterOn) || !guideAllows()) return;
    for (NoticeInfo& notice : GetNoticeData(1, "13")) {
        engine::log("notice id : %s", notice.id.c_str());
        // The queue includes the notice on screen, so a fetch during its run doesn't add it twice.
        const bool waits = std::ranges::count(queue_, notice.id, &NoticeInfo::id);
        if (!waits && !shownIds_.contains(notice.id)) queue_.push_back(std::move(notice));
    }
    playNext();
}

void NoticeMgr::playNext() {
    if (playing_) return;
    // A notice without text never runs and never ends, so it would block those behind it: it is thrown away.
    while (!queue_.empty() && !play(queue_.front())) queue_.erase(queue_.begin());
}

bool NoticeMgr::play(const NoticeInfo& notice) {
    // "Hello|x" runs as "Hello", and as a special notice if "x" equals the mark's text.
    const std::vector<std::string> pieces = PelkoUtil::SplitString(notice.content, '|');
    if (pieces.empty() || pieces[0].empty()) return false;
    const bool special = pieces.size() > 1 && pieces[1] == gameText(textSpecialMark);
    if (!strip_) strip_ = NoticeUI::create();
    playing_ = true;
    strip_->ShowNotice(true, !special, pieces[0]);
    return true;
}

void NoticeMgr::SetNoticeVisilbe(bool visible) {
    if (strip_ && strip_->parent()) strip_->setVisible(visible);
}

void NoticeMgr::CloseAndPlayNextNotice() {
    // After a reset nothing is playing, so a late close doesn't strike off a notice that hasn't
    // run to its end.
    if (playing_ && !queue_.empty()) {
        shownIds_.insert(queue_.front().id);
        queue_.erase(queue_.begin());
    }
    playing_ = false;
    playNext();
}
