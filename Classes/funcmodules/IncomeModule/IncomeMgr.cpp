/*
 * Remembers what today's mails have brought, in memory and in a text file for each account, one
 * line per present. Init loads the file, AddMailIncome adds to both, and DelOldIncomeItm drops
 * what is out of date and rewrites the file. The account's id must be known before Init runs;
 * without a usable one the presents live in memory only.
 */
#include "Classes/funcmodules/IncomeModule/IncomeMgr.h"

#include <algorithm>
#include <cctype>
#include <span>
#include <sstream>

#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/IncomeModule/UI/IncomeDialog.h"
#include "Classes/funcmodules/MailModule/Mail.records.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/MailConfigData.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"

using PelkoProtocol::Item;

namespace {

constexpr int mostItems = 2;  // in a mail

// Both ends of the range belong to it: 285 and 294 count as income, 284 and 295 don't.
bool isIncome(int type) {
    constexpr int types[] = {9, 12, 167, 221, 275, 276, 277, 278, 282, 283};
    return std::ranges::count(types, type) || (type >= 285 && type <= 294);
}

// The account's id comes from outside and becomes part of a path: with other characters than these it gets no
// file.
std::string fileOfAccount() {
    const std::string& openId = DataManager::getInstance()->openId;
    const auto isPlain = [](char letter) {
        // The cast is needed because isalnum is undefined for negative values, which a plain char
        // may have.
        return std::isalnum(static_cast<unsigned char>(letter)) || letter == '-' || letter == '_';
    };
    // The test for an empty id is needed as well, since all_of is true for an empty string.
    if (openId.empty() || !std::ranges::all_of(openId, isPlain)) return "";
    return engine::Files::get().writablePath() + "income_" + openId + ".txt";
}

// Turns a local day into one number that can be compared: tm_year 124, tm_mon 2 and tm_mday 5 give
// 20240305.
int dateOf(std::time_t time) {
    std::tm date{};
    engine::Clock::local(time, date);
    return (date.tm_year + 1900) * 10000 + (date.tm_mon + 1) * 100 + date.tm_mday;
}

std::string linesOf(std::span<const IncomeItm> items) {
    std::ostringstream out;
    for (const IncomeItm& item : items) {
        item.toStream(out);
        out << '\n';
    }
    return out.str();
}

}  // namespace

// fromStream reads the same order, so the two must change together.
void IncomeItm::toStream(std::ostream& out) const {
    out << time << ' ' << uid << ' ' << type << ' ' << items.size() << ' ';
    for (const Item& item : items) out << item.iItemID << ' ' << item.iItemNumber << ' ';
}

bool IncomeItm::fromStream(std::istream& in) {
    int count = 0;
    in >> time >> uid >> type >> count;
    // The count is checked before resize, so that a damaged line can't ask for a negative or huge
    // size.
    if (!in || count < 0 || count > mostItems) return false;
    items.resize(static_cast<size_t>(count));
    for (Item& item : items) in >> item.iItemID >> item.iItemNumber;
    return !in.fail();
}

IncomeMgr* IncomeMgr::GetInstance() {
    return singleton<IncomeMgr>();
}

IncomeMgr::IncomeMgr() = default;
IncomeMgr::~IncomeMgr() = default;

// Clears the list first, so a new login doesn't mix in another account's presents. A damaged line
// is skipped and the rest still load.
bool IncomeMgr::Init() {
    items_.clear();
    const std::string file = fileOfAccount();
    std::istringstream lines(file.empty() ? "" : engine::Files::get().read(file).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        std::istringstream numbers(line);
        IncomeItm item;
        if (item.fromStream(numbers)) items_.push_back(std::move(item));
    }
    DelOldIncomeItm();
    return IModuleMgr::Init();
}

// Empties the memory only; the file stays for the next Init.
bool IncomeMgr::ResetModuleData() {
    items_.clear();
    return true;
}

// Also drops presents whose mail type has no row in the table, which IncomeDialog relies on when
// it describes them. The file is written only if something was dropped.
void IncomeMgr::DelOldIncomeItm() {
    const int today = dateOf(engine::Clock::seconds());
    const auto isOver = [today](const IncomeItm& item) {
        return dateOf(item.time) != today ||
               !config<MailConfigData>().getMailCfgByType(static_cast<int>(item.type));
    };
    const std::string file = fileOfAccount();
    if (std::erase_if(items_, isOver) && !file.empty()) engine::Files::get().write(file, linesOf(items_));
}

// Cleans up at each call, so the list is right even when midnight has passed during play. The
// reference shows later changes too; copy it to keep a state.
const std::vector<IncomeItm>& IncomeMgr::getData() {
    DelOldIncomeItm();
    return items_;
}

void IncomeMgr::AddMailIncome(const PelkoProtocol::Mail& mail) {
    if (!isIncome(mail.wType) || !mail.bNumber) return;
    // The time is that of taking the rewards, not of the mail's sending.
    items_.push_back({static_cast<int32_t>(engine::Clock::seconds()),
                      mail.ullSender,
                      mail.wType,
                      {mail.astItem, mail.astItem + mail.bNumber}});
    const std::string file = fileOfAccount();
    // Appending this one line is enough, as the earlier ones are in the file already.
    if (!file.empty()) engine::Files::get().append(file, linesOf({&items_.back(), 1}));
    if (MainUI* hud = MainUIMgr::getUI()) hud->updateIncomeInfo();
    if (auto* open = whileOpen(dialog_)) open->fetch();
}

void IncomeMgr::ShowIncomeDialog() {
    madeOnce(dialog_)->show(true);
}
