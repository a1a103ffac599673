/*
 * Holds the window that ends a service, together with the list of rewards in it. Rewards are
 * gathered in the window as ServiceRewardData and handed to the list when it is shown, and a
 * ServiceRewardItem draws one of them. The window can be used again for the next service, because
 * its data is set anew through SetBaseData.
 */
#pragma once

#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"

namespace PelkoProtocol {
struct ItemList;
}

// One row of the list. Experience and prestige are stored in the same form as items, so the list
// needs no special case for them.
struct ServiceRewardData {
    int id = 0;  // an item, or MALL_REWARD
    int count = 0;
    bool isBonus = false;  // for a service after which nobody complains
};

class ServiceRewardItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ServiceRewardItem() : LayoutCell(layout) {}
    void setData(const ServiceRewardData& reward);

private:
    // The layout finds these nodes by name, so the names here and in `layout` have to agree. They
    // are weak references and don't keep the nodes alive.
    engine::Weak<engine::Node> iconHolder;
    engine::Weak<engine::Label> tfNum;
    engine::Weak<engine::Node> baseNormal, bgBaseValue;
    ItemIcon icon_;
};

class ServiceRewardTableview : public DataList<ServiceRewardItem, ServiceRewardData> {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {{172, 94}, engine::Direction::vertical}); }
};

// How a service went, and what it has brought.
class ServiceCompleteDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ServiceCompleteDialog; }

    void SetBaseData(int unsatisfied, int kind);  // MALL_SERVICE_KIND. Forgets the last service's rewards
    // Adds rewards. A bonus counts only when everybody was satisfied.
    void SetData(const PelkoProtocol::ItemList& items, int prestige, int experience, bool isBonus);
    void SetExtraDataForGuildBoss(int sold) { soldToGuildBoss_ = sold; }

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    void _pressOK();
    std::string verdict() const;

    engine::Weak<engine::Node> holder;
    engine::Weak<engine::Label> tfNpcInfo;
    engine::Weak<engine::Node> titleLost, titleWin, npcLoct, titleNormalGroup, titleBossGroup, titleBossWin,
        titleBossLost;
    engine::Weak<ServiceRewardTableview> list_;

    // Grows with SetData and is emptied by SetBaseData.
    std::vector<ServiceRewardData> rewards_;
    // SetBaseData leaves soldToGuildBoss_ as it was. It is read only for MALL_SERVICE_GUILD_BOSS,
    // so it has to be set again for each such service.
    int unsatisfied_ = 0, kind_ = 0, soldToGuildBoss_ = 0;
};
