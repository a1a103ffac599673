/*
 * Shows today's presents as rows of a time and a sentence. fetch copies them from IncomeMgr, asks
 * for the senders who aren't known yet and passes the list on to IncomeTableview. The table fills
 * Row cells from it and uses one more Row to measure heights. The window listens for the senders'
 * details from just before it is shown until after it has closed.
 */
#include "Classes/funcmodules/IncomeModule/UI/IncomeDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/MailConfigData.h"
#include "engine/core/Events.h"

namespace {

constexpr float timeWidth = 120, noteWidth = 630, gap = 10;
constexpr engine::Colour brown{80, 40, 16};

// Null while the sender's details haven't been fetched; fetch uses that to find out whom to ask
// for.
const PelkoProtocol::PlayerSnapInfo* senderOf(const IncomeItm& item) {
    return DataManager::getInstance()->getPlayerPlatformData()->getClientPlayerInfo(item.uid);
}

// A present in words, such as "Ana: Here is wheat for you. 5 wheat".
std::string describe(const IncomeItm& item) {
    // The row is used without a check because IncomeMgr::getData has removed presents whose type
    // has none.
    const tagMail_Client& row = *config<MailConfigData>().getMailCfgByType(static_cast<int>(item.type));
    const auto* sender = senderOf(item);
    // A character from the table goes before the real sender. If neither gives a name, the text
    // starts without name and colon.
    const std::string name = row.dwNpcID ? PelkoUtil::getNameByItemID(row.dwNpcID)
                             : sender    ? sender->szRoleName
                                         : "";
    const std::string first = item.items.empty() ? "" : PelkoUtil::getNameInSentence(item.items[0].iItemID);
    std::string text =
        (name.empty() ? "" : engine::formatText("%s: ", {name})) + engine::formatText(row.szText, {first});
    // The first item follows after a blank and each further one after a comma, as in "5 wheat, 2
    // corn".
    for (const char* joint = " "; const auto& thing : item.items) {
        text += joint + std::to_string(thing.iItemNumber) + " " +
                PelkoUtil::getNameInSentence(thing.iItemID, thing.iItemNumber);
        joint = ", ";
    }
    return text;
}

// A present: when it came, and beside that what it is. Both texts begin at the same height.
class Row : public engine::TableCell {
public:
    bool init() {
        const auto add = [this](float x, float width, engine::Align align) {
            auto* label = engine::TextLabel::create("", "Helvetica", 24, {width, 0}, align);
            label->setColour(brown);
            label->setAnchor({0, 0});
            label->setPosition({x, 0});
            addChild(label);
            return label;
        };
        time_ = add(0, timeWidth, engine::Align::centre);
        text_ = add(timeWidth, noteWidth, engine::Align::left);
        return TableCell::init();
    }
    void setData(const IncomeItm& item) {
        constexpr int timeText = 585, hoursAndMinutes = 2;
        time_->setText(gameText(timeText, {PelkoUtil::_getTimeStr(item.time, hoursAndMinutes)}));
        text_->setText(describe(item));
        // The height is known only once the text is set. Positions count from the bottom, so the
        // shorter time is raised: with a text 90 high and a time 30 high it sits at 60, and the
        // row becomes 100 high with the gap.
        const float height = text_->contentSize().height;
        time_->setPosition({0, height - time_->contentSize().height});
        setContentSize({timeWidth + noteWidth, height + gap});
    }

private:
    engine::Weak<engine::Label> time_, text_;
};

}  // namespace

bool IncomeTableview::init(engine::Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    auto* table = engine::TableView::create(this, size);
    table->setDirection(engine::Direction::vertical);
    addChild(table);
    table_ = table;
    return true;
}

// The items must be stored before the reload, which asks for sizes and cells by index.
void IncomeTableview::setData(std::vector<IncomeItm> items) {
    items_ = std::move(items);
    table_->reloadData();
}

// One Row that is never shown does all the measuring. It goes through the same setData as the
// visible rows, so the sizes agree.
engine::Size IncomeTableview::tableCellSizeForIndex(engine::TableView*, int index) {
    static const engine::Ref<Row> measure = engine::make<Row>();
    measure->setData(itemAt(index));
    return measure->contentSize();
}

engine::TableCell* IncomeTableview::tableCellAtIndex(engine::TableView* table, int index) {
    auto* row = static_cast<Row*>(table->dequeueCell());
    // There may be no used row to take back. setData replaces both texts and the size, so a reused
    // one keeps nothing of its former present.
    if (!row) row = engine::make<Row>();
    row->setData(itemAt(index));
    return row;
}

const LayoutBinding IncomeDialog::layout{
    "panelIncomeLayer",
    "UI/Panel/panelMail/panelIncome.ccbi",
    {member<&IncomeDialog::holder>("holder"), extraMember<&IncomeDialog::noIncome>("noIncome")},
    {},
    &AbstractDialog::layout};

// The list becomes a child of holder; list_ is just a weak pointer to it.
void IncomeDialog::_initUI() {
    AbstractDialog::_initUI();
    IncomeTableview* list = engine::make<IncomeTableview>(holder->contentSize());
    holder->addChild(list);
    list_ = list;
}

// Paired with the removal in _afterClose; without that, the event would still reach a closed
// window.
void IncomeDialog::_beforeShow() {
    EventDispacher::getInstance()->addEvent(this, &IncomeDialog::sendersAreKnown, "hasfetchsnapinfo");
}

// Runs again when a present arrives while the window is open. A uid of 0 means there is no sender
// to ask for. The list appears at once, and senders still unknown are left without a name until
// their details are there.
void IncomeDialog::fetch() {
    items_ = IncomeMgr::GetInstance()->getData();
    std::vector<uint64_t> unknown;
    for (const IncomeItm& item : items_) {
        if (item.uid && !senderOf(item)) unknown.push_back(item.uid);
    }
    if (!unknown.empty()) friends()->SendSnapRequest(unknown);
    noIncome->setVisible(items_.empty());
    list_->setData(items_);
}

void IncomeDialog::_afterClose() {
    AbstractDialog::_afterClose();
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
}
