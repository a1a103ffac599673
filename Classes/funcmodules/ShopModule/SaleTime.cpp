/*
 * Reads the start and end of a good's sale and keeps the badge on its card up to date once a
 * second. Every refresh builds a new SaleTime with the server time of that moment, so the pictures
 * and the text change by themselves while the card stays open.
 */
#include "Classes/funcmodules/ShopModule/SaleTime.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/Shop.records.h"
#include "engine/device/Clock.h"
#include "engine/device/TimeUtility.h"
#include "engine/draw/Label.h"

namespace {

constexpr int opens = 108, endsIn = 110;

std::string wording(const SaleTime& time) {
    if (time.isOver()) return gameText(texts::saleIsOver);
    if (!time.isToCome()) return gameText(endsIn, {PelkoUtil::toDayHHMMSSInChinese(time.end - time.now, 3)});
    std::tm start;
    if (!engine::Clock::local(time.start, start)) return "";
    // tm_mon counts from 0, so May comes as 4 and is shown as 5.
    return gameText(opens, {start.tm_mon + 1, start.tm_mday, start.tm_hour, start.tm_min});
}

}  // namespace

SaleTime::SaleTime(const tagShop_Client& good) : now(shop()->getShopDialog()->getServerTimeForShopDialog()) {
    TesselLib::CTimeUtility::ConvertTimeStringToUnixTime(good.szStartTime, start);
    TesselLib::CTimeUtility::ConvertTimeStringToUnixTime(good.szEndTime, end);
}

void SaleTimeBadge::show(const tagShop_Client& good) const {
    // Copies the badge's pointers and the good, because the scheduled callback still runs after
    // show() has returned.
    const auto refresh = [*this, good](float) {
        const SaleTime time(good);
        toOpen->setVisible(time.isToCome());
        ended->setVisible(time.isOver());
        left->setVisible(!time.isToCome() && !time.isOver());
        text->setText(wording(time));
    };
    badge->setVisible(true);
    badge->schedule("saleTime", refresh, 1);
    // The schedule waits a second before its first run, so the first state is drawn here.
    refresh(0);
}

void SaleTimeBadge::hide() const {
    badge->setVisible(false);
    badge->unschedule("saleTime");
}
