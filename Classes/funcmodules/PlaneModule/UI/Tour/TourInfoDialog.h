/*
 * Declares a window for the yield of a tour, with showDialog for a flight still to be started and
 * showDialogState for one that is under way or back. Both fill the same labels, so each must reset
 * what the other may have left visible. The numbers point_ and flight_ link the two with the
 * helpers and the buttons, which take no arguments and read them instead.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/PlaneModule/Tours.records.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

// Only pointers and references to these are used here, so their full tables needn't be included.
struct tagLoadItem_Client;
struct tagPlaneExplorePoint_Client;

// What a tour to a point brings: before a flight leaves, on its way, or when it is back.
class TourInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TourInfoDialog; }

    void showDialog(uint32_t point, uint32_t flight);
    void showDialogState(uint32_t flight, const PelkoProtocol::FetchFlightAwardRsp& earnings);

protected:
    void _initUI() override;

private:
    // Both callers fill this by position, so changing the order of the fields would put amounts
    // into the wrong rows without an error.
    struct Gains {
        int64_t gold = 0, experience = 0, hearts = 0, reputation = 0, reputationValue = 0, cards = 0;
    };
    // Looks the goods up by point_ on each call; null if there are none.
    const tagLoadItem_Client* goods() const;
    void showPoint(const tagPlaneExplorePoint_Client& point);
    void showTimeLeft(float);
    void showGains(const Gains& gains);
    void showLoad(int loaded, int most, bool isBack);

    void pressGo();
    void pressGetAward();
    void pressReputation();
    void pressReputationValue();
    void pressBuildingCard();

    engine::Weak<engine::Button> btnGo, btnGetAward, btnReputation, btnReputationValue, btnBuildingCard;
    engine::Weak<engine::Label> tfName, tfLeftTime, tfItemNum, tfGoldAdd, tfExpAdd, tfHeartAdd, tfReputationAdd,
        tfReputationValueAdd, tfCardAdd, tfGoldExt, tfExpExt, tfHeartExt, tfReputationExt, tfReputationValueExt,
        SkinName, tfCardInfo1, tfCardInfo2, tfCardInfo3, tfCardInfo4, tfCardInfo5, tfProsAdd, tfAwardGain,
        tfItemGain, tfItemProcess, tfItemProcessEnd;
    engine::Weak<engine::Node> ndTime, spItem1, spItem2, spItem3, ndLoadItem, ndItemProcess, ndItemProcessEnd,
        lyProcessHolder, lyProcessEndHolder;
    engine::Weak<engine::Sprite> spProcess, spProcessEnd;
    // bar_ shows the load of a flight on its way, barAtEnd_ that of a plane that is back. Only one
    // of their parents is visible at a time.
    engine::Weak<engine::ProgressBar> bar_, barAtEnd_;
    std::string cardsOnTour_, cardsAtEnd_, cardsOfSkin_;  // the layout's texts, into which numbers are filled
    uint32_t point_ = 0, flight_ = 0;
};
