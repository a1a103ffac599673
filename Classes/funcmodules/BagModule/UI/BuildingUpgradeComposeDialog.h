#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/BagModule/UI/ComposeMaterialLists.h"
#include "Classes/funcmodules/CommUI/widgets/LevelBar.h"

namespace PelkoProtocol {
struct BuildingComposeResponse;
}

// One building grows by eating others out of the bag. The player sees what they would bring before he agrees.
class BuildingUpgradeComposeDialog : public AbstractDialog, private ComposeDialogController {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BuildingUpgradeComposeDialog; }

    void showDialog(const bagInfo& building);
    void addOneMaterial(const bagInfo& material) override;    // as many as its count says
    void minusOneMaterial(const bagInfo& material) override;  // a single one
    void updateTableView(int kind);
    int64_t getExpToMaxLV() const;  // what the building still needs, once it has eaten what is chosen
    void updateDialogView(const PelkoProtocol::BuildingComposeResponse& grown);
    // `isNewBag`: a whole new bag has come, as after each login. An answer that is still missing then never comes.
    void bagHasChanged(bool isNewBag);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;
    void _afterClose() override;

private:
    void updateMaterialView(int kind) override { updateTableView(kind); }
    void updateBaseView();
    void updateExperience();
    void previewed(LevelPoint at);
    void showLists();
    void choiceHasChanged();

    int64_t chosenExperience() const;
    int chosenOf(int sequence) const;
    int availableOf(const bagInfo& entry) const;
    bool isFood(const bagInfo& entry) const;
    bool hasFood() const;
    bool isAtTop() const { return building_.level >= ladder_.top(); }
    LevelPoint start() const { return {building_.level, building_.exp}; }

    void _onOnCompose();
    void _onConfirmToCompose(const bagInfo& building, const std::vector<bagInfo>& materials);
    void _pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> listDeleteRect, listSelectRect, subMenuHolder;
    engine::Weak<engine::Label> tfName, tfLevelCurrent, tfLevelChange, tfExpCurrentNumber, tfExpLevelNumber,
        tfExpLevelUp, tfExpLevelMax;
    engine::Weak<engine::Node> info, fullLevel, levelChangeLayer, ExpLevelCurrent, expLayer, expBarBlueBg,
        expBarGreenBg;
    engine::Weak<engine::Sprite> expBarBlueBar, expBarGreenBar;
    engine::Weak<engine::Button> btnHelp, btnOk;

    engine::Weak<BuildingUpgradeComposeMaterialMenu> menu_;
    engine::Weak<BuildingUpgradeComposeMaterialTableView> offeredList_;
    engine::Weak<BuildingUpgradeComposeMaterialSelectedTableView> chosenList_;
    engine::Weak<engine::ProgressBar> bar_;
    engine::Weak<LevelBar> preview_;

    bagInfo building_;
    LevelLadder ladder_;
    std::vector<bagInfo> offered_, chosen_;
    int kind_ = 0;
    bool isLocked_ = false;  // a request is on its way
};
