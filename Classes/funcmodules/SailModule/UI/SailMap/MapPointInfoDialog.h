#pragma once

#include <span>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/funcmodules/SailModule/UI/SailMap/SailRewardThingTable.h"
#include "engine/ui/Button.h"

// "Pearl+2, Shell+1"; empty for nothing.
std::string listOfFinds(std::span<const PelkoProtocol::Item> finds);
// The same as a log tells it after an event.
std::string textOfFinds(std::span<const PelkoProtocol::Item> finds);

// A line of a voyage's log.
class MapPointInfoItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    explicit MapPointInfoItem(const LayoutBinding& form = layout) : LayoutCell(form) {}
    void setData(std::string_view text) { tfLog->setText(text); }

private:
    engine::Weak<engine::Label> tfLog;
};

class MapPointInfoTable : public DataList<MapPointInfoItem, std::string> {
public:
    bool init(engine::Size size);

private:
    engine::Size tableCellSizeForIndex(engine::TableView*, int row) override;
    engine::Ref<engine::TextLabel> ruler_;
};

// A ship's voyage: what has happened, how long it still takes, and what it brings home.
class MapPointInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MapPointInfoDialog; }

    void showDialog(const PelkoProtocol::Port& port);
    void updateRewardInfo(const PelkoProtocol::FetchSailRewardRsp& voyage);
    void updateTime();
    void fetch() override;

protected:
    void _initUI() override;

private:
    const PelkoProtocol::Port* port() const;  // null when the voyage has been paid out
    void _updateLog();
    void pressGetRewards();

    uint32_t portId_ = 0, ship_ = 0;
    std::vector<std::string> events_;
    bool isUnderWay_ = false;
    MapPointInfoTable* log_ = nullptr;
    SailRewardThingTable* rewards_ = nullptr;
    engine::Weak<engine::Label> tfName, tfResultInfo, tfLeftTime, tfMoney, tfExp, tfHeart, tfRep;
    engine::Weak<engine::Node> logHolder, rewardsHolder;
    engine::Weak<engine::Button> btnGetRewards;
    engine::Weak<engine::Node> defaultGroup;
};
