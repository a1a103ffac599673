#pragma once

#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionPage.h"
#include "engine/draw/Sprite.h"

struct MansionNpcItemData {
    int npcId = 0;
    bool isNew = false;
    bool isShown = false;  // in the town
    bool isOwned = false;
    bool isSearched = false;  // has to be found first
};

// The order of the list: new ones, then the player's own, then by number.
bool Npc_Show_Compare(const MansionNpcItemData& a, const MansionNpcItemData& b);

// A resident's full picture, standing on the holder's middle; greyed while he isn't the player's.
void showNpcPicture(engine::Node* holder, int npcId, bool isOwned);

class MansionNpcItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    MansionNpcItem() : LayoutCell(layout) {}
    void setData(const MansionNpcItemData& npc);

private:
    engine::Weak<engine::Sprite> iconNew, iconSearch, mcLockBg, iconShow;
    engine::Weak<engine::Node> holder;
    engine::Weak<engine::Label> tfName;
};

class MansionNpcTable : public DataList<MansionNpcItem, MansionNpcItemData> {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {190, 215}}); }

private:
    void cellTouched(engine::TableCell* cell, int row) override;
};

// Who lives in the town, and who may come yet.
class MansionNpcDialog : public MansionPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MansionNpcDialog; }
    MansionNpcDialog() : MansionPage(Tab::residents) {}

    void updateDialog();  // shows all residents anew
    void setMTTouchEnabled(bool enabled);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void refresh(bool hasNewTown) override;

private:
    void processData();
    void showOnly(engine::Button* filter, const std::vector<MansionNpcItemData>& list);
    void _pressAll();
    void _pressOn();
    void _pressOff();

    engine::Weak<engine::Button> btnAll, btnOn, btnOff;
    engine::Weak<engine::Label> tfNPCNumber;
    engine::Weak<engine::Node> contentHolder2;
    engine::Weak<MansionNpcTable> table_;
    std::vector<MansionNpcItemData> all_, shown_, hidden_;
};
