/*
 * Declares the window of the spending tasks in three layers. The dialog hands the tasks to the
 * list, the list deals them out to its cells by row, and each cell keeps its own copy to run its
 * countdown and buttons from.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/QuestModule/Quest.records.h"
#include "engine/ui/ProgressBar.h"

struct tagDiscount_Client;
class NewItemPage;

// A task: how much to spend until when, and what that brings.
class RewardItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    RewardItem() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::DiscountTask& task);

private:
    // Called on every tick, so that the buttons follow the state of the task.
    void UpdateBtnState(const tagDiscount_Client& record);
    void tick(float);
    void _onReward();
    void _onRecharge();

    engine::Weak<engine::Sprite> tabtitle1, tabtitle2, typeText1, typeText2, saleInfo, yilingqu, tProgress;
    engine::Weak<engine::Node> background1, background2;
    engine::Weak<engine::Label> tfLeftTime, tfTargetNum, tfProgressNum;
    engine::Weak<engine::Node> Progressholder, contentHolder1, contentHolder2;
    engine::Weak<engine::Button> btnReward, btnRecharge;
    // Empty until the first setData(), which puts the bar where tProgress was; later calls reuse
    // it.
    engine::Weak<engine::ProgressBar> bar_;
    // One for each of the two awards, made when the cell is first filled.
    engine::Weak<NewItemPage> pages_[2];
    PelkoProtocol::DiscountTask task_;
};

// Holds the tasks for the cells, which come and go with the rows on view.
class RewardTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(const PelkoProtocol::DiscountTaskList& tasks);

private:
    // bNumber tells how many entries of astTaskList are in use, so rows run from 0 to bNumber - 1.
    int cellCount() override { return tasks_.bNumber; }
    engine::TableCell* createCell() override { return engine::make<RewardItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    PelkoProtocol::DiscountTaskList tasks_;
};

// The tasks that reward the player for spending.
class RewardDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::RewardDialog; }
    void setData(const PelkoProtocol::DiscountTaskList& tasks);  // while it shows

protected:
    void _initUI() override;

private:
    // The node of the layout in which _initUI() creates the list.
    engine::Weak<engine::Node> listRect;
    engine::Weak<RewardTableView> list_;
};
